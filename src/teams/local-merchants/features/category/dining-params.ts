import type { DiningVisit, MerchantVisit, NeighborhoodParams } from '@app/shared/tabs/params';
import { getClassDay } from '@core/features/categories/filter-rules';
import { clearFilters, type PlxPlacementFilteredState } from '@core/features/categories/filter-state';
import type { CategoryFilters, DiningFilters } from '@core/features/categories/types';
import { applyDefaultDiningTime } from '@core/features/restaurants/reservation-times';
import { formatDate } from '@core/services/time/date-pattern';
import { HOUR_MS } from '@core/services/time/durations';
import { useEffect, useEffectEvent } from 'react';

export const CLEAR_DINING_BOOKING_ROUTE_PARAMS: DiningVisit = {
  diningPartySize: undefined,
  diningReservationDate: undefined,
  diningReservationTime: undefined,
};

export function diningCategoryFiltersToBookingRouteParams(filters?: CategoryFilters | null): DiningVisit {
  const { availability, reservationTime } = filters?.diningFilters ?? {};
  const partySize = availability?.partySize ?? 0;
  const start = new Date(reservationTime?.startDateTime ?? Number.NaN);
  return {
    ...(partySize > 0 && { diningPartySize: partySize }),
    ...(!Number.isNaN(start.getTime()) && {
      diningReservationDate: formatDate(start, 'YYYY-MM-DD'),
      diningReservationTime: formatDate(start, 'HH:mm'),
    }),
  };
}

/** What a listing is narrowed to, for the page of a merchant that is picked from it. */
export const toMerchantVisit = ({
  effectiveCategoryFilters: filters,
  fitnessSelectedDate: day,
}: Pick<PlxPlacementFilteredState, 'effectiveCategoryFilters' | 'fitnessSelectedDate'>): MerchantVisit => ({
  ...diningCategoryFiltersToBookingRouteParams(filters),
  classDay: getClassDay(filters, day) ?? undefined,
});

const DEFAULT_RESERVATION_TIME = '19:00';
const RESERVATION_WINDOW_MS = 2 * HOUR_MS;

/** A link's time is on the device's clock. A date alone means dinner. */
export function parseDiningDeeplinkFilters(params: DiningVisit): CategoryFilters | null {
  const { diningPartySize, diningReservationDate: date, diningReservationTime: time } = params;
  const partySize = Number(diningPartySize);
  const start = date
    ? new Date(`${date}T${(time ?? DEFAULT_RESERVATION_TIME).padStart(5, '0')}:00`).getTime()
    : Number.NaN;
  // `Date` reads February 31 as a day in March.
  const isRealDay = !Number.isNaN(start) && formatDate(new Date(start), 'YYYY-MM-DD') === date;
  const diningFilters: DiningFilters = {
    ...(Number.isInteger(partySize) && partySize > 0 && { availability: { partySize } }),
    ...(isRealDay && {
      reservationTime: {
        startDateTime: new Date(start).toISOString(),
        endDateTime: new Date(start + RESERVATION_WINDOW_MS).toISOString(),
      },
    }),
  };
  if (Object.keys(diningFilters).length === 0) return null;
  // Restaurants seat on the quarter hour.
  return applyDefaultDiningTime<CategoryFilters>({ diningFilters }, Boolean(diningFilters.reservationTime));
}

export const buildDiningRouteParamsSignature = (params: DiningVisit) =>
  [params.diningPartySize, params.diningReservationDate, params.diningReservationTime].join('|');

interface SyncOptions {
  routeParams?: NeighborhoodParams;
  plxPlacementFiltered?: Pick<
    PlxPlacementFilteredState,
    'setDeeplinkFilters' | 'setDeeplinkFiltersSuppressed' | 'reset'
  >;
}

/** A new dining link wins over the filters that the member chose earlier; the same link again doesn't. */
export function useDiningDeeplinkSync({ routeParams = {}, plxPlacementFiltered: filtered }: SyncOptions) {
  const signature = buildDiningRouteParamsSignature(routeParams);
  const apply = useEffectEvent(() => {
    const filters = parseDiningDeeplinkFilters(routeParams);
    filtered?.setDeeplinkFiltersSuppressed(false);
    filtered?.setDeeplinkFilters(filters);
    // A search or a quick filter from before would still narrow the list, and bring the old filters back when it ends.
    if (filters) clearFilters(filtered, 'everything');
  });
  useEffect(() => apply(), [signature]);
}
