import { toLocalDay, toPastDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';

const TERM_PATTERN = 'MMM D, YYYY';

/** "Jan 4, 2026 - Jan 4, 2027", or the one date that is known. */
export function formatMembershipTerm(start?: string | Date | null, end?: string | Date | null): string | null {
  const dates = [start, end].flatMap((date) => (date ? formatDate(toLocalDay(date), TERM_PATTERN) : []));
  return dates.length > 0 ? dates.join(' - ') : null;
}

/** Counts days of the calendar, which may have 23 or 25 hours. A later date is read as today; nothing for none. */
export function evaluateDaysSinceDate(date: string | Date): string {
  const days = differenceInCalendarDays(new Date(), toPastDay(date));
  if (Number.isNaN(days)) return '';
  if (days <= 0) return 'As of today';
  return days === 1 ? 'As of yesterday' : `As of ${days} days ago`;
}
