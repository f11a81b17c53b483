import { fingerprintKit } from '@platform/fingerprint';

const LONGEST_WAIT = 10_000;

/**
 * The fraud check's fingerprint of this device; empty when there is none. It may reject, and then nothing is sent:
 * whoever asks does so within its own error handling.
 */
export async function getSeonFingerprint(): Promise<string | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The device fingerprint took too long')), LONGEST_WAIT);
  });
  return Promise.race([fingerprintKit.makeFingerprint(), tooLate]).finally(() => clearTimeout(timer));
}
