import type { LocalFile } from '../file-picker/types';

export interface SharedText {
  title: string;
  text: string;
  /** Where there is no share sheet, the text is saved under this name. Without one it is copied. */
  fileName?: string;
}

/** Hands a text to another program of the member's choice. Also settles when they choose none. */
export type ShareText = (shared: SharedText) => Promise<'copied' | undefined>;

/** Opens the share sheet for a file. Also resolves when the member cancels. */
export type ShareFile = (file: Pick<LocalFile, 'uri' | 'name' | 'type'>, title?: string) => Promise<void>;
