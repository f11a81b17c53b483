import { useAuth } from '@core/features/auth/selectors';
import { useGetReverseGeocodeQuery } from '@core/services/utilities/reverse-geocode';
import { useLatestData } from '@core/services-query/use-latest-data';
import { skipToken } from '@reduxjs/toolkit/query';
import { useSelector } from 'react-redux';
import { isWithinRadius, type Point } from './distance';
import { useGetDefaultHomeLocationQuery } from './home-location';
import { effectiveLocationCoordinatesSelector, isUsingHomeCoordinatesSelector } from './state';
import { useSearchPlace } from './use-search-place';

/** An area that close still counts as the member's own. */
const OWN_AREA_KM = 0.4;

/** Whether a search is about another place than the one that the app works from. */
export function useIsElsewhere(searched?: Point | null): boolean {
  const { latitude, longitude } = useSelector(effectiveLocationCoordinatesSelector);
  if (!searched || latitude == null || longitude == null) return false;
  return !isWithinRadius(searched, { latitude, longitude }, OWN_AREA_KM);
}

/**
 * The name of the neighborhood that the app works from: the home's, or the one around the device. Like the offers there, it
 * stays until the next one is known or fails to load.
 */
export function useUserNeighborhood() {
  const { isAuthenticated } = useAuth();
  const { latitude, longitude } = useSelector(effectiveLocationCoordinatesSelector);
  const isAtHome = useSelector(isUsingHomeCoordinatesSelector);
  const coordinates = useSearchPlace(latitude == null || longitude == null ? undefined : { latitude, longitude });
  const around = useGetReverseGeocodeQuery(coordinates ? { coordinates, type: 'place' } : skipToken);
  const home = useGetDefaultHomeLocationQuery(undefined, { skip: !isAuthenticated }).data;
  const { isLoading, isFetching, isError, refetch } = around;
  const place = useLatestData(around);
  const neighborhood = (isAtHome && home?.neighborhood) || place?.address?.neighborhood?.name;
  return { neighborhood, isLoading: isLoading && !neighborhood, isFetching, isError, refetch };
}
