import { isRecord } from '@core/services/errors/http-failure';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';

/** The HTTP client's codes of a request that left the phone and got no answer. */
const LOST = new Set(['ERR_NETWORK', 'ECONNABORTED', 'ETIMEDOUT', 'ERR_CANCELED', 'ECONNRESET', 'ERR_BAD_RESPONSE']);

/** Whether the service has plainly said no. Anything else may have been carried out. */
export function isPlainRefusal(status: number | undefined, code = ''): boolean {
  if (status === undefined || code.endsWith('_IN_PROGRESS')) return false;
  return (status >= 400 && status < 500 && status !== 408) || status === 501;
}

/** What a failure says about the submission: refused, or not known. */
export function judgeFailure(
  failure: unknown,
  mayHaveArrived: boolean,
): { isRefused: boolean; error: ZelkErrorDetails } {
  const error = format(failure);
  const status = error.status ?? (isRecord(failure) && typeof failure.status === 'number' ? failure.status : undefined);
  if (status !== undefined) return { isRefused: isPlainRefusal(status, error.code), error };
  return { isRefused: !LOST.has(error.code) && !mayHaveArrived, error };
}
