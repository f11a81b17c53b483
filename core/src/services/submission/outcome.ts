import { isRecord } from '@core/services/errors/http-failure';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { AuthErrors, OtpErrors, UserErrors } from '@core/services/errors/zelk-error-codes';

/** The HTTP client's codes of a request that left the phone and got no answer. */
const LOST = new Set(['ERR_NETWORK', 'ECONNABORTED', 'ETIMEDOUT', 'ERR_CANCELED', 'ECONNRESET', 'ERR_BAD_RESPONSE']);

/** Something was carried out, or is about to be, under the same key. */
const isTaken = (code: string) => code.endsWith('_IN_PROGRESS') || code === 'IDEMPOTENCY_KEY_REUSED';

/** Whether the service has plainly said no to this sending. Anything else may have been carried out. */
export function isPlainRefusal(status: number | undefined, code = ''): boolean {
  if (status === undefined || isTaken(code)) return false;
  return (status >= 400 && status < 500 && status !== 408) || status === 501;
}

/** Signed out, too early, too often: the service never got to look at what was sent. */
const TURNED_AWAY = new Set([401, 407, 425, 429, 501]);
/** A 403 without a code of the service's own comes from a gateway; the others lock the member out or want a proof. */
const NOT_YET = new Set<string>([
  'ERR_BAD_REQUEST',
  AuthErrors.ACCOUNT_LOCKED,
  AuthErrors.FORCE_ZELK_CLIENT_LOGOUT,
  OtpErrors.REQUEST_TOKEN_REQUIRED,
  UserErrors.STEP_UP_REQUIRED,
  UserErrors.ALTERNATE_VERIFICATION_REQUIRED,
]);

/** A refusal that says nothing of an earlier sending, which may have been carried out all the same. */
const isAtTheDoor = (status: number, code: string) => TURNED_AWAY.has(status) || (status === 403 && NOT_YET.has(code));

interface Sent {
  /** An earlier sending of the same submission has no known outcome. */
  isEarlierOpen: boolean;
  mayHaveArrived: boolean;
}

/** Whether an answer of the service ends the attempt that it answers. */
export type RefusalRule = (error: ZelkErrorDetails) => boolean;

const usualRule: RefusalRule = ({ status, code }) => isPlainRefusal(status, code);

/** What a failure says about the submission: refused, or not known. */
export function judgeFailure(
  failure: unknown,
  sent: Sent,
  isRefusal = usualRule,
): { isRefused: boolean; error: ZelkErrorDetails } {
  const error = format(failure);
  const status = error.status ?? (isRecord(failure) && typeof failure.status === 'number' ? failure.status : undefined);
  if (status === undefined) return { isRefused: !LOST.has(error.code) && !sent.mayHaveArrived, error };
  const isAnswer = !sent.isEarlierOpen || !isAtTheDoor(status, error.code);
  return { isRefused: isAnswer && isRefusal({ ...error, status }), error };
}
