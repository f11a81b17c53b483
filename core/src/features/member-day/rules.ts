import { isCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { isThisYear } from 'date-fns/isThisYear';

/** A calendar date counts as written and an instant in the device's zone. */
const toDay = (date: string | Date) =>
  toLocalDay(typeof date === 'string' && !isCalendarDate(date) ? new Date(date) : date);

/** Whether a list's date is a member day, the 1st of a month. */
export const checkIfVellora = (date: string | Date): boolean => toDay(date).getDate() === 1;

/** "Mar 1", or "Mar 1, 2025" outside the current year. Empty for an unreadable date. */
export function getDateString(date: string | Date): string {
  const day = toDay(date);
  return formatDate(day, isThisYear(day) ? 'MMM D' : 'MMM D, YYYY');
}
