import { toCalendarDate } from '@core/services/time/calendar-date';
import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import { formatStart } from '@core/services/time/day-name';

interface TimedClass {
  startDateTime?: string | null;
  locationTimezone?: string | null;
  locationTz?: string | null;
}

/** The class's start on the studio's clock; undefined for a class without one. */
export function getClassStart({ startDateTime, locationTimezone, locationTz }: TimedClass) {
  return startDateTime ? parseInTimezone(startDateTime, locationTimezone || locationTz || EASTERN_TIMEZONE) : undefined;
}

export const formatClassTime = (item: TimedClass) => getClassStart(item)?.format('h:mm A') ?? '';

/** "Mon" for a class that is on another day at the studio than on the device's clock, by which lists are searched. */
export function getDifferentStudioDay(item: TimedClass): string | undefined {
  const start = getClassStart(item);
  const isSameDay = !start || toCalendarDate(start) === toCalendarDate(new Date(start.getTime()));
  return isSameDay ? undefined : start.format('ddd');
}

/** "7:30 AM", or "Mon 7:30 AM" where the list's own day doesn't hold at the studio. */
export const formatListedClassTime = (item: TimedClass) =>
  [getDifferentStudioDay(item), formatClassTime(item)].filter(Boolean).join(' ');

/** "Today, 7:30 AM", "Tomorrow, 7:30 AM" or "Sat, Jan 3, 7:30 AM", on the studio's clock. */
export const formatClassDay = (item: TimedClass, now: number): string => formatStart(getClassStart(item), now);
