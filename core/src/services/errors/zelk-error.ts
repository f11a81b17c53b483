import { SchemaError } from '@core/services/network/schema';
import { isRecord } from '@core/services/utilities/is-record';
import { ZelkErrorCodeMarkdown, ZelkErrorCodeMessages, ZelkErrorStatusMessages } from './message-tables';

/** The one form in which a failure reaches a screen. */
export interface ZelkErrorDetails {
  /** The service's error code, else the HTTP client's own. */
  code: string;
  status?: number;
  statusText?: string;
  /** The service's hint that the same call may be tried again. */
  retry?: boolean;
  /** `message` may be shown to the member as it is. */
  humanReadableMessage?: boolean;
  markdown?: string;
  message: string;
  response?: { data?: unknown };
}

const UNKNOWN_ERROR_CODE = 'UNKNOWN_ERROR_CODE';

interface ServiceErrorBody {
  error?: { code?: string; message?: string; retry?: boolean; humanReadableMessage?: boolean } | null;
  code?: string;
  message?: string;
  retry?: boolean;
}

interface HttpClientError {
  code?: string;
  message?: string;
  response?: { status?: number; statusText?: string; data?: unknown };
}

// The HTTP client marks its own errors; testing the mark keeps the client itself out of this module.
const isHttpClientError = (error: Record<string, unknown>): error is Record<string, unknown> & HttpClientError =>
  error.isAxiosError === true;

/** Own entries only: a code such as "constructor" must not find what every object inherits. */
const entryOf = (table: Readonly<Record<string, string>>, key: string | number | undefined) =>
  key !== undefined && Object.hasOwn(table, key) ? table[key] : undefined;

const genericMessage = () => ZelkErrorStatusMessages['0'] as string;

/** The service accepted the request, but its response didn't match the endpoint's schema. A write may have happened. */
export const INVALID_RESPONSE = 'INVALID_RESPONSE';

/** True for any failure that carries a code, formatted before or not. */
export const checkIsZelkError = (error: unknown): error is ZelkErrorDetails => isRecord(error) && Boolean(error.code);

export const checkIsSameZelkError = (error: unknown, code: string): boolean => isRecord(error) && error.code === code;

function formatHttpError(error: HttpClientError): ZelkErrorDetails {
  const answer = error.response;
  const body: ServiceErrorBody = isRecord(answer?.data) ? answer.data : {};
  const fromService = body.error ?? {};
  const message =
    entryOf(ZelkErrorCodeMessages, fromService.code) ||
    fromService.message ||
    entryOf(ZelkErrorStatusMessages, answer?.status) ||
    error.message ||
    body.message ||
    genericMessage();

  return {
    code: fromService.code || body.code || error.code || UNKNOWN_ERROR_CODE,
    status: answer?.status,
    statusText: answer?.statusText,
    retry: fromService.retry ?? body.retry,
    humanReadableMessage: fromService.humanReadableMessage,
    markdown: entryOf(ZelkErrorCodeMarkdown, fromService.code) ?? message,
    message,
    response: { data: answer?.data },
  };
}

/** Turns whatever was thrown into the shared record. Never throws; a record made before comes back as the same object. */
export function format(error: unknown): ZelkErrorDetails {
  if (!isRecord(error)) return { code: UNKNOWN_ERROR_CODE, message: genericMessage() };
  if (error instanceof SchemaError) return { code: INVALID_RESPONSE, message: genericMessage() };
  if (isHttpClientError(error)) return formatHttpError(error);
  if (checkIsZelkError(error)) return error;
  return { code: UNKNOWN_ERROR_CODE, message: typeof error.message === 'string' ? error.message : genericMessage() };
}

/** Raises a formatted failure as an exception. */
export class ZelkErrorClass extends Error {
  static readonly format = format;
  static readonly checkIsZelkError = checkIsZelkError;
  static readonly checkIsSameZelkError = checkIsSameZelkError;

  readonly errorDetails: ZelkErrorDetails;

  constructor(errorDetails: ZelkErrorDetails) {
    super(errorDetails.message);
    this.name = 'ZelkErrorClass';
    this.errorDetails = errorDetails;
  }
}

export default { format, checkIsZelkError, checkIsSameZelkError };
