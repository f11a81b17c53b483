import { isRecord } from '@core/services/utilities/is-record';
import { failureBody, isHttpFailure, serviceError, textOr } from './http-failure';
import zelkErrors, { type ZelkErrorDetails } from './zelk-error';

export type ZelkErrorKind = 'graphql' | 'network' | 'auth' | 'validation' | 'http' | 'unknown';

interface ZelkErrorParts {
  message: string;
  kind: ZelkErrorKind;
  code?: string;
  status?: number;
  retryable?: boolean;
  humanReadableMessage?: boolean;
  requestId?: string;
  cause?: unknown;
}

/** Any failure in one shape that a screen can act on. */
export class ZelkError extends Error {
  readonly kind: ZelkErrorKind;
  readonly code?: string;
  readonly status?: number;
  readonly retryable: boolean;
  readonly humanReadableMessage: boolean;
  readonly requestId?: string;
  override readonly cause?: unknown;

  constructor(parts: ZelkErrorParts) {
    super(parts.message);
    this.name = 'ZelkError';
    this.kind = parts.kind;
    this.code = parts.code;
    this.status = parts.status;
    this.retryable = parts.retryable ?? false;
    this.humanReadableMessage = parts.humanReadableMessage ?? false;
    this.requestId = parts.requestId;
    this.cause = parts.cause;
  }

  static is(value: unknown): value is ZelkError {
    return value instanceof ZelkError;
  }
}

function isGraphqlFailure(failure: unknown): boolean {
  if (!isRecord(failure)) return false;
  const errorLists = [failure.graphQLErrors, failure.errors, isRecord(failure.response) && failure.response.errors];
  return failure.name === 'CombinedError' || errorLists.some(Array.isArray);
}

function kindOf(failure: unknown, status: number | undefined): ZelkErrorKind {
  if (isGraphqlFailure(failure)) return 'graphql';
  if (isHttpFailure(failure) && (!failure.response || !status)) return 'network';
  if (!status) return 'unknown';
  if (status === 401 || status === 403) return 'auth';
  if (status === 400 || status === 422) return 'validation';
  return 'http';
}

function isRetryable(failure: unknown, kind: ZelkErrorKind, details: ZelkErrorDetails): boolean {
  const fromBody = isHttpFailure(failure) ? [serviceError(failure)?.retry, failureBody(failure)?.retry] : [];
  const stated = [...fromBody, details.retry].find((flag) => typeof flag === 'boolean');
  if (typeof stated === 'boolean') return stated;
  return kind === 'network' || (details.status ?? 0) >= 500;
}

export function normalizeError(failure: unknown): ZelkError {
  if (ZelkError.is(failure)) return failure;
  const details = zelkErrors.format(failure);
  const kind = kindOf(failure, details.status);
  return new ZelkError({
    message: details.message,
    kind,
    code: details.code,
    status: details.status,
    retryable: isRetryable(failure, kind, details),
    humanReadableMessage: details.humanReadableMessage ?? false,
    requestId: textOr(serviceError(failure)?.requestId, textOr(failureBody(failure)?.requestId, undefined)),
    cause: failure,
  });
}
