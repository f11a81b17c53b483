import { useAuth } from '@core/features/auth/selectors';
import { selectFeatureFlags } from '@core/features/flags/state';
import type { Point } from '@core/features/location/distance';
import { homeCoordinatesSelector } from '@core/features/location/state';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useSearchPlace } from '@core/features/location/use-search-place';
import { useGetNearbyMerchantsQuery } from '@core/features/merchants/requests';
import { MerchantCategory } from '@core/features/merchants/types';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { ErrorEventName, parkingLog } from './events';
import { useListLinkedAccountsQuery } from './requests';
import { getActiveCoordinates } from './rules';

/** About five miles. */
const PARKING_RADIUS_KM = 8.05;
const PARKING_LIMIT = 4;

/** The member's parking account: null without one, undefined until it is known. Guests have none. */
export function useParkingAccount() {
  const { isAuthenticated } = useAuth();
  const query = useListLinkedAccountsQuery(undefined, { skip: !isAuthenticated });
  const { isError, refetch } = query;
  useEffect(() => {
    if (isError) parkingLog('ParkingProfile').error(ErrorEventName.ListLinkedAccountsApiError);
  }, [isError]);
  // Cars are removed on the operator's website.
  useAppState(() => isAuthenticated && void refetch());
  return { ...query, isAuthenticated, account: isAuthenticated ? query.currentData : null };
}

interface Coordinates {
  currentLocationCoordinates?: Point | null;
  fallbackAddressCoordinates?: Partial<Point> | null;
}

/** The closest parking, in the service's order. */
export function useNearbyParkingLocations({ currentLocationCoordinates, fallbackAddressCoordinates }: Coordinates) {
  const activeCoordinates = getActiveCoordinates(currentLocationCoordinates, fallbackAddressCoordinates);
  const isZelkEmployee = useSelector(selectFeatureFlags).appIsZelkEmployee;
  const query = useGetNearbyMerchantsQuery(
    activeCoordinates
      ? {
          latitude: activeCoordinates.latitude,
          longitude: activeCoordinates.longitude,
          radiusKm: PARKING_RADIUS_KM,
          category: MerchantCategory.Transportation,
          limit: PARKING_LIMIT,
          ...(isZelkEmployee === undefined ? {} : { isZelkEmployee }),
        }
      : skipToken,
  );
  return { ...query, activeCoordinates };
}

/** Parking around the member, or around their home when the device's position is unknown. */
export function useParkingNearMember() {
  const { effectiveLocationCoordinates, isLocating } = useEffectiveLocation();
  const home = useSelector(homeCoordinatesSelector);
  // What is near the member would take the place of what is near their home, under the finger.
  const isWaiting = useBriefWait(isLocating);
  const nearby = useNearbyParkingLocations({
    currentLocationCoordinates: useSearchPlace(effectiveLocationCoordinates),
    fallbackAddressCoordinates: isWaiting ? undefined : home,
  });
  return { ...nearby, isLocating: isLocating && !nearby.activeCoordinates };
}
