/** Small secrets that outlive the app. A refused read or write rejects; nothing stored reads as `undefined`. */
export interface SecureStorage {
  getItem(name: string): Promise<string | undefined>;
  setItem(name: string, text: string): Promise<void>;
  removeItem(name: string): Promise<void>;
}

/** For a small secret that may outlive a reload of the browser's page, but not its tab. */
export interface TabStorage {
  /** Until the returned function is called. */
  keep(name: string, text: string): () => void;
  find(name: string): Promise<string | undefined>;
}

/**
 * A browser can show the app in several windows, which share what is stored. Work that may be done only once is done
 * by one of them: the others first look whether it has been done already.
 */
export type InTurn = <T>(turn: {
  catchUp: () => Promise<T | undefined>;
  work: () => Promise<T>;
  /** What must have happened before the next window has its turn. */
  settle: () => Promise<unknown>;
}) => Promise<T>;
