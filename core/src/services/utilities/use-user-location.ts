import { isLocationFresh, type LocationRecord, locationManager } from '@core/features/location/location-manager';
import { LocationCategories, type LocationCategory } from '@core/features/location/types';
import { checkLocationPermission } from '@core/features/permissions/requests';
import { locationPermissionSelector } from '@core/features/permissions/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { onAppStateChange } from '@platform/app-state';
import { isPositionAllowed } from '@platform/location/types';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { type GeocodedAddress, useGetReverseGeocodeQuery } from './reverse-geocode';

export interface UserLocation {
  hasLocationPermission: boolean;
  isLoading: boolean;
  location: { lat: number; lng: number } | undefined;
  reverseGeocode: { address?: GeocodedAddress } | undefined;
}

/** In meters. A phone that shares only its rough position can be kilometers off. */
const LARGEST_ERROR = 250;
/** Whoever drives is somewhere else soon. */
const MAXIMUM_AGE = 30_000;

/** The device's last position may stand in for one that it can't find, and is then up to an hour old. */
const isExact = (position: LocationRecord) => isLocationFresh(position) && (position.accuracy ?? 0) <= LARGEST_ERROR;

/** Where the member is, exactly enough for a car to be sent there, with the address. Uses a permission that was given and asks for none. */
export function useUserLocation(
  category: LocationCategory = LocationCategories.default,
  { skip = false }: { skip?: boolean } = {},
): UserLocation {
  const dispatch = useAppDispatch();
  const permission = useSelector(locationPermissionSelector);
  const hasLocationPermission = isPositionAllowed(permission.access);
  const canRead = hasLocationPermission && !skip;
  const [location, setLocation] = useState<UserLocation['location']>();
  const [hasLooked, setHasLooked] = useState(false);

  useEffect(() => {
    if (!skip) void dispatch(checkLocationPermission(category));
  }, [dispatch, category, skip]);

  useEffect(() => {
    if (!canRead) return;
    let isWanted = true;
    setHasLooked(false);
    const look = () =>
      locationManager
        .requestLocation(category, { maximumAge: MAXIMUM_AGE })
        .catch(() => undefined)
        .then((position) => {
          if (!isWanted) return;
          setLocation(position && isExact(position) ? { lat: position.latitude, lng: position.longitude } : undefined);
          setHasLooked(true);
        });
    void look();
    // Whoever was away for a while may be elsewhere, and no car must wait where they were.
    const stopAppState = onAppStateChange((state) => {
      if (state === 'active') void look();
    });
    return () => {
      isWanted = false;
      stopAppState();
    };
  }, [category, canRead]);

  const { currentData, isFetching } = useGetReverseGeocodeQuery(
    { coordinates: { latitude: location?.lat ?? 0, longitude: location?.lng ?? 0 }, type: 'place' },
    { skip: !canRead || !location },
  );

  // From the first drawing on: a screen must not say that the position is missing before anybody has looked.
  const isUnknown = permission.access === undefined || (canRead && !hasLooked);
  return {
    hasLocationPermission,
    isLoading: !skip && (isUnknown || permission.loading || isFetching),
    location: canRead ? location : undefined,
    reverseGeocode: canRead ? currentData : undefined,
  };
}
