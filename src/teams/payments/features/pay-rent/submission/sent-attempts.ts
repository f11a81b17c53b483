import { memberKey } from '@core/features/auth/member-keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

interface SentAttempt {
  requestId: string;
  seonFingerprint?: string;
}

/**
 * What was sent under a request id, kept over a restart of the app. The device's fingerprint may change from one reading
 * to the next, but a payment that is sent again has to be the same to the letter.
 */
export function rememberAttempt(name: string, attempt: SentAttempt): SentAttempt & { isRepeated: boolean } {
  const key = memberKey(`submission.${name}.sent`);
  const sent = zelkStorage.getObject<SentAttempt>(key);
  if (sent?.requestId === attempt.requestId) return { ...sent, isRepeated: true };
  zelkStorage.setObject(key, attempt);
  return { ...attempt, isRepeated: false };
}
