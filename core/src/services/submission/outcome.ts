import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES } from '@core/features/otp/cancellation';
import { format, INVALID_RESPONSE, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { AuthErrors, OtpErrors, UserErrors } from '@core/services/errors/zelk-error-codes';
import { isRecord } from '@core/services/utilities/is-record';
import type { TrackedRequests } from './sent-requests';
import type { ErrorVerdict, SubmissionOptions, Verdict } from './types';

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

/** For an answer whose content says that the request was declined after all. */
export const DECLINED = 'SUBMISSION_DECLINED';

/** The service has accepted a different body under this key. */
export const KEY_REUSED = 'IDEMPOTENCY_KEY_REUSED';

/** Another request under the same key was processed, or is being processed. */
const isKeyInUse = (code: string) => code.endsWith('_IN_PROGRESS') || code === KEY_REUSED;

/** Whether the status proves that this request was not carried out. */
export function isPlainRefusal(status: number | undefined, code = ''): boolean {
  if (status === undefined || isKeyInUse(code)) return false;
  return (status >= 400 && status < 500 && status !== 408) || status === 501;
}

const GATEWAY_STATUSES = new Set([401, 407, 425, 429, 501, 502, 503]);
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

export interface Judgment {
  verdict: ErrorVerdict;
  error: ZelkErrorDetails;
  /**
   * The request was refused before the service looked at its key. Something earlier may have been carried out all the
   * same: a browser repeats a request by itself when the connection closes without a response.
   */
  provesNothing: boolean;
}

export function judgeFailure(
  failure: unknown,
  requests: TrackedRequests,
  { readError, hasNoKey }: Pick<SubmissionOptions<unknown, unknown>, 'readError' | 'hasNoKey'>,
): Judgment {
  const error = format(failure);
  const status = error.status ?? (isRecord(failure) && typeof failure.status === 'number' ? failure.status : undefined);
  if (status === undefined) {
    // The network layer can't track a request without a key, so only an abandoned challenge proves that it did nothing.
    const isUntracked = hasNoKey && !isAbandonedCheck(error);
    const mayHaveArrived =
      NO_RESPONSE_CODES.has(error.code) || error.code === INVALID_RESPONSE || isUntracked || requests.mayHaveArrived();
    return { verdict: mayHaveArrived ? 'unknown' : 'refused', error, provesNothing: requests.wasRefused() };
  }
  const isRetry = requests.hasUnansweredEarlier();
  const provesNothing = wasRejectedBeforeProcessing(status, error.code);
  if (isRetry && provesNothing) return { verdict: 'unknown', error, provesNothing };
  const byDefault = isPlainRefusal(status, error.code) ? 'refused' : 'unknown';
  return { verdict: readError?.({ ...error, status }, { isRetry }) ?? byDefault, error, provesNothing };
}

/** The member closed the step-up or the one-time code. */
export const isAbandonedCheck = ({ message }: ZelkErrorDetails) =>
  PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES.includes(message);

export function judgeAnswer<Answer>(answer: Answer, readAnswer: (answer: Answer) => Verdict): Verdict {
  try {
    return readAnswer(answer);
  } catch {
    return 'unknown';
  }
}
