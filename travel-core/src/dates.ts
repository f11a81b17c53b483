import { type CalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { type DateTime, hasOffset, parseAsWritten, parseInTimezone, toInstant } from '@core/services/time/date-time';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';

/**
 * Travel times are read in four ways. Use these, and don't write another.
 *
 * - A booked flight or stay shows the clock time that its text carries, one with an offset in UTC: `formatBookedTime`.
 * - A proposal shows its times on the device's clock: `formatTravelTime`.
 * - A ride or a transfer shows the clocks of the place where it starts: `formatPlaceTime`.
 * - A day without a time is the same everywhere: `formatCalendarDate`, and `isDayInPast` for a trip or a stay.
 */

export const SECONDS_PER_HOUR = 3600;

export type TravelTime = string | Date;

/** Reads a time for display: a text without an offset keeps its clock time, one with an offset moves to the device's zone. */
export function readTravelTime(time: TravelTime): Date {
  if (time instanceof Date) return time;
  return hasOffset(time) ? new Date(toInstant(time)) : parseAsWritten(time);
}

export const formatTravelTime = (time: TravelTime | null | undefined, pattern: string): string =>
  time ? formatDate(readTravelTime(time), pattern) : '';

/** Reads a time for comparing: a text without an offset counts as the device's local time. */
export const toDeviceInstant = (time: string): number => parseInTimezone(time, getDeviceZone()).getTime();

/** Reads a time as the clocks at an airport show it. The result has no `zone` when the airport's is unknown. */
export function readAirportTime(time: string, timeZone?: string | null): DateTime {
  try {
    if (timeZone) return parseInTimezone(time, timeZone);
  } catch {
    // The device's time zone database doesn't know this name.
  }
  return parseAsWritten(time);
}

/** The reading of booked legs. A text without an offset can be subtracted from another one at the same place only. */
export const readBookedTime = (time: string): DateTime => parseInTimezone(time, 'UTC');

export const formatBookedTime = (time: string | null | undefined, pattern: string): string =>
  time ? readBookedTime(time).format(pattern) : '';

/** On the clocks in `timeZone`; on the device's when the zone is unknown. */
export const formatPlaceTime = (
  time: string | null | undefined,
  timeZone: string | null | undefined,
  pattern: string,
) => (time ? readAirportTime(time, timeZone || getDeviceZone()).format(pattern) : '');

const getToday = () => toCalendarDate(new Date());

/** Whether a day lies before today on the device's calendar. Takes the day of a text that also has a time. */
export function isDayInPast(day: CalendarDate | string | null | undefined, today = getToday()): boolean {
  if (!day) return false;
  const date = toLocalDay(day);
  return !Number.isNaN(date.getTime()) && toCalendarDate(date) < today;
}

const toDay = (time: TravelTime) => toLocalDay(toCalendarDate(readTravelTime(time)));

/** Calendar days from a departure to an arrival; negative for some flights across the date line. */
export const calculateDayBoundariesCrossed = (departure: TravelTime, arrival: TravelTime): number =>
  differenceInCalendarDays(toDay(arrival), toDay(departure)) || 0;

const isSame = (pattern: string, a: TravelTime, b: TravelTime) =>
  formatTravelTime(a, pattern) === formatTravelTime(b, pattern);

/** "Mar 3", "Mar 3 - 7" or "Mar 30 - Apr 2". */
export function getTravelDatesString(start?: TravelTime | null, end?: TravelTime | null): string {
  if (!start) return '';
  const startText = formatTravelTime(start, 'MMM D');
  if (!end || isSame('YYYY-MM-DD', start, end)) return startText;
  return `${startText} - ${formatTravelTime(end, isSame('YYYY-MM', start, end) ? 'D' : 'MMM D')}`;
}

export function getTravelDateStringsWithYear(start?: TravelTime | null, end?: TravelTime | null) {
  const hasReturn = start && end && !isSame('YYYY-MM-DD', start, end);
  return {
    departureDateWithYear: formatTravelTime(start, 'MMM D, YYYY'),
    returnDateWithYear: hasReturn ? formatTravelTime(end, 'MMM D, YYYY') : '',
  };
}

export const formatTransactionDate = (date?: TravelTime | null): string => formatTravelTime(date, 'MMM D, YYYY');

export const formatDateLabel = (date = ''): string => formatTravelTime(date, 'MM/DD/YYYY');

export const formatTimeLabel = (time?: TravelTime | null): string => formatTravelTime(time, 'h:mm A');

/** "2:30 PM – 2:38 PM", or the time that is known. On a small phone it breaks between the two, never before "PM". */
export const joinTimes = (departure?: string, arrival?: string): string =>
  [departure, arrival]
    .filter(Boolean)
    .map((time) => time?.replace(' ', '\u00A0'))
    .join(' – ');
