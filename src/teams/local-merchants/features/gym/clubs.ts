import { useNearestLocationsForBrand } from '@core/features/fitness/class-lists';
import { useGetFitnessLocationQuery } from '@core/features/fitness/requests';
import type { FitnessLocation } from '@core/features/fitness/types';
import {
  CORE_AMENITIES_CONFIG,
  DEFAULT_NYC_COORDINATES,
  EQUINOX_FALLBACK_IMAGE_URL,
  LOCATIONS_LIMIT,
} from '@core/features/gym/constants';
import { calculateDistance, type Point } from '@core/features/location/distance';
import {
  homeCoordinatesSelector,
  locationCoordinatesSelector,
  locationModeSelector,
} from '@core/features/location/state';
import { useSearchPlace } from '@core/features/location/use-search-place';
import { getMerchantCatalogId } from '@core/features/merchants/rules';
import type { MerchantEntity } from '@core/features/merchants/types';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import type { SelectedLocation } from './flow/sign-up-data';

const LOAD_MORE_DELAY_MS = 300;

export interface NearbyClub {
  location: FitnessLocation;
  distanceInKm: number;
}

const NO_CLUBS: NearbyClub[] = [];

interface ListedClubs {
  searchKey: string;
  clubs: NearbyClub[];
  /** With those that couldn't be read. */
  sentCount: number;
}

interface ListOptions {
  pageSize?: number;
}

/** The partner's clubs around a point, nearest first. Each answer holds every club so far, so a page is a larger limit. */
export function useFitnessLocations(coordinates?: Point, { pageSize = LOCATIONS_LIMIT }: ListOptions = {}) {
  const { latitude, longitude } = coordinates ?? DEFAULT_NYC_COORDINATES;
  const searchKey = coordinates ? `${latitude},${longitude}` : 'default';
  const [limit, setLimit] = useState(pageSize);
  const [listed, setListed] = useState<ListedClubs>({ searchKey, clubs: NO_CLUBS, sentCount: 0 });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), [searchKey]);

  const query = useNearestLocationsForBrand({ brand: 'equinox', latitude, longitude, locationsLimit: limit });
  const clubs = query.nearestLocations as NearbyClub[];
  // While a further page loads or after it has failed, the pages before it stay. Another search point starts from nothing.
  if (listed.searchKey !== searchKey) {
    setListed({ searchKey, clubs: NO_CLUBS, sentCount: 0 });
    setLimit(pageSize);
  } else if (query.isCurrent && listed.clubs !== clubs) setListed({ searchKey, clubs, sentCount: query.sentCount });
  const isShown = query.isCurrent || limit > pageSize;
  const nearestLocations = isShown ? listed.clubs : NO_CLUBS;
  const isLoadingLocations = query.isFetching && !isShown;
  const isPaginating = query.isFetching && limit > pageSize;
  const hasMoreLocations = isShown && listed.sentCount >= limit;

  function loadMore() {
    if (isPaginating || !hasMoreLocations || isLoadingLocations) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setLimit((current) => current + pageSize), LOAD_MORE_DELAY_MS);
  }

  const { isError, error, refetch } = query;
  return { nearestLocations, hasMoreLocations, isLoadingLocations, isPaginating, isError, error, loadMore, refetch };
}

export type TopAmenity = (typeof CORE_AMENITIES_CONFIG)[number];

/** The core amenities that the club has, in their fixed order. */
export const getTopAmenities = (amenities?: readonly string[] | null): TopAmenity[] =>
  CORE_AMENITIES_CONFIG.filter(({ label }) => amenities?.some((name) => name.toLowerCase() === label.toLowerCase()));

export const useFacilitiesWithAmenities = (nearestLocations: readonly NearbyClub[]) => ({
  facilitiesWithAmenities: nearestLocations.map(({ location, distanceInKm }) => ({
    facility: location,
    amenities: getTopAmenities(location.amenities),
    distanceInKm,
    address: location.address ?? '',
    city: location.city ?? '',
  })),
});

export type ClubWithAmenities = ReturnType<typeof useFacilitiesWithAmenities>['facilitiesWithAmenities'][number];

export function useNearestLocations(coordinates?: Point, options?: ListOptions) {
  const { nearestLocations, ...paging } = useFitnessLocations(coordinates, options);
  return { ...useFacilitiesWithAmenities(nearestLocations), ...paging };
}

const isPoint = (point?: { latitude?: number | null; longitude?: number | null } | null): point is Point =>
  typeof point?.latitude === 'number' && typeof point.longitude === 'number';

interface HomeClubOptions {
  zelkLocationId?: string;
  currentCoordinates?: { latitude?: number | null; longitude?: number | null };
}

/** The distance is 0 while either position is unknown. */
export function useEquinoxHomeClubFacility({ zelkLocationId, currentCoordinates: current }: HomeClubOptions) {
  const { currentData: location, isLoading } = useGetFitnessLocationQuery(
    zelkLocationId ? { zelkLocationId } : skipToken,
  );
  const club = location?.coordinates;
  const distanceInKm =
    isPoint(club) && isPoint(current)
      ? calculateDistance(current.latitude, current.longitude, club.latitude, club.longitude)
      : 0;
  const homeClubNearbyLocation: NearbyClub | undefined = location && { location, distanceInKm };
  return { homeClubNearbyLocation, isLoadingHomeClub: Boolean(zelkLocationId) && isLoading };
}

/** A few, because several clubs may share a building. */
const CLUBS_AT_MERCHANT = 5;

/** The partner's clubs have ids of their own, so a merchant's is looked up among those around it. */
export const findMerchantClub = (clubs: readonly { location: FitnessLocation }[], merchant?: MerchantEntity) =>
  merchant && clubs.find(({ location }) => location.merchantCatalogId === getMerchantCatalogId(merchant))?.location;

/** The club that a merchant page shows. */
export function useMerchantClub(merchant?: MerchantEntity): FitnessLocation | undefined {
  const { latitude, longitude } = merchant?.entityData ?? {};
  const { nearestLocations } = useNearestLocationsForBrand(
    { brand: 'equinox', latitude, longitude, locationsLimit: CLUBS_AT_MERCHANT },
    { skip: !isPoint({ latitude, longitude }) },
  );
  return findMerchantClub(nearestLocations, merchant);
}

/** Undefined for a club without the ids that a flow sends. */
export function toSelectedLocation(club?: FitnessLocation): SelectedLocation | undefined {
  if (!club?.brandLocationId || !club.zelkLocationId) return undefined;
  const { brandLocationId: id, zelkLocationId, name = '', region = '', imageUrl, timezone } = club;
  return { id, name, region, imageUrl: imageUrl || EQUINOX_FALLBACK_IMAGE_URL, zelkLocationId, timezone };
}

/** The club that a flow starts with when it is opened for one. */
export function useEquinoxInitialLocation(zelkLocationId?: string) {
  const { currentData: club, isLoading } = useGetFitnessLocationQuery(zelkLocationId ? { zelkLocationId } : skipToken);
  return {
    initialLocation: toSelectedLocation(club),
    hasSpa: Boolean(club?.customFields?.spaLocationId),
    isLoading: Boolean(zelkLocationId) && isLoading,
  };
}

type LocationMode = ReturnType<typeof locationModeSelector>;

/** Where a club search starts. Home coordinates of 0 are how an unset home is stored. */
export function useEffectiveCoordinates(modeOverride?: LocationMode) {
  const globalMode = useSelector(locationModeSelector);
  const home = useSelector(homeCoordinatesSelector);
  const device = useSelector(locationCoordinatesSelector);
  const canUseHome = isPoint(home) && home.latitude !== 0 && home.longitude !== 0;

  let effectiveCoords: Point = DEFAULT_NYC_COORDINATES;
  if ((modeOverride ?? globalMode) === 'home' && canUseHome) {
    effectiveCoords = { latitude: home.latitude, longitude: home.longitude };
  } else if (isPoint(device)) {
    effectiveCoords = { latitude: device.latitude, longitude: device.longitude };
  }
  /** False: the clubs are those around New York, wherever the member is. */
  const hasPosition = effectiveCoords !== DEFAULT_NYC_COORDINATES;
  return { effectiveCoords: useSearchPlace(effectiveCoords), hasPosition, globalMode, canUseHome };
}
