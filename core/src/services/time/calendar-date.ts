import { startOfDay } from 'date-fns/startOfDay';
import { formatDate } from './date-pattern';
import { EASTERN_TIMEZONE, parseInTimezone } from './date-time';

/**
 * A day in the calendar, such as a birthday or the end of a lease: 2025-03-10. It is no instant and has no zone, so it
 * stays a text; two of them compare as texts.
 */
export type CalendarDate = `${number}-${number}-${number}`;

declare global {
  interface DateConstructor {
    /**
     * A day would become its midnight in UTC, which is the evening before in America. The result is of no use, so that the
     * compiler asks for `toLocalDay`. (It is generic because classes can't extend `Date` otherwise.)
     */
    new <Day extends CalendarDate>(day: Day): unknown;
    parse(day: CalendarDate): unknown;
  }
}

const PATTERN = /^(\d{4})-(\d{2})-(\d{2})$/;

/**
 * The device's midnight of a day, for pickers, date arithmetic and patterns. Not for sending. A date-time text counts as
 * its day in Eastern time, by which credits and offers end, so that members read the same day in every time zone. Take
 * `toPastDay` for what has happened.
 */
export function toLocalDay(date: CalendarDate | string | Date): Date {
  if (date instanceof Date) return startOfDay(date);
  const match = PATTERN.exec(date);
  if (match) return new Date(Number(match[1]), Number(match[2]) - 1, Number(match[3]));
  const eastern = parseInTimezone(date, EASTERN_TIMEZONE);
  return new Date(eastern.getFullYear(), eastern.getMonth(), eastern.getDate());
}

/** The day that a date shows, read on the device's clock or, for one bound to a zone, on the clocks there. */
export const toCalendarDate = (date: Date): CalendarDate => formatDate(date, 'YYYY-MM-DD') as CalendarDate;

/** True for a day that exists: 2025-02-30 does not. */
export const isCalendarDate = (text: string): text is CalendarDate =>
  PATTERN.test(text) && toCalendarDate(toLocalDay(text)) === text;

/** The day on which something happened: a calendar date as written, and an instant on the device's own clock. */
export const toPastDay = (date: string | Date): Date =>
  toLocalDay(typeof date === 'string' && !isCalendarDate(date) ? new Date(date) : date);

export const formatCalendarDate = (date: CalendarDate | string | Date, pattern: string): string =>
  formatDate(toLocalDay(date), pattern);
