export interface StorePage {
  storeName: 'App Store' | 'Play Store';
  /** Rejects when the page can't be opened. */
  open(): Promise<void>;
}
