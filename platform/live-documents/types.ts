export interface DocumentListener {
  /** Called with all documents at the path, first as they are and then after every change. */
  onDocuments: (documents: unknown[]) => void;
  /** The documents can't be read now. The listener stays and is called again once they can be. */
  onError?: (error: Error) => void;
}

/** A hosted document store that tells its readers of every change. */
export interface LiveDocuments {
  /** Follows one document or a collection until the returned function is called. */
  listen(path: string, listener: DocumentListener): () => void;
  /** Changes some fields of one document. The change comes back through the listeners. */
  update(path: string, fields: Record<string, unknown>): Promise<void>;
}

export interface LiveDocumentsConfig {
  /** Without a trailing slash. */
  apiHost: string;
  socketUrl: string;
  memberId: string;
  getToken: () => Promise<string>;
}
