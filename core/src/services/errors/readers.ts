import { isRecord } from '@core/services/utilities/is-record';
import { failureBody, serviceError, textOr } from './http-failure';
import { ZelkErrorCodeMessages, ZelkErrorStatusMessages } from './message-tables';
import zelkErrors, { type ZelkErrorDetails } from './zelk-error';

/** The failure's error record, the same for a raw failure and for its formatted record. */
export const getZelkError = (failure: unknown): ZelkErrorDetails => zelkErrors.format(failure);

export const isZelkError = (failure: unknown, code: string): boolean =>
  isRecord(failure) && zelkErrors.format(failure).code === code;

const entryOf = (table: Readonly<Record<string, string>>, key: string) =>
  Object.hasOwn(table, key) ? table[key] : undefined;

/** A service marks what it wrote for members; of a fault of its own it tells its makers. */
const isForMembers = ({ humanReadableMessage, status = 0 }: ZelkErrorDetails) => humanReadableMessage ?? status < 500;

/**
 * What the service says of a failure, or this app for it. Where neither does, the record's message is the HTTP client's
 * or the program's own ("Network Error", "Token refresh failed"), and that is nothing for members.
 */
function messageOf(failure: unknown): string {
  if (!isRecord(failure)) return '';
  const details = zelkErrors.format(failure);
  const ofService = (text: unknown) => (isForMembers(details) ? text : undefined);
  const said = [
    entryOf(ZelkErrorCodeMessages, details.code),
    ofService(serviceError(failure)?.message),
    entryOf(ZelkErrorStatusMessages, String(details.status)),
    ofService(failureBody(failure)?.message),
  ].find((text) => typeof text === 'string' && text !== '');
  if (said) return said as string;
  // What a feature made itself has no answer to read from.
  const isOfFeature = !(failure instanceof Error) && !('response' in details) && details.code !== 'UNKNOWN_ERROR_CODE';
  return isOfFeature || details.humanReadableMessage ? details.message : '';
}

export const zelkErrorMessage = (failure: unknown, fallback?: string): string | undefined =>
  textOr(messageOf(failure), fallback);

/** What a service adds to its error object: the hash of a held request, the methods a member may use … */
export function zelkErrorCustomProperties(failure: unknown): Record<string, unknown> | undefined {
  const properties = serviceError(failure)?.customProperties;
  return isRecord(properties) ? properties : undefined;
}

export const getCustomProperties = zelkErrorCustomProperties;

/** The record of a failed cached query, with the fallback where there is no message to show. */
export const getQueryError = (failure: unknown, fallback = ''): ZelkErrorDetails => ({
  ...zelkErrors.format(failure),
  message: messageOf(failure) || fallback,
});
