import type { FitnessClassRecord } from '@core/features/fitness/types';
import { DAY_AND_TIME, formatDate } from '@core/services/time/date-pattern';
import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';

/** "7:00 AM - 7:45 AM, Monday January 5th", on the studio's clock. */
export function formatClassTimeLabel(startDateTime: string, durationMinutes: number, timeZone: string): string {
  const start = parseInTimezone(startDateTime, timeZone);
  const end = parseInTimezone(new Date(start.getTime() + durationMinutes * MINUTE_MS), timeZone);
  return `${start.format('h:mm A')} - ${end.format('h:mm A, dddd MMMM Do')}`;
}

type ClassTimes = Pick<FitnessClassRecord, 'startDateTime' | 'locationTimezone' | 'locationTz'>;

export const getClassTimeZone = ({ locationTimezone, locationTz }: ClassTimes): string =>
  locationTimezone || locationTz || EASTERN_TIMEZONE;

/** "Tue, Mar 5, 7:30 AM EST", on the studio's clock. */
export function formatClassStart(fitnessClass: ClassTimes, pattern = `${DAY_AND_TIME} z`): string | undefined {
  const { startDateTime } = fitnessClass;
  if (!startDateTime) return undefined;
  try {
    return parseInTimezone(startDateTime, getClassTimeZone(fitnessClass)).format(pattern);
  } catch {
    // The service named a zone that this device doesn't know.
    return formatDate(new Date(startDateTime), pattern);
  }
}
