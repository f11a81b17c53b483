/** A file on this device: picked by the member, downloaded or made by the app. */
export interface LocalFile {
  uri: string;
  name: string;
  /** MIME type; empty when it can't be told. */
  type: string;
  /** In bytes. */
  size: number;
}

export interface PickOptions {
  /** MIME types, such as `application/pdf` or `image/*`. */
  types?: string[];
  /** How many files one pick may return. Default 1. */
  limit?: number;
  /** For each file. */
  maxBytes?: number;
}

export interface PhotoOptions extends PickOptions {
  /** Compression from 0 to 1; a browser returns the file as it is. */
  quality?: number;
}

export interface RejectedFile {
  file: LocalFile;
  reason: 'empty' | 'type' | 'size' | 'limit';
}

export type PickResult =
  /** `files` may be empty. Tell the member about each file in `rejected`. */
  | { status: 'picked'; files: LocalFile[]; rejected: RejectedFile[] }
  | { status: 'cancelled' }
  | { status: 'denied'; canAskAgain: boolean };

/** What `FormData` takes as a file: a blob in the browser, the file's location on phones. */
export type FormPart = Blob | Pick<LocalFile, 'uri' | 'name' | 'type'>;
