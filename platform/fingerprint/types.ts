/** The fraud-check kit: makes a text that tells this device from others. Empty when it can't; rejects when it fails. */
export interface FingerprintKit {
  makeFingerprint(): Promise<string | undefined>;
}
