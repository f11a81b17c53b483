/*
 * Hooks that turn the cycling partner's records in the store into the shapes that class lists and
 * pickers use. The nearby and location hooks only read, so fetchNearbyClasses has to be dispatched
 * elsewhere before they have studios to show. useSoulCycleClasses also loads: it dispatches
 * fetchClasses and reads back the list which that answer is stored in. Loading and error are
 * single fields shared by both searches, so a search begun by another screen shows up in them too.
 */
import { useAuthEnforcer } from '@core/features/auth/selectors';
import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { formatKMsToMiles } from '@core/services/utilities/distance';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { DEFAULT_FALLBACK_LOCATION } from './constants';
import { type SelectedStudio, useLocation } from './partner-classes';
import { bulletPointSepatated } from './partner-store';
import { convertScClassToGeneric, formatNearestLocationsForSC } from './soulcycle-records';
import {
  fetchClasses,
  selectClasses,
  selectClassesError,
  selectClassesLoading,
  selectNearbyClasses,
  selectStudios,
  selectVelloraClasses,
} from './soulcycle-store';

/** The cycling partner's studios, nearest first, each with its classes. */
export function useNearbySoulCycleClasses({ numStudios }: { numStudios?: number } = {}) {
  const position = useLocation({ defaultLocation: DEFAULT_FALLBACK_LOCATION });
  const nearby = useShallowEqualSelector(selectNearbyClasses);
  const studios = formatNearestLocationsForSC(useShallowEqualSelector(selectStudios), position);
  // zelkLocationId is the studio's id as text, so the numeric id on the class is made text before
  // comparing. A studio without classes stays, with an empty list.
  const locations = studios.map((near) => ({
    ...near,
    classes: nearby
      .filter(({ studio }) => String(studio.id) === near.location.zelkLocationId)
      .map(convertScClassToGeneric),
  }));
  // Cut after sorting, so the nearest studios are the ones kept. A numStudios of 0 counts as not
  // given and returns them all.
  return {
    locations: numStudios ? locations.slice(0, numStudios) : locations,
    loading: useSelector(selectClassesLoading),
    error: useSelector(selectClassesError),
  };
}

interface ClassesArgs {
  location: SelectedStudio;
  /** "YYYY-MM-DD" */
  date: string;
  /** The same day, without one. */
  endDate?: string;
  limit?: number;
  isForVellora?: boolean;
  /** Leaves it to the caller to call `refetch`. */
  preventUpdate?: boolean;
}

export function useSoulCycleClasses({
  location,
  date,
  endDate,
  limit,
  isForVellora = false,
  preventUpdate,
}: ClassesArgs) {
  const dispatch = useAppDispatch();
  const { isAuthenticated } = useAuthEnforcer();
  const { selectedRegionId, selectedStudioId } = location;
  // Has to pick by the same flag as the fulfilled case of fetchClasses, which stores member-day
  // classes in a list of their own.
  const classes = useShallowEqualSelector(isForVellora ? selectVelloraClasses : selectClasses);

  function refetch() {
    if (!isAuthenticated || !date || !selectedRegionId) return;
    // Left undefined when no studio is chosen, which asks for the whole region.
    const studioId = selectedStudioId ? Number(selectedStudioId) : undefined;
    const place = { regionId: Number(selectedRegionId), studioId };
    void dispatch(fetchClasses({ startDate: date, endDate: endDate || date, ...place, isForVellora, limit }));
  }

  // An effect event sees the latest arguments without being a dependency, so the list below alone
  // decides when to load again. Calling refetch from the effect directly would tie it to a
  // function that is new on every render.
  const load = useEffectEvent(refetch);
  useEffect(() => {
    if (!preventUpdate) load();
  }, [isAuthenticated, date, endDate, selectedRegionId, selectedStudioId, isForVellora, limit, preventUpdate]);

  return { classes: classes.map(convertScClassToGeneric), loading: useSelector(selectClassesLoading), refetch };
}

interface PartnerRegion {
  id: number;
  title: string;
}

/** The choices of the cycling partner's region and studio pickers. */
export function useSoulCycleLocations({ regions = [] }: { regions?: readonly PartnerRegion[] } = {}) {
  const position = useLocation({ defaultLocation: DEFAULT_FALLBACK_LOCATION });
  const studios = formatNearestLocationsForSC(useShallowEqualSelector(selectStudios), position);
  return {
    regionOptions: regions.map(({ id, title }) => ({ id: String(id), name: title })),
    locationOptions: studios.map(({ location, distanceInKm }) => ({
      id: location.zelkLocationId,
      // Negative: the studio's place isn't known.
      name: bulletPointSepatated(location.name, distanceInKm > 0 ? formatKMsToMiles(distanceInKm) : ''),
      labelName: location.name ?? '',
    })),
  };
}
