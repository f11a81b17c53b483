import { formatDate } from '@core/services/time/date-pattern';

const lastDayOf = (year: number, month: number) => new Date(year, month + 1, 0).getDate();

/** The next date on that day of the month. Today counts as next month's; a day that the month lacks is its last one. */
export function nextPaymentDate(day: number, now = new Date()): Date {
  const year = now.getFullYear();
  const month = now.getMonth() + (day > now.getDate() ? 0 : 1);
  return new Date(year, month, Math.min(day, lastDayOf(year, month)));
}

/** "January 1, 2027" */
export const getNextPaymentDateString = (day: number, pattern = 'MMMM D, YYYY', now = new Date()): string =>
  formatDate(nextPaymentDate(day, now), pattern);
