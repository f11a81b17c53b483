import { memberKey } from '@core/features/auth/member-keys';
import { format } from '@core/services/errors/zelk-error';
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

/** Turned away at the door: signed out, a step-up given up, too many requests, a gateway's quarrel over the key. */
const AT_THE_DOOR = [401, 403, 429];

/** The service looked at the payment only if it says something of the payment. Else the first sending may have been it. */
export function asAnswerToRepeat(failure: unknown): unknown {
  const error = format(failure);
  const saysNothing = AT_THE_DOOR.includes(error.status ?? 0) || error.code === 'IDEMPOTENCY_KEY_REUSED';
  return saysNothing ? { code: 'ERR_NETWORK', message: error.message } : failure;
}
