import { type DateInput, parseInTimezone } from './date-time';
import { getDeviceZone } from './zone-offset';

declare const format: unique symbol;

export type RFC3339 = string & { readonly [format]: 'rfc3339' };
export type ISOString = string & { readonly [format]: 'iso' };
export type EpochMs = number & { readonly [format]: 'epochMs' };

export const asRFC3339 = (text: string) => text as RFC3339;
export const asISOString = (text: string) => text as ISOString;
export const asEpochMs = (ms: number) => ms as EpochMs;

/** 2025-03-10T14:30:00-04:00 in the given zone, else in the device's. */
export function toRFC3339(date: DateInput, timezone = getDeviceZone()): RFC3339 {
  const input = typeof date === 'number' ? new Date(date) : date;
  return asRFC3339(parseInTimezone(input, timezone).format('YYYY-MM-DDTHH:mm:ssZ'));
}
