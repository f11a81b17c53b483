import { isRecord, serviceError, textOr } from './http-failure';
import zelkErrors, { type ZelkErrorDetails } from './zelk-error';

/** The failure's error record, the same for a raw failure and for its formatted record. */
export const getZelkError = (failure: unknown): ZelkErrorDetails => zelkErrors.format(failure);

export const isZelkError = (failure: unknown, code: string): boolean =>
  isRecord(failure) && zelkErrors.format(failure).code === code;

export const zelkErrorMessage = (failure: unknown, fallback?: string): string | undefined =>
  isRecord(failure) ? textOr(zelkErrors.format(failure).message, fallback) : fallback;

/** What a service adds to its error object: the hash of a held request, the methods a member may use … */
export function zelkErrorCustomProperties(failure: unknown): Record<string, unknown> | undefined {
  const properties = serviceError(failure)?.customProperties;
  return isRecord(properties) ? properties : undefined;
}

export const getCustomProperties = zelkErrorCustomProperties;

/** The record of a failed cached query, with the fallback where there is no message to show. */
export function getQueryError(failure: unknown, fallback = ''): ZelkErrorDetails {
  const details = zelkErrors.format(failure);
  return details.message ? details : { ...details, message: fallback };
}
