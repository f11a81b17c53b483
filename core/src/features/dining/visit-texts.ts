import type { DiningVisitRecord } from '@core/features/dining/types';
import { pluralizeUnit } from '@core/services/text/words';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { DAY_AND_TIME, formatDate } from '@core/services/time/date-pattern';
import { DateTime, parsePlaceTime } from '@core/services/time/date-time';

/** "Today, 7:30 AM", "Tomorrow, 7:30 AM" or "Sat, Jan 3, 7:30 AM". */
export function formatStart(start: Date | undefined, now: number): string {
  if (!start) return '';
  const onSameClock = (instant: number) =>
    start instanceof DateTime ? new DateTime(instant, start.offset, start.zone) : new Date(instant);
  const tomorrow = onSameClock(now);
  tomorrow.setDate(tomorrow.getDate() + 1);
  const day = toCalendarDate(start);
  if (day === toCalendarDate(onSameClock(now))) return formatDate(start, '[Today], h:mm A');
  return formatDate(start, day === toCalendarDate(tomorrow) ? '[Tomorrow], h:mm A' : DAY_AND_TIME);
}

/** "Tomorrow, 7:30 PM · 2 guests", on the restaurant's clock, or as much of it as is known. */
export function describeVisit({ startsAt, partySize }: Pick<DiningVisitRecord, 'startsAt' | 'partySize'>, now: number) {
  const guests = partySize && pluralizeUnit({ count: partySize, singularUnitName: 'guest', showCount: true });
  return [formatStart(startsAt ? parsePlaceTime(startsAt) : undefined, now), guests].filter(Boolean).join(' · ');
}
