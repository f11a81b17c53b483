import { toLocalDay } from '@core/services/time/calendar-date';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { addMinutes } from 'date-fns/addMinutes';
import { endOfDay } from 'date-fns/endOfDay';
import { isSameDay } from 'date-fns/isSameDay';
import { min } from 'date-fns/min';

/** Classes that start sooner can't be reached anymore. */
const LEAD_MINUTES = 5;

/** In UTC, as class searches take it. */
export const toApiDateTime = (time: Date): string => time.toISOString();

export const buildDateTimeRange = (start: Date, end: Date) => ({
  startDateTime: toApiDateTime(start),
  endDateTime: toApiDateTime(end),
});

/** What is left of today, or all of another day, on the device's clock. The day is a "YYYY-MM-DD" text. */
export function getTimeIntervalForDate(day?: string, timestamp = getCurrentTimestamp()) {
  const now = new Date(timestamp);
  const date = day ? toLocalDay(day) : now;
  const end = endOfDay(date);
  const start = isSameDay(date, now) ? min([addMinutes(now, LEAD_MINUTES), end]) : toLocalDay(date);
  return buildDateTimeRange(start, end);
}
