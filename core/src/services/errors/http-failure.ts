import { isRecord } from '@core/services/utilities/is-record';
/** What the HTTP client's failures look like, read without loading the client. */
export interface RequestConfigLike {
  url?: string;
  baseURL?: string;
  method?: string;
  headers?: Record<string, unknown>;
  data?: unknown;
  params?: Record<string, unknown>;
  timeout?: number;
  maxRedirects?: number;
  withCredentials?: boolean;
  /** Names the operation that may need a step-up. */
  stepUpContext?: string;
  forHomeOnScreen?: boolean;
  /** The member has just answered a challenge for it. */
  carriesProof?: boolean;
  _performanceRequestId?: string;
}

export interface HttpFailure {
  isAxiosError?: boolean;
  name?: string;
  message?: string;
  code?: string;
  config?: RequestConfigLike;
  response?: {
    status?: number;
    statusText?: string;
    data?: unknown;
    config?: RequestConfigLike;
    headers?: Record<string, unknown>;
  };
}

/** True for the HTTP client's own failures, and for anything that carries both an answer and its request. */
export function isHttpFailure(value: unknown): value is HttpFailure {
  if (!isRecord(value)) return false;
  return value.isAxiosError === true || (isRecord(value.response) && isRecord(value.config));
}

/** The HTTP failure among a failure's causes, the failure itself left out. */
export function findCausingHttpFailure(failure: unknown): HttpFailure | undefined {
  let link: unknown = failure;
  for (let depth = 0; depth < 10 && isRecord(link); depth += 1) {
    const cause: unknown = link.cause;
    if (isHttpFailure(cause)) return cause;
    link = cause;
  }
  return undefined;
}

/** The answer's body of a raw failure or of its formatted record, which keeps it. */
export function failureBody(failure: unknown): Record<string, unknown> | undefined {
  if (!isRecord(failure) || !isRecord(failure.response)) return undefined;
  return isRecord(failure.response.data) ? failure.response.data : undefined;
}

/** The service's error object, `{ error: { code, message, … } }`. */
export function serviceError(failure: unknown): Record<string, unknown> | undefined {
  const error = failureBody(failure)?.error;
  return isRecord(error) ? error : undefined;
}

export const textOr = <T>(value: unknown, otherwise: T): string | T =>
  typeof value === 'string' && value !== '' ? value : otherwise;
