import { getChosenTime } from '@core/features/categories/filter-rules';
import type { CategoryFilters } from '@core/features/categories/types';
import { pluralizeUnit } from '@core/services/text/words';
import { formatDate } from '@core/services/time/date-pattern';
import { isToday } from 'date-fns/isToday';

export const formatReservationTime = (date: Date) =>
  `${isToday(date) ? 'Today' : formatDate(date, 'ddd, MMM D')}, ${formatDate(date, 'h:mm A')}`;

/** "4 guests · Today, 7:30 PM". Empty while neither is chosen. */
export function describeVisit(filters?: CategoryFilters | null) {
  const partySize = filters?.diningFilters?.availability?.partySize ?? 0;
  const start = getChosenTime(filters, 'DINING');
  const guests = partySize > 0 && pluralizeUnit({ count: partySize, singularUnitName: 'guest', showCount: true });
  return [guests, start && formatReservationTime(start)].filter(Boolean).join(' · ');
}
