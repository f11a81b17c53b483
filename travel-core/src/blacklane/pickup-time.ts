import { enforceBlacklaneMaximumDepartureTime, isValidBlacklaneDepartureTime } from '@core/features/rides/pickup-times';
import { toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { blacklaneStrings } from '../texts/ground-transport';

type DateValue = string | Date;

/** "17:00" or "9:05"; anything longer is a date-time, of which the device's clock time counts. */
function readClock(time: DateValue): string {
  if (time instanceof Date || time.length > 5) return formatDate(new Date(time), 'HH:mm');
  const [hours = '', minutes = '0'] = time.split(':');
  return `${hours.padStart(2, '0')}:${minutes.padStart(2, '0')}`;
}

/** As text, because a clock time can be missing on the device's own clock the day its summer time begins. */
const toWallClockText = (date: DateValue, time: DateValue) =>
  `${toCalendarDate(toLocalDay(date))} ${readClock(time)}:00`;

/** The chosen day and time on the device's clock. */
export const combineBlacklaneDateAndTime = (date: DateValue, time: DateValue): Date =>
  new Date(parseInTimezone(toWallClockText(date, time), getDeviceZone()).getTime());

/** The instant at which the pickup's clock shows the chosen day and time. Without a zone, the device's clock. */
export function formatBlacklaneDepartAt(
  date?: DateValue | null,
  time?: DateValue | null,
  timeZone?: string | null,
): string | null {
  if (!date || !time) return null;
  return parseInTimezone(toWallClockText(date, time), timeZone || getDeviceZone()).toISOString();
}

const isPickupRejected = (instant: number): boolean =>
  instant < getCurrentTimestamp() || !isValidBlacklaneDepartureTime(instant);

/** Why a pickup at this instant can't be booked; undefined when it can. */
export function getPickupTimeHint(instant: number): string | undefined {
  if (!isPickupRejected(instant)) return undefined;
  return instant > enforceBlacklaneMaximumDepartureTime()
    ? blacklaneStrings.PICKUP_TOO_LATE
    : blacklaneStrings.PICKUP_TOO_SOON;
}

/** Judges the chosen day and time at the pickup. Despite its name, also true for one that is too far ahead. */
export const isBlacklaneDepartureTooSoon = (date: DateValue, time: DateValue, timeZone?: string | null): boolean =>
  isPickupRejected(Date.parse(formatBlacklaneDepartAt(date, time, timeZone) ?? ''));

/** "2025-06-01T14:30:00+02:00" becomes "2025-06-01T14:30:00". */
export const stripTimezoneOffset = (text: string): string =>
  text.replace(/(?:Z|(:\d{2}(?:\.\d+)?)[+-]\d{2}:?\d{2})$/i, '$1');

/** The day of a pickup at its place, for a look-up of the flight it belongs to. */
export function getPickupDay(departAt?: string, pickupTimezone?: string): string | undefined {
  if (!departAt || Number.isNaN(Date.parse(departAt))) return undefined;
  // With an offset of its own, the text shows the place's clock; in UTC it doesn't.
  if (!/Z$/i.test(departAt)) return stripTimezoneOffset(departAt).slice(0, 10);
  return parseInTimezone(departAt, pickupTimezone || getDeviceZone()).format('YYYY-MM-DD');
}
