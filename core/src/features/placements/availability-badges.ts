import type { CategoryFilters } from '@core/features/categories/types';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { parsePlaceTime } from '@core/services/time/date-time';
import { getDayName } from '@core/services/time/day-name';

const DEFAULT_BADGE_COUNT = 3;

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
  const shown =
    showDatePrefix && first ? times.filter((time) => toCalendarDate(time) === toCalendarDate(first)) : times;
  const labels = [...new Set(shown.map((time) => formatDate(time, 'h:mm A')))];
  return {
    prefix: first && availabilityDatePrefixLabel(showDatePrefix, first, now),
    badges: labels.slice(0, maxCount ?? DEFAULT_BADGE_COUNT).map((content) => ({ content, ...badgeProps })),
  };
}
