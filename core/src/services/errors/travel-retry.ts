import { isRecord } from '@core/services/utilities/is-record';
import { isAbortError } from './error-checks';
import type { HttpFailure } from './http-failure';

const IDEMPOTENT_METHODS = new Set(['get', 'head', 'options', 'put', 'delete']);
const RETRIED_CODES = new Set(['ERR_NETWORK', 'ECONNABORTED']);
const RETRIED_STATUSES = [0, 409, 504];

function isNetworkOrIdempotentRequestError({ code, config, response }: HttpFailure): boolean {
  const isIdempotent = IDEMPOTENT_METHODS.has(config?.method?.toLowerCase() ?? '');
  if (!response) return Boolean(code) || isIdempotent;
  const { status = 0 } = response;
  return isIdempotent && (status === 429 || status >= 500);
}

/** A lost connection, a timeout, or a response with one of the statuses. */
export function isRetryable(error: unknown, statuses: readonly number[]): boolean {
  if (!isRecord(error) || isAbortError(error)) return false;
  const failure: HttpFailure = error;
  if (isNetworkOrIdempotentRequestError(failure) || RETRIED_CODES.has(failure.code ?? '')) return true;
  const status = failure.response?.status;
  return status !== undefined && statuses.includes(status);
}

const retryCondition = (error: unknown) => isRetryable(error, RETRIED_STATUSES);

/** Spread into a request. It resends after a timeout, so use it only for reads and requests with an idempotency key. */
export const getTravelRetryConfig = ({ retryCount = 16 }: { retryCount?: number } = {}) => ({
  retryCondition,
  retryCount,
});
