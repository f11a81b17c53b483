export interface Recording {
  name: string;
  /** MIME type. */
  type: string;
  /** On phones. */
  uri?: string;
  /** In the browser. */
  blob?: Blob;
  /** A phone may still be writing the file when the recorder has stopped. */
  readInfo(): Promise<{ size: number | string }>;
  /** Deletes the file. Never fails. */
  discard(): void;
}

/** Call in this order: `requestPermission`, `setRecordingMode(true)`, `prepare`, `record`, `stop`, `setRecordingMode(false)`. */
export interface Recorder {
  requestPermission(): Promise<boolean>;
  /** Lets the app record, and play while the phone is silenced. */
  setRecordingMode(isOn: boolean): Promise<void>;
  prepare(): Promise<void>;
  record(): void;
  /** `currentTime` is in seconds; `decibels` runs from -160, silence, to 0. */
  getStatus(): { isRecording: boolean; currentTime: number; decibels: number };
  /** Releases the microphone, at any step. Null when nothing was recorded. */
  stop(): Promise<Recording | null>;
  /** Absent in the browser, whose pages can't open its settings. */
  openSettings?: () => Promise<void>;
}

export const SILENCE_DB = -160;
