import type { StyleProp, ViewStyle } from 'react-native';
import type { LocalFile } from '../file-picker/types';
import type { Html } from './html';

/** Where the app keeps the PDFs that it has made or downloaded. */
export interface PdfStore {
  save(bytes: Uint8Array<ArrayBuffer>, name: string): Promise<LocalFile>;
  /** Undefined for every address that `save` did not return. */
  find(uri: string): LocalFile | undefined;
  clear(): void;
}

export type RenderHtml = (content: Html) => Promise<Uint8Array<ArrayBuffer>>;

export interface PdfViewProps {
  /** From `makePdf`, `savePdf`, `downloadPdf` or the document picker. */
  file: Pick<LocalFile, 'uri'>;
  accessibilityLabel: string;
  /** 1 fits the page's width. On phones the member can also pinch. */
  zoom?: number;
  onLoad?: (pageCount: number) => void;
  onError?: (error: unknown) => void;
  style?: StyleProp<ViewStyle>;
}
