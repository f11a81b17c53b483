import type { TimeRange } from '@core/features/categories/types';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { formatDate } from '@core/services/time/date-pattern';
import { type DateTime, parseAsWritten, parsePlaceTime } from '@core/services/time/date-time';
import { addHours } from 'date-fns/addHours';
import { addMinutes } from 'date-fns/addMinutes';
import { differenceInMinutes } from 'date-fns/differenceInMinutes';
import { startOfMinute } from 'date-fns/startOfMinute';

// Listings search with UTC instants. Requests for a restaurant's free tables, and the ids of the date and time pickers,
// are clock times without a zone: the restaurant reads them on its own clock.

/** A listing's window. Without an end it is 240 minutes long. */
export interface ReservationTimeRange extends TimeRange {
  startDateTime: string;
}

export interface AvailabilityTimeWindow {
  /** "2026-12-17T19:30:00", on the restaurant's clock. */
  startTime: string;
  endTime: string;
}

export interface TimeWindowOffsets {
  /** In hours from the chosen time. */
  startOffset: number;
  endOffset: number;
}

export const DEFAULT_TIME_WINDOW: TimeWindowOffsets = { startOffset: 0, endOffset: 3 };

const LISTING_WINDOW_MINUTES = 240;
const LAST_QUARTER_HOUR = 23 * 60 + 45;
const CLOCK_TIME = 'YYYY-MM-DDTHH:mm:ss';

const currentTime = () => new Date(getCurrentTimestamp());
const minutesOf = (time: Date) => time.getHours() * 60 + time.getMinutes();
const toQuarterHour = (minutes: number) => Math.min(Math.round(minutes / 15) * 15, LAST_QUARTER_HOUR);

/** Moves the time instead of adding minutes to midnight, so that it holds on days when the clocks change too. */
function roundToQuarterHour(time: Date): Date {
  const minutes = minutesOf(time);
  return addMinutes(startOfMinute(time), toQuarterHour(minutes) - minutes);
}

const rangeFrom = (start: Date, lengthInMinutes: number): ReservationTimeRange => ({
  startDateTime: start.toISOString(),
  endDateTime: addMinutes(start, lengthInMinutes).toISOString(),
});

export const getDefaultDiningTime = (now = currentTime()): ReservationTimeRange =>
  rangeFrom(roundToQuarterHour(now), LISTING_WINDOW_MINUTES);

/** Gives a listing's filters a window that starts on a quarter hour. Filters that have one stay the same object. */
export function applyDefaultDiningTime<Filters extends { diningFilters?: { reservationTime?: TimeRange } }>(
  filters: Filters,
  enabled: boolean,
): Filters {
  if (!enabled) return filters;
  const { startDateTime, endDateTime } = filters.diningFilters?.reservationTime ?? {};
  const start = new Date(startDateTime ?? Number.NaN);
  const withRange = (reservationTime: ReservationTimeRange) => ({
    ...filters,
    diningFilters: { ...filters.diningFilters, reservationTime },
  });
  if (Number.isNaN(start.getTime())) return withRange(getDefaultDiningTime());
  if (toQuarterHour(minutesOf(start)) === minutesOf(start)) return filters;
  const length = endDateTime ? differenceInMinutes(new Date(endDateTime), start) : LISTING_WINDOW_MINUTES;
  return withRange(rangeFrom(roundToQuarterHour(start), length));
}

/** "19:30". Anything without both parts leaves the time as it is. */
function setClock(date: DateTime, timeId = ''): DateTime {
  const [hour, minute] = timeId.split(':');
  if (hour && minute) date.setHours(Number.parseInt(hour, 10), Number.parseInt(minute, 10));
  return date;
}

/**
 * The window to look for free tables in, from the ids of the date and time pickers. `now` stands in for a missing or
 * unreadable choice; give it in the restaurant's zone where that is known.
 */
export function getTimeWindow(
  dateId?: string,
  timeId?: string,
  { startOffset, endOffset } = DEFAULT_TIME_WINDOW,
  now = currentTime(),
): AvailabilityTimeWindow {
  const clockNow = () => parseAsWritten(formatDate(now, CLOCK_TIME));
  const chosen = setClock(dateId ? parseAsWritten(dateId) : clockNow(), timeId);
  const base = Number.isNaN(chosen.getTime()) ? clockNow() : chosen;
  return {
    startTime: formatDate(addHours(base, startOffset), CLOCK_TIME),
    endTime: formatDate(addHours(base, endOffset), CLOCK_TIME),
  };
}

/** "7:30 PM". A text with an offset shows that clock, so a table's time is the same on every device. */
export const formatTime = (time: string | number | Date) =>
  formatDate(typeof time === 'string' ? parsePlaceTime(time) : new Date(time), 'h:mm A');

/** The half hour nearest to now, as the time picker's id. */
export function getDefaultTimeId(now = currentTime()): string {
  const hour = now.getHours() + (now.getMinutes() >= 45 ? 1 : 0);
  const isHalf = now.getMinutes() >= 15 && now.getMinutes() < 45;
  return `${String(hour % 24).padStart(2, '0')}:${isHalf ? '30' : '00'}`;
}
