import type { HandleErrorInput } from '@core/features/store/thunk-extra';
import { handleError } from '@core/services/errors/handle-error';
import { whileAwake } from '@core/services/submission/sent-requests';
import { fingerprintKit } from '@platform/fingerprint';
import { within } from '@platform/time-limit';

/**
 * The fraud check's fingerprint of this device; empty when there is none. It may reject, and then nothing is sent:
 * whoever asks does so within its own error handling.
 */
export const getSeonFingerprint = (): Promise<string | undefined> =>
  whileAwake(() => within(10_000, fingerprintKit.makeFingerprint(), 'The device fingerprint took too long'));

/** For the `send` of a submission: without a fingerprint there is no request whose failure would be reported. */
export const getFingerprintToSend = (tags: HandleErrorInput['tags']): Promise<string | undefined> =>
  getSeonFingerprint().catch((err) => {
    handleError({ err, tags });
    throw err;
  });
