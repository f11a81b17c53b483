import { isRecord } from '@core/services/errors/http-failure';
import { format, INVALID_RESPONSE, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { AuthErrors, OtpErrors, UserErrors } from '@core/services/errors/zelk-error-codes';
import type { TrackedRequests } from './sent-requests';
import type { Verdict } from './types';

/** A `readAnswer` for a service whose every 2xx means success, whatever the body. */
export const acceptAnyAnswer = (): Verdict => 'accepted';

/** The HTTP client's codes for a request that may have left the device and got no response. */
const NO_RESPONSE_CODES = new Set([
  'ERR_NETWORK',
  'ECONNABORTED',
  'ETIMEDOUT',
  'ERR_CANCELED',
  'ECONNRESET',
  'ERR_BAD_RESPONSE',
]);

/** Another request under the same key was processed, or is being processed. */
const isKeyInUse = (code: string) => code.endsWith('_IN_PROGRESS') || code === 'IDEMPOTENCY_KEY_REUSED';

/** Whether the status proves that this request was not carried out. */
export function isPlainRefusal(status: number | undefined, code = ''): boolean {
  if (status === undefined || isKeyInUse(code)) return false;
  return (status >= 400 && status < 500 && status !== 408) || status === 501;
}

const GATEWAY_STATUSES = new Set([401, 407, 425, 429, 501]);
/** A 403 without a service code comes from a gateway; the others lock the member out or ask for a challenge. */
const ACCESS_CODES = new Set<string>([
  'ERR_BAD_REQUEST',
  AuthErrors.ACCOUNT_LOCKED,
  AuthErrors.FORCE_ZELK_CLIENT_LOGOUT,
  OtpErrors.REQUEST_TOKEN_REQUIRED,
  UserErrors.STEP_UP_REQUIRED,
  UserErrors.ALTERNATE_VERIFICATION_REQUIRED,
]);

/** The service never looked at the key, so the refusal says nothing about an earlier request. */
const wasRejectedBeforeProcessing = (status: number, code: string) =>
  GATEWAY_STATUSES.has(status) || (status === 403 && ACCESS_CODES.has(code));

export function judgeFailure(
  failure: unknown,
  requests: TrackedRequests,
  readError?: (error: ZelkErrorDetails) => Verdict | undefined,
): { verdict: Verdict; error: ZelkErrorDetails } {
  const error = format(failure);
  const status = error.status ?? (isRecord(failure) && typeof failure.status === 'number' ? failure.status : undefined);
  if (status === undefined) {
    const mayHaveArrived =
      NO_RESPONSE_CODES.has(error.code) || error.code === INVALID_RESPONSE || requests.mayHaveArrived();
    return { verdict: mayHaveArrived ? 'unknown' : 'refused', error };
  }
  if (requests.hasUnansweredEarlier() && wasRejectedBeforeProcessing(status, error.code)) {
    return { verdict: 'unknown', error };
  }
  const byDefault = isPlainRefusal(status, error.code) ? 'refused' : 'unknown';
  return { verdict: readError?.({ ...error, status }) ?? byDefault, error };
}

export function judgeAnswer<Answer>(answer: Answer, readAnswer: (answer: Answer) => Verdict): Verdict {
  try {
    return readAnswer(answer);
  } catch {
    return 'unknown';
  }
}
