/*
 * Loads a club's treatments, the days on which one can be booked and the free times of a day. The
 * catalog is a cached query, while days and times are sent as mutations through `useLatestAnswer`.
 * That hook gets a falsy value when an input is missing, and otherwise the request body with a
 * count. Raising the count is how the same body is asked for again.
 */
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useState } from 'react';
import { useGetSpaAvailableDatesMutation, useGetSpaCatalogQuery, useGetSpaTimeSlotsMutation } from './requests';
import { mapCatalogToServiceGroups } from './rules';
import type { SpaPractitioner } from './types';

/**
 * One shared array, so that an empty result keeps its identity between renders.
 */
const NO_PRACTITIONERS: SpaPractitioner[] = [];
const AT_ONCE = { pause: 0 };

export function useSpaCatalog(locationId?: string) {
  const { currentData, isLoading, isFetching, isError, error, refetch } = useGetSpaCatalogQuery(
    { locationId: locationId ?? '' },
    { skip: !locationId },
  );
  // `currentData` is undefined while a newly chosen club loads, so the previous club's groups do
  // not appear under it.
  return {
    serviceGroups: mapCatalogToServiceGroups(currentData),
    catalogData: currentData,
    isLoading,
    isFetching,
    isError,
    error,
    refetch,
  };
}

type MaybeId = number | null;

interface DatesInput {
  locationId?: string;
  serviceId?: MaybeId;
  preference?: string;
  year: string;
  /** "3" and "03" are both March. */
  month: string;
}

/** The days of one month on which a treatment can be booked. They are cleared whenever an input changes. */
export function useSpaAvailableDates({ locationId, serviceId, preference = 'ANY', year, month }: DatesInput) {
  const [getDates] = useGetSpaAvailableDatesMutation();
  // `inputs` is the caller's own month at the time of asking. With the caller at 2027-12,
  // `fetchDates('2028', '1')` stores '2027-12' and January 2028 is shown. Once the caller moves to
  // 2027-7 the two no longer match, and July is shown.
  const [asked, setAsked] = useState({ year, month, inputs: `${year}-${month}`, count: 0 });
  // A month asked for by `fetchDates` counts until the caller's own month changes.
  const shown = asked.inputs === `${year}-${month}` ? asked : { year, month, count: asked.count };

  // `typeof` instead of a truth test lets a treatment with id 0 through. The padding turns '3'
  // into '03', so both spellings send the same body.
  const { answer, error, isAsking } = useLatestAnswer(
    locationId &&
      typeof serviceId === 'number' && {
        count: shown.count,
        body: {
          locationId,
          year: shown.year,
          month: shown.month.padStart(2, '0'),
          preference,
          serviceIds: [serviceId],
        },
      },
    ({ body }) => getDates(body).unwrap(),
    AT_ONCE,
  );
  return {
    availableDates: answer?.availableDates,
    isLoading: isAsking,
    isError: error !== undefined,
    error,
    fetchDates: (newYear: string, newMonth: string) =>
      setAsked({ year: newYear, month: newMonth, inputs: `${year}-${month}`, count: asked.count + 1 }),
  };
}

interface SlotsInput {
  locationId?: string;
  serviceId?: MaybeId;
  date?: string;
}

/** The practitioners who have time on one day, each with their free times. */
export function useSpaTimeSlots({ locationId, serviceId, date }: SlotsInput) {
  const [getSlots] = useGetSpaTimeSlotsMutation();
  const [count, setCount] = useState(0);
  const { answer, error, isAsking } = useLatestAnswer(
    locationId && date && typeof serviceId === 'number' && { count, body: { locationId, serviceId, date } },
    ({ body }) => getSlots(body).unwrap(),
    AT_ONCE,
  );
  return {
    practitioners: answer?.practitioners ?? NO_PRACTITIONERS,
    isLoading: isAsking,
    isError: error !== undefined,
    error,
    fetchTimeSlots: () => setCount((previous) => previous + 1),
  };
}
