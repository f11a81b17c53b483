import { toPastDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { isThisYear } from 'date-fns/isThisYear';

/** Whether a list's date is a member day, the 1st of a month. */
export const checkIfVellora = (date: string | Date): boolean => toPastDay(date).getDate() === 1;

/** "Mar 1", or "Mar 1, 2025" outside the current year. Empty for an unreadable date. */
export function getDateString(date: string | Date): string {
  const day = toPastDay(date);
  return formatDate(day, isThisYear(day) ? 'MMM D' : 'MMM D, YYYY');
}
