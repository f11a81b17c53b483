import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES } from '@core/features/otp/cancellation';
import { isRecord } from '@core/services/utilities/is-record';
import { textOr } from './http-failure';
import { ZelkErrorCodeMessages } from './message-tables';
import zelkErrors from './zelk-error';

/** Nothing failed, so "please try again later" would keep the member waiting. */
const CHECK_LEFT = 'You didn’t finish the identity check. Please try again.';

/** The last sentence of a fallback, if it asks to try again. */
const RETRY_ADVICE = /([.!])\s+(please )?try again\b[^.]*\.?$/i;

/**
 * What is gone, often by another device or a roommate, would be refused each time. The text can't say that it is gone:
 * the service also answers 404 to a code or an email that it doesn't know.
 */
const withoutRetryAdvice = (text: string) => text.replace(RETRY_ADVICE, '$1');

/** A text for members: the service's own when it was written for them, the app's for a known code, else the fallback. */
export function getErrorMessage(failure: unknown, text = ''): string {
  if (!isRecord(failure)) return text;
  const fallback = isNotFound(failure) ? withoutRetryAdvice(text) : text;
  const { code, message, humanReadableMessage } = zelkErrors.format(failure);
  if (PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES.includes(message)) return CHECK_LEFT;
  const isForMembers = humanReadableMessage === true || Object.hasOwn(ZelkErrorCodeMessages, code);
  return isForMembers ? textOr(message, fallback) : fallback;
}

/** The same answer for a raw failure and for the record that an action rejected with. */
export const checkIsSameErrorCode = (failure: unknown, code: string): boolean =>
  isRecord(failure) && zelkErrors.format(failure).code === code;

export function stringifyError(failure: unknown): string {
  if (failure instanceof Error) return `${failure.name}: ${failure.message}`;
  if (!isRecord(failure)) return String(failure);
  const { code, message } = zelkErrors.format(failure);
  return [code, message].filter(Boolean).join(' - ');
}

/** The service knows no such thing (404), or no longer (410). The same answer for a raw failure and for its record. */
export const isNotFound = (failure: unknown): boolean =>
  isRecord(failure) && [404, 410].includes(Number(failure.status ?? zelkErrors.format(failure).status));

/** Signed out, too slow, too early, too often: the same request may be taken a moment later. */
const PASSING_STATUSES = new Set([401, 408, 425, 429]);

/** The service looked at the request and would refuse it again. Only this says something about what was asked for. */
export function isRefusal(failure: unknown): boolean {
  if (!isRecord(failure)) return false;
  const { status = 0 } = zelkErrors.format(failure);
  return status >= 400 && status < 500 && !PASSING_STATUSES.has(status);
}

const ABORT_CODES = new Set(['ERR_CANCELED', 'ABORT_ERR']);
const ABORT_NAMES = new Set(['AbortError', 'CanceledError']);

/** True when the caller itself gave the request or action up. */
export function isAbortError(failure: unknown): boolean {
  if (!isRecord(failure)) return false;
  return ABORT_NAMES.has(String(failure.name)) || ABORT_CODES.has(String(failure.code));
}
