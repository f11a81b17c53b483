/** Small secrets that outlive the app. A refused read or write rejects; nothing stored reads as `undefined`. */
export interface SecureStorage {
  getItem(name: string): Promise<string | undefined>;
  setItem(name: string, text: string): Promise<void>;
  removeItem(name: string): Promise<void>;
}
