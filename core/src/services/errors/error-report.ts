import { isRecord } from '@core/services/utilities/is-record';
import type { HttpFailure } from './http-failure';
import { getZelkError } from './readers';
import {
  analyzeRequestHeaders,
  buildNetworkContext,
  emptyHeaderAnalysis,
  pathnameOf,
  type RequestHeaderAnalysis,
} from './request-analysis';

export type ErrorCategory = 'timeout' | 'cancel' | 'server' | 'client' | 'network' | 'unknown';

export interface ErrorClassification {
  clientErrorCode?: string;
  isNetworkError: boolean;
  isRetryableError: boolean;
  errorCategory: ErrorCategory;
}

/** What a crash report says of a failed request: enough to place the fault, nothing that a member entered. */
export interface ErrorReport {
  /** Names of the answer's fields; its values can be anybody's data. */
  data: string[];
  headers?: Record<string, string>;
  method: string;
  status: number | string;
  pathname: string;
  message: string;
  requestHeaders: RequestHeaderAnalysis;
  networkContext: Record<string, unknown>;
  errorContext: ErrorClassification;
}

function categoryOf({ code, response }: HttpFailure): ErrorCategory {
  if (code === 'ECONNABORTED' || code === 'ERR_TIMEOUT') return 'timeout';
  if (code === 'ERR_CANCELED') return 'cancel';
  if (!response || code === 'ERR_NETWORK') return 'network';
  const status = response.status ?? 0;
  if (status >= 500) return 'server';
  return status >= 400 ? 'client' : 'unknown';
}

export const classifyError = (failure: HttpFailure): ErrorClassification => ({
  clientErrorCode: failure.code,
  isNetworkError: !failure.response || failure.code === 'ERR_NETWORK',
  isRetryableError: getZelkError(failure).retry === true,
  errorCategory: categoryOf(failure),
});

const TRACING_HEADERS = ['x-request-id', 'x-correlation-id', 'retry-after', 'date'];

/** The answer's headers that help to find it in the service's own logs. */
function getHeaders({ response }: HttpFailure): Record<string, string> | undefined {
  const found = TRACING_HEADERS.filter((name) => typeof response?.headers?.[name] === 'string');
  if (found.length === 0) return undefined;
  return Object.fromEntries(found.map((name) => [name, String(response?.headers?.[name])]));
}

function codeAndMessage(failure: HttpFailure): string {
  const { code, message } = getZelkError(failure);
  return code ? `${code} - ${message}` : '';
}

const fallbackReport = (): ErrorReport => ({
  data: [],
  method: '',
  status: '',
  pathname: '',
  message: '',
  requestHeaders: emptyHeaderAnalysis(),
  networkContext: {},
  errorContext: { isNetworkError: false, isRetryableError: false, errorCategory: 'unknown' },
});

export function formatErrorData(failure: HttpFailure): ErrorReport {
  try {
    const { config, response } = failure;
    return {
      data: isRecord(response?.data) ? Object.keys(response.data) : [],
      headers: getHeaders(failure),
      method: (config?.method ?? response?.config?.method ?? 'unknown').toUpperCase(),
      status: response?.status ?? ':(',
      pathname: pathnameOf(config),
      message: codeAndMessage(failure),
      requestHeaders: analyzeRequestHeaders(config?.headers),
      networkContext: buildNetworkContext(config),
      errorContext: classifyError(failure),
    };
  } catch {
    return fallbackReport();
  }
}
