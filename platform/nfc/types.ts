/** One record of a tag, as the reader reports it. */
export interface NdefRecord {
  tnf: number;
  type: number[] | string;
  payload: number[];
}

export interface NfcTag {
  ndefMessage?: NdefRecord[];
}

/** The phone's reader for contactless cards. */
export interface CardReader {
  start(): Promise<void>;
  isSupported(): Promise<boolean>;
  isEnabled(): Promise<boolean>;
  openSettings(): Promise<void>;
  /** Waits for one tag. Nothing when the member closed the reader's own sheet, or when `stop` was called. */
  readTag(prompt: string): Promise<NfcTag | undefined>;
  stop(): Promise<void>;
}
