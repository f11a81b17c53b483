import { type CalendarDate, isCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import type { FormDate } from './types';

/**
 * A birth or expiry date as the travel service stores it; null for anything that is not a date. A text is never moved
 * between zones, so the day stays the same on every device.
 */
export function getSimpleDateString(date?: FormDate | null): CalendarDate | null {
  if (date instanceof Date) return Number.isNaN(date.getTime()) ? null : toCalendarDate(date);
  if (typeof date !== 'string') return null;
  const [, month, day, year] = /^(\d{1,2})\/(\d{1,2})\/(\d{4})$/.exec(date) ?? [];
  const text = year ? `${year}-${month?.padStart(2, '0')}-${day?.padStart(2, '0')}` : date.replace(/T.*/, '');
  return isCalendarDate(text) ? text : null;
}

export const getToday = (): CalendarDate => toCalendarDate(new Date(getCurrentTimestamp()));

/** The same day so many years later. February 29 becomes March 1 in a year that lacks it. */
export function getAnniversary(date: CalendarDate, years: number): CalendarDate {
  const [year, month, day] = date.split('-').map(Number) as [number, number, number];
  return toCalendarDate(new Date(year + years, month - 1, day));
}
