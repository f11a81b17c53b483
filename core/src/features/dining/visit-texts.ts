import type { DiningVisitRecord } from '@core/features/dining/types';
import { pluralizeUnit } from '@core/services/text/words';
import { parsePlaceTime } from '@core/services/time/date-time';
import { formatStart } from '@core/services/time/day-name';

/** "Tomorrow, 7:30 PM · 2 guests", on the restaurant's clock, or as much of it as is known. */
export function describeVisit({ startsAt, partySize }: Pick<DiningVisitRecord, 'startsAt' | 'partySize'>, now: number) {
  const guests = partySize && pluralizeUnit({ count: partySize, singularUnitName: 'guest', showCount: true });
  return [formatStart(startsAt ? parsePlaceTime(startsAt) : undefined, now), guests].filter(Boolean).join(' · ');
}
