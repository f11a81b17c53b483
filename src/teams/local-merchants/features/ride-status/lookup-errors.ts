import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';

/** Failures to expect in normal use. */
export const ErrorEnum = {
  ECONNABORTED: 'ECONNABORTED',
  ERR_NETWORK: 'ERR_NETWORK',
  UNAUTHORIZED: 'UNAUTHORIZED',
} as const;
export const KNOWN_ERRORS: readonly string[] = Object.values(ErrorEnum);

/** 408 and 429 pass by themselves. */
export const NON_RETRYABLE_STATUS_CODES: ReadonlySet<number> = new Set([400, 401, 403, 404, 405, 410, 422]);
export const NON_RETRYABLE_ERROR_CODES: ReadonlySet<string> = new Set(['NOT_FOUND', 'UNAUTHORIZED', 'FORBIDDEN']);
export const TRANSIENT_ERROR_CODES: ReadonlySet<string> = new Set(['ECONNABORTED', 'ERR_NETWORK', 'ETIMEDOUT']);

type Fields = { status?: unknown; code?: unknown };
const fieldsOf = (error: unknown): Fields => (typeof error === 'object' && error !== null ? error : {});

export const isNonRetryableStatus = (status: number) => NON_RETRYABLE_STATUS_CODES.has(status);
export const isNonRetryableCode = (code: string) => NON_RETRYABLE_ERROR_CODES.has(code);

export function isNonRetryableError(error: unknown): boolean {
  const { status, code } = fieldsOf(error);
  return (
    (typeof status === 'number' && isNonRetryableStatus(status)) ||
    (typeof code === 'string' && isNonRetryableCode(code))
  );
}
export const isRetryableError = (error: unknown) => !isNonRetryableError(error);

export function isTransientError(error: unknown): boolean {
  const { code } = fieldsOf(error);
  return typeof code === 'string' && TRANSIENT_ERROR_CODES.has(code);
}

export function isError(error: unknown, wanted: Fields): boolean {
  const fields = fieldsOf(error);
  return (['status', 'code'] as const).some((name) => name in fields && fields[name] === wanted[name]);
}
export const isNotFoundError = (error: unknown) => isError(error, { status: 404, code: 'NOT_FOUND' });
export const isUnauthorizedError = (error: unknown) => isError(error, { status: 401, code: 'UNAUTHORIZED' });

/** Whether a failure is worth a report. */
export const unknownError = ({ code }: Pick<ZelkErrorDetails, 'code'>) => !KNOWN_ERRORS.includes(code);
