/*
 * Answers yes-or-no questions about a report, from which the before-send step decides whether to
 * drop it and whether it keeps its attachments. The checks read the exception list, the tags and,
 * for some, the thrown value itself; none of them changes the event. An event without exceptions
 * counts as an empty list, so the checks on types and mechanisms are then false.
 */
import { findCausingHttpFailure, isHttpFailure } from '@core/services/errors/http-failure';
import { isRecord } from '@core/services/utilities/is-record';
import type { CrashEvent } from '@platform/crash-reporting/types';

const EMPTY_OBJECTS = ['[object Object]', 'Object captured as exception with keys: [object has no keys]'];
const NOISE_MESSAGES = new Set(['canceled', 'Network Error', 'Network Error.', 'token expired', 'transport closed']);
const HTTP_CLIENT_NAME = 'axios';
/** The tag that the screen toolkit's root error boundary leaves on a crash. */
export const ROOT_BOUNDARY_SOURCE = 'root-error-boundary';

const exceptions = (event: CrashEvent) => event.exception?.values ?? [];

const exceptionTypeHas = (event: CrashEvent, part: string) =>
  exceptions(event).some(({ type }) => type?.toLowerCase().includes(part));

/**
 * The parts must be given in lower case, because only the mechanism's type is lowered before the
 * comparison.
 */
const mechanismHas = (event: CrashEvent, ...parts: string[]) =>
  exceptions(event).some(({ mechanism }) => parts.some((part) => mechanism?.type?.toLowerCase().includes(part)));

/**
 * One such exception in the list is enough, and the text must match in full.
 */
export const saysNothing = (event: CrashEvent): boolean =>
  exceptions(event).some(
    ({ type, value }) => EMPTY_OBJECTS.includes(value ?? '') || EMPTY_OBJECTS.includes(type ?? ''),
  );

/**
 * The optional single character lets "NonFullyBlocked" and "Non-Fully-Blocked" both match.
 */
export const isPartialAppHang = (event: CrashEvent): boolean =>
  mechanismHas(event, 'apphang') && exceptions(event).some(({ type }) => /non.?fully.?blocked/i.test(type ?? ''));

/** The kits report failed native HTTP traffic of their own accord; the app's road reports it already. */
export const isNativeHttpCapture = (event: CrashEvent): boolean =>
  mechanismHas(event, 'httpclienterror', 'sentryhttpinterceptor', 'sentryokhttpinterceptor');

export function shouldDropAsNoise(event: CrashEvent, failure: unknown): boolean {
  // A failure that is no record yields no name or text, so the later checks decide.
  const { name, message } = isRecord(failure) ? failure : {};
  const text = typeof message === 'string' ? message : '';
  if (name === 'AbortError' || NOISE_MESSAGES.has(text) || text.startsWith('The user cancelled')) return true;
  if (name === 'ReferenceError' && text.includes('DOMException')) return true;
  const http = isHttpFailure(failure) ? failure : findCausingHttpFailure(failure);
  // ERR_NETWORK counts as noise only without a response; once a server has answered, the report
  // goes on to the next check.
  if (http?.code === 'ERR_CANCELED' || (http?.code === 'ERR_NETWORK' && !http.response)) return true;
  return exceptionTypeHas(event, 'abort');
}

export function isApiOrigin(event: CrashEvent, failure: unknown): boolean {
  if (isHttpFailure(failure) || findCausingHttpFailure(failure)) return true;
  if (exceptionTypeHas(event, HTTP_CLIENT_NAME)) return true;
  return ['operationId', 'path', 'svc'].some((tag) => Boolean(event.tags?.[tag]));
}

export function isFatalEvent(event: CrashEvent): boolean {
  if (event.level === 'fatal' || event.tags?.source === ROOT_BOUNDARY_SOURCE) return true;
  if (mechanismHas(event, 'apphang', 'anr')) return true;
  // Compared with false itself, so a mechanism that doesn't say whether it was handled is not
  // fatal.
  if (exceptions(event).some(({ mechanism }) => mechanism?.handled === false)) return true;
  return ['android', 'ios', 'cocoa'].includes(String(event.tags?.['event.origin']));
}
