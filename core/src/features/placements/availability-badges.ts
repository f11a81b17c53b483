import type { CategoryFilters } from '@core/features/categories/types';
import { formatDate } from '@core/services/time/date-pattern';
import { DateTime, parsePlaceTime } from '@core/services/time/date-time';
import { getDayName } from '@core/services/time/day-name';

const DEFAULT_BADGE_COUNT = 3;

/** By the calendar of the first date's place; by the device's, if no place is known. */
export function isOnSameDay(date: Date, other: Date) {
  const there = date instanceof DateTime ? new DateTime(other.getTime(), date.offset) : other;
  return formatDate(date, 'YYYY-MM-DD') === formatDate(there, 'YYYY-MM-DD');
}

/** "Today:" or "Mar 5:". */
export function availabilityDatePrefixLabel(isShown: boolean, day: Date, now = new Date()): string | undefined {
  if (!isShown) return undefined;
  return getDayName(day, now.getTime()) === 'Today' ? 'Today:' : `${formatDate(day, 'MMM D')}:`;
}

/** The day that a listing's filters ask about; today without one. */
export function availabilityPrefixReferenceDay(filters?: CategoryFilters | null): Date {
  const start =
    filters?.diningFilters?.reservationTime?.startDateTime ||
    filters?.fitnessFilters?.classTime?.startDateTime ||
    filters?.experienceFilters?.timeAvailability?.startDateTime;
  return start ? new Date(start) : new Date();
}

/** The earliest times, each label once. With a date prefix, only those of the first day. */
export function buildAvailabilityBadges<Props extends object>(
  slots: readonly (string | { time: string })[],
  showDatePrefix: boolean,
  badgeProps: Props,
  maxCount?: number | null,
  now?: Date,
) {
  const times = slots
    .map((slot) => parsePlaceTime(typeof slot === 'string' ? slot : slot.time))
    .filter((time) => !Number.isNaN(time.getTime()))
    .sort((a, b) => a.getTime() - b.getTime());
  const [first] = times;
  const shown = showDatePrefix && first ? times.filter((time) => isOnSameDay(time, first)) : times;
  const labels = [...new Set(shown.map((time) => formatDate(time, 'h:mm A')))];
  return {
    prefix: first && availabilityDatePrefixLabel(showDatePrefix, first, now),
    badges: labels.slice(0, maxCount ?? DEFAULT_BADGE_COUNT).map((content) => ({ content, ...badgeProps })),
  };
}
