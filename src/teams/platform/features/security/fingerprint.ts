import { fingerprintKit } from '@platform/fingerprint';
import { within } from '@platform/time-limit';

/**
 * The fraud check's fingerprint of this device; empty when there is none. It may reject, and then nothing is sent:
 * whoever asks does so within its own error handling.
 */
export const getSeonFingerprint = (): Promise<string | undefined> =>
  within(10_000, fingerprintKit.makeFingerprint(), 'The device fingerprint took too long');
