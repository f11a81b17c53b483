import { addDays } from 'date-fns/addDays';
import { constructFrom } from 'date-fns/constructFrom';
import { toCalendarDate } from './calendar-date';
import { DAY_AND_TIME, formatDate } from './date-pattern';

/**
 * How to call the day of a date that may be bound to a place's clock. Undefined also while it is another day there than on
 * the device: members would take "today" for their own.
 */
export function getDayName(date: Date, now: number): 'Today' | 'Tomorrow' | undefined {
  const day = toCalendarDate(date);
  const today = toCalendarDate(new Date(now));
  if (toCalendarDate(constructFrom(date, now)) !== today) return undefined;
  if (day === today) return 'Today';
  return day === toCalendarDate(addDays(now, 1)) ? 'Tomorrow' : undefined;
}

/** "Today, 7:30 AM", "Tomorrow, 7:30 AM" or "Sat, Jan 3, 7:30 AM", on the clock that the date is bound to. */
export function formatStart(start: Date | undefined, now: number): string {
  if (!start) return '';
  const name = getDayName(start, now);
  return formatDate(start, name ? `[${name}], h:mm A` : DAY_AND_TIME);
}
