export interface PutOptions {
  /** Further headers that the signature covers. */
  headers?: Record<string, string>;
  /** From 0 to 1. */
  onProgress?: (fraction: number) => void;
  signal?: AbortSignal;
}

/** Sends the file without cookies or token and resolves to the response's status. */
export type PutFile = (url: string, fileUri: string, options: PutOptions) => Promise<number>;
