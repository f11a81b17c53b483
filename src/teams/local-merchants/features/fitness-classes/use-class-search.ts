import { useFitnessClassesV2 } from '@core/features/fitness/class-lists';
import { transformFitnessClassesResponse } from '@core/features/fitness/class-records';
import { useFitnessClassStates } from '@core/features/fitness/class-state';
import { type NearbyClassesArgs, useGetNearbyFitnessClassesQuery } from '@core/features/fitness/requests';
import { getTimeIntervalForDate, toApiDateTime } from '@core/features/fitness/search-window';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useSearchPlace } from '@core/features/location/use-search-place';
import { HOUR_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { addDays } from 'date-fns/addDays';
import { useMemo } from 'react';

/** The list starts anew, so this is no shorter than it has to be. */
const REFRESH_MS = HOUR_MS;

const NEAREST_STUDIOS = 25;
/** More than they have on a day: the service leaves out the latest ones, and the list would end before the evening. */
const ALL_CLASSES = 500;

interface ClassSearch {
  /** "YYYY-MM-DD"; today when absent. */
  day?: string;
  category?: string;
  onlyFavorites?: boolean;
  classesLimit?: number;
  /** Searches to the end of the following day. */
  includesNextDay?: boolean;
}

/** The classes of a day near the member, in order of their start. */
export function useClassSearch(search: ClassSearch) {
  const { day, category, onlyFavorites = false, classesLimit = ALL_CLASSES, includesNextDay } = search;
  // After a link or a reload, no other screen has found the member. Until then, the classes are of another place.
  const { effectiveLocationCoordinates: position, isLocating } = useEffectiveLocation();
  const place = useSearchPlace(position);
  const now = useTimestamp({ every: REFRESH_MS });
  const searchWindow = getTimeIntervalForDate(day, now);
  if (includesNextDay) searchWindow.endDateTime = toApiDateTime(addDays(new Date(searchWindow.endDateTime), 1));
  const args: NearbyClassesArgs = {
    brand: 'all',
    ...searchWindow,
    ...place,
    category,
    locationsLimit: NEAREST_STUDIOS,
    classesLimit,
  };
  const nearby = useGetNearbyFitnessClassesQuery(args, { skip: onlyFavorites });
  const { isLoading: areBookingsLoading } = useFitnessClassStates();
  const favorites = useFitnessClassesV2({ ...args, showFavoritesOnly: true }, { skip: !onlyFavorites });

  // Not `data`: rows of the previous search must not change into others under the member's finger.
  const groups = nearby.currentData?.locationsByBrand;
  const classes = useMemo(() => groups && transformFitnessClassesResponse(groups), [groups]);
  const refetchNearby = () => nearby.refetch();
  const query = onlyFavorites
    ? {
        currentData: favorites.knownClasses,
        isError: favorites.isQueryError,
        error: favorites.queryError,
        isFetching: favorites.isLoadingClasses,
        refetch: favorites.handleRetry,
      }
    : {
        currentData: isLocating ? undefined : classes,
        isError: nearby.isError,
        error: nearby.error,
        isFetching: nearby.isFetching,
        refetch: refetchNearby,
      };
  return {
    /** For changes that must show in this list at once. */
    args,
    // Until the bookings are known, a class that the member has booked would be offered to them again.
    query: areBookingsLoading ? { ...query, currentData: undefined } : query,
  };
}
