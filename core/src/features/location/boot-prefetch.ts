import { Config } from '@core/services/config/build-config';
import { getLocationPermission } from '@platform/location';
import { isPositionAllowed } from '@platform/location/types';
import type { Dispatch } from '@reduxjs/toolkit';
import type { Point } from './distance';
import { locationManager } from './location-manager';
import { setLocationCoordinates, setLocationMode } from './state';
import { LocationCategories } from './types';

const TIMEOUT = 20_000;

const isInContinentalUnitedStates = ({ latitude, longitude }: Point) =>
  latitude >= 24.5 && latitude <= 49.5 && longitude >= -125 && longitude <= -66.5;

async function prefetch(dispatch: Dispatch) {
  const isAllowed = isPositionAllowed(await getLocationPermission());
  dispatch(setLocationMode(isAllowed ? 'nearby' : 'home'));
  if (!isAllowed) return;

  const position = await locationManager.requestLocation(LocationCategories.default, {
    fallbackToIp: false,
    timeout: TIMEOUT,
  });
  dispatch(setLocationCoordinates({ coords: position, timestamp: position.timestamp ?? Date.now() }));
  if (!isInContinentalUnitedStates(position)) dispatch(setLocationMode('home'));
}

/** Decides at start whether the app works nearby or from the member's home. Asks the member for nothing. */
export function startBootLocationPrefetch({ dispatch }: { dispatch: Dispatch }) {
  if (Config.E2E_TEST === 'true') return;
  // Without a position the app works from home, which is what it shows already.
  prefetch(dispatch).catch(() => {});
}
