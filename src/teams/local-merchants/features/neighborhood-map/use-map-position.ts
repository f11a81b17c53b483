import { useAuth } from '@core/features/auth/selectors';
import { distanceBetween, type Point } from '@core/features/location/distance';
import { useGetDefaultHomeLocationQuery } from '@core/features/location/home-location';
import {
  homeCoordinatesSelector,
  locationModeSelector,
  setLocationMode,
  standInWithHome,
} from '@core/features/location/state';
import { LocationCategories } from '@core/features/location/types';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useStoreLocation } from '@core/features/location/use-location';
import { DEFAULT_COORDINATES } from '@core/features/map/constants';
import { isInRegion } from '@core/features/map/map-store';
import { requestLocationPermission } from '@core/features/permissions/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { showToast } from '@kit/toasts/show-toast';
import { isPositionAllowed } from '@platform/location/types';
import type { MapRegion } from '@platform/map/types';
import { useState } from 'react';
import { useSelector } from 'react-redux';

/** A position that is refreshed moves a little; only a real change of place takes the map along. */
const NEW_PLACE_KM = 0.5;

const RECENT_MS = 10_000;
const SHORT_WAIT_MS = 5000;

export interface MapPosition {
  /** What the map opens on and measures distances from: the device, else the home. Undefined while that is unknown. */
  position?: Point;
  home?: Point;
  isDevicePosition: boolean;
  /** Asks for the device's position, and says what the map shows instead when there is none. */
  locate(): Promise<void>;
}

/** Whether the map goes along. On the way it stays wherever the member has moved it to; after a change of home it doesn't. */
export function followsMember(region: MapRegion, from: Point, { position, isDevicePosition }: MapPosition): boolean {
  if (!position || distanceBetween(from, position) <= NEW_PLACE_KM) return false;
  return !isDevicePosition || isInRegion(from, region);
}

export function useMapPosition(): MapPosition {
  const dispatch = useAppDispatch();
  const { isAuthenticated } = useAuth();
  const isHomeLoading = useGetDefaultHomeLocationQuery(undefined, { skip: !isAuthenticated }).isLoading;
  const { effectiveLocationCoordinates, isLocating } = useEffectiveLocation();
  // What is near them would replace what the home's map lists, under the finger. A map that has opened stays there.
  const [wasLocating] = useState(isLocating);
  const isDeviceAwaited = useBriefWait(wasLocating && isLocating);
  const { getUserLocation } = useStoreLocation({ category: LocationCategories.default });
  const isNearbyMode = useSelector(locationModeSelector) === 'nearby';
  const { latitude, longitude } = useSelector(homeCoordinatesSelector);
  const home = latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
  const isDevicePosition = isNearbyMode && effectiveLocationCoordinates !== null;
  const isWaiting = isDeviceAwaited || (!isDevicePosition && !home && (isHomeLoading || isLocating));

  async function locate() {
    const { payload: access } = await dispatch(requestLocationPermission(LocationCategories.default));
    const isAllowed = isPositionAllowed(access);
    // The member asks where they are now, not where they were a few minutes ago. That is shown if it takes too long.
    const options = { maximumAge: RECENT_MS, timeout: isDevicePosition ? SHORT_WAIT_MS : undefined };
    const found = isAllowed && (await getUserLocation(options).catch(() => undefined));
    // That is where they want to be shown, as soon as the device knows it.
    dispatch(setLocationMode('nearby'));
    if (found) return;
    dispatch(standInWithHome());
    const problem = isAllowed ? 'We couldn’t find your location' : 'Location is off';
    const next = isAllowed ? 'Try again in a moment.' : 'Turn it on in your settings to see what’s around you.';
    showToast({ title: `${problem}${home ? ', so we’re showing places near your home' : ''}. ${next}` });
  }

  const position = isWaiting ? undefined : (effectiveLocationCoordinates ?? home ?? DEFAULT_COORDINATES);
  return { position, home, isDevicePosition, locate };
}
