/*
 * Gives screens the member's booked classes, the position to search from, nearby studios with
 * their classes, and the choices of the region and studio pickers. The hooks keep no data
 * themselves: effects dispatch requests, and selectors read from the store what those left there,
 * so results arrive with a later render. The two hooks that load classes and studios share a
 * pattern: a `refetch` that does nothing until its inputs are complete, an effect that calls it
 * when they change, and a retry after an error.
 */
import { useAuthEnforcer } from '@core/features/auth/selectors';
import { effectiveLocationCoordinatesSelector, locationIsLoadingLocation } from '@core/features/location/state';
import { LocationCategories } from '@core/features/location/types';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { checkLocationPermission } from '@core/features/permissions/requests';
import { locationPermissionSelector } from '@core/features/permissions/state';
import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { ownValue } from '@core/services/utilities/own-value';
import { isPositionAllowed } from '@platform/location/types';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { normalizeLpId } from './brands';
import { DEFAULT_FALLBACK_LOCATION, NEARBY_CLASSES_OPTION, NUMBER_CLASSES_TO_FETCH } from './constants';
import {
  getClassesByLocation,
  getFitnessRegions,
  selectAllRegions,
  selectBrandsAndAllLocationsFormatted,
  selectClassesForSearch,
  selectFitnessBookedClassesFormatted,
  selectFitnessClassesError,
  selectHasBrandsAndLocationsError,
  selectHasLoadedStudios,
  selectHasNearestFitnessLocationsError,
  selectHasNearestFitnessRegionError,
  selectHasSearchedClasses,
  selectIsLoadingBrandsAndLocations,
  selectLocationsForBrandInRegion,
  selectNearestFitnessRegion,
  selectRegionsByBrand,
} from './partner-store';
import { getSoulcycleIdsFromZelkClassId, isSoulCycle } from './rules';
import { getTimeIntervalForDate } from './search-window';
import { formatSoulCycleBookingToGenericClass } from './soulcycle-records';
import { scReservedClassesSelector } from './soulcycle-store';
import type { FitnessBooking, FitnessLocation } from './types';

interface PartnerCoordinates {
  latitude?: number;
  longitude?: number;
}

/** The member's booked classes, the cycling partner's first. */
export function useBookedClasses(): FitnessBooking[] {
  const booked = useShallowEqualSelector(selectFitnessBookedClassesFormatted);
  const reserved = useShallowEqualSelector(scReservedClassesSelector) ?? [];
  const isRide = ({ brand }: FitnessBooking) => isSoulCycle(brand);
  // The fitness service usually lists the partner's reservations too, with more about them.
  const knownIds = booked.map(({ zelkClassId = '' }) => getSoulcycleIdsFromZelkClassId(zelkClassId)?.classId);
  // `includes` compares strictly, so the id is made text first; the number 42 would not match
  // "42".
  const ownOnly = reserved.filter(({ classId }) => !knownIds.includes(String(classId)));
  // Each group keeps the order it had in the store. With reservations of rides 1 and 2, and a
  // service list of a yoga class and ride 2, the result is ride 1, the service's record of ride 2,
  // then yoga.
  return [
    ...ownOnly.map(formatSoulCycleBookingToGenericClass),
    ...booked.filter(isRide),
    ...booked.filter((item) => !isRide(item)),
  ];
}

export function useLocationPermissionGranted(): boolean {
  const dispatch = useAppDispatch();
  const { access } = useSelector(locationPermissionSelector);
  const isGranted = isPositionAllowed(access);
  // Runs again if access is lost later, as `isGranted` is among its dependencies.
  useEffect(() => {
    if (!isGranted) void dispatch(checkLocationPermission(LocationCategories.fitness));
  }, [dispatch, isGranted]);
  return isGranted;
}

/** Where classes are searched for. */
export function useLocation({ defaultLocation }: { defaultLocation?: PartnerCoordinates } = {}) {
  const isGranted = useLocationPermissionGranted();
  const stored = useShallowEqualSelector(effectiveLocationCoordinatesSelector);
  // The stored position counts only with permission. With permission but no stored position, the
  // fixed fallback applies and not `defaultLocation`.
  const source = isGranted ? stored : defaultLocation;
  // Each coordinate falls back by itself, and `??` lets 0 stand, which is a valid latitude or
  // longitude.
  return {
    latitude: source?.latitude ?? DEFAULT_FALLBACK_LOCATION.latitude,
    longitude: source?.longitude ?? DEFAULT_FALLBACK_LOCATION.longitude,
    loading: useSelector(locationIsLoadingLocation),
  };
}

/** The studios of a brand near the member that have classes. */
export function useNearbyFitnessPartnerClasses({ brand, numStudios }: { brand?: string; numStudios?: number }) {
  const nearby = useShallowEqualSelector(selectBrandsAndAllLocationsFormatted);
  // Studios without classes go before the list is cut: of three studios with 0, 2 and 5 classes, a
  // limit of 1 leaves the second. A limit of 0 means no limit.
  const studios = ((brand && ownValue(nearby, normalizeLpId(brand))) || []).filter(({ classes }) => classes.length > 0);
  return {
    locations: numStudios ? studios.slice(0, numStudios) : studios,
    loading: useSelector(selectIsLoadingBrandsAndLocations),
    error: useSelector(selectHasBrandsAndLocationsError),
  };
}

/**
 * Carries its studio's location, because the flat list no longer shows which studio a class
 * belongs to.
 */
export type ClosestClass = FitnessBooking & { location: FitnessLocation };

/** The classes of the nearest studios. Despite its name, `numStudios` limits the classes. */
export function useClosestFitnessClasses({ brand, numStudios }: { brand?: string; numStudios?: number } = {}) {
  const nearby = useShallowEqualSelector(selectBrandsAndAllLocationsFormatted);
  // Distance and brand are written after the spread, so they replace the class's own. The sort is
  // stable, which keeps a studio's classes in order. Given studios at 0.5 and 2 km with four
  // classes each, a limit of 5 returns four from the nearer and one from the farther.
  const classes = Object.entries(nearby)
    .filter(([key]) => !brand || key === brand)
    .flatMap(([key, studios]) =>
      studios.flatMap(({ location, distanceInKm, classes: own }) =>
        own.map((item): ClosestClass => ({ ...item, distanceInKm, location, brand: key })),
      ),
    )
    .sort((a, b) => (a.distanceInKm ?? 0) - (b.distanceInKm ?? 0));
  return { classes: numStudios ? classes.slice(0, numStudios) : classes };
}

export interface SelectedStudio {
  /**
   * Not read by `useFitnessPartnerClasses`, which searches by the studio alone.
   */
  selectedRegionId?: string;
  selectedStudioId?: string;
}

interface PartnerClassesArgs {
  location: SelectedStudio;
  /** "YYYY-MM-DD" */
  date: string;
  isForVellora?: boolean;
  /**
   * Loads again when it turns true. Left at true it has no further effect, so it must go back to
   * false before the next refresh.
   */
  refresh?: boolean;
}

/** One studio's classes on one day. */
export function useFitnessPartnerClasses({ location, date, isForVellora, refresh }: PartnerClassesArgs) {
  const dispatch = useAppDispatch();
  const { isAuthenticated } = useAuthEnforcer();
  const { selectedStudioId } = location;
  const classes = useShallowEqualSelector((state) => selectClassesForSearch(state, selectedStudioId, date));
  const isKnown = useSelector((state: RootState) => selectHasSearchedClasses(state, selectedStudioId, date));
  const error = useSelector(selectFitnessClassesError);

  function refetch() {
    if (!isAuthenticated || !selectedStudioId) return;
    const search = { ...getTimeIntervalForDate(date), locationId: selectedStudioId, limit: NUMBER_CLASSES_TO_FETCH };
    void dispatch(getClassesByLocation({ ...search, velloraClasses: isForVellora }));
  }

  // `refetch` is a new function on every render. As an effect event it can be called with current
  // values without being a dependency, which would send a request after each render.
  const load = useEffectEvent(refetch);
  useEffect(load, [date, isForVellora, selectedStudioId, isAuthenticated]);
  useEffect(() => {
    if (refresh) load();
  }, [refresh]);
  useRetryFailed(error !== undefined, refetch);

  // `loading` holds while no studio is chosen. Classes already in the store keep it false during a
  // refetch, so the list stays on screen, and a day without classes ends it through `isKnown`.
  return {
    classes,
    loading: !selectedStudioId || (classes.length === 0 && !isKnown && !error),
    error,
    refetch,
  };
}

interface PartnerLocationsArgs {
  brand?: string;
  defaultCoordinates?: PartnerCoordinates;
  regionId?: string;
}

/** The choices of a brand's region and studio pickers. */
export function useFitnessPartnerLocationsV2({ brand, defaultCoordinates, regionId }: PartnerLocationsArgs) {
  const dispatch = useAppDispatch();
  const { isAuthenticated } = useAuthEnforcer();
  // Both spellings of the cycling partner lead to one store key: "soul-cycle" is read as
  // "soulcycle".
  const key = isSoulCycle(brand) ? 'soulcycle' : brand;
  const { latitude, longitude } = useLocation({ defaultLocation: defaultCoordinates });
  // After a link or a reload, no other screen has found the member. Until then, another studio would be the nearest.
  const { isLocating } = useEffectiveLocation();
  const chosenRegionId = regionId === NEARBY_CLASSES_OPTION.id ? undefined : regionId;

  function refetch() {
    // Nothing is queued here; the effect below calls again once the value that was missing
    // changes.
    if (!isAuthenticated || !key || isLocating) return;
    void dispatch(getFitnessRegions({ brand: key, velloraClasses: true, regionId: chosenRegionId }));
  }

  const load = useEffectEvent(refetch);
  // The coordinates aren't passed to the request. They are listed so that a move of the member
  // starts a new one.
  useEffect(load, [isAuthenticated, key, isLocating, latitude, longitude, chosenRegionId]);

  const hasRegionError = useSelector(selectHasNearestFitnessRegionError);
  const hasLocationsError = useSelector(selectHasNearestFitnessLocationsError);
  const error = hasRegionError || hasLocationsError;
  useRetryFailed(error, refetch);
  const allRegions = useSelector(selectAllRegions);
  const fitnessRegions = ownValue(useSelector(selectRegionsByBrand), brand) ?? [];
  const nearestRegion = useShallowEqualSelector(selectNearestFitnessRegion);
  // Emptied on an error even if the store still holds regions, so that the pickers fall back to
  // "Near you" as a whole.
  const regions = !error && key ? (ownValue(allRegions, key) ?? []) : [];
  // Undefined for an id outside the brand's list, which sends the choice below on to the nearest
  // region. With regions 1 and 2 and 1 the nearest, "2" gives 2 and "nearby" gives 1.
  const findRegion = (wantedId?: string) => regions.find(({ id }) => id === wantedId);
  // The nearest region may still be that of the brand shown before.
  const shownRegion = findRegion(regionId) ?? findRegion(nearestRegion?.regionId);
  // On an error the shown id and the only region option are both "Near you", so the picker has a
  // valid selection. `isLoaded` is asked for the chosen region, not the shown one, and so turns
  // false when the member picks a region whose studios haven't been read.
  return {
    error,
    refetch,
    /** The option that is in force. */
    shownRegionId: error ? NEARBY_CLASSES_OPTION.id : shownRegion?.id,
    /** Also when there are no studios, or they couldn't be read. */
    isLoaded: useSelector((state: RootState) => selectHasLoadedStudios(state, key ?? '', chosenRegionId)),
    regionOptions: !error && key ? regions : [NEARBY_CLASSES_OPTION],
    fitnessRegions,
    fitnessRegionsOptions: fitnessRegions.map(({ value, name }) => ({ id: value, name })),
    locationOptions: useSelector((state: RootState) =>
      selectLocationsForBrandInRegion(state, key ?? '', shownRegion?.id, true),
    ),
    nearestRegion,
  };
}
