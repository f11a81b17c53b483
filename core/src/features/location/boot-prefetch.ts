import { checkLocationPermission } from '@core/features/permissions/requests';
import { locationPermissionSelector } from '@core/features/permissions/state';
import type { AppStore } from '@core/features/store/create-store';
import { Config } from '@core/services/config/build-config';
import { onAppStateChange } from '@platform/app-state';
import { isPositionAllowed } from '@platform/location/types';
import type { Dispatch } from '@reduxjs/toolkit';
import type { Point } from './distance';
import { locationManager } from './location-manager';
import { locationModeSelector, setIsLoadingLocation, setLocationCoordinates, setLocationMode } from './state';
import { LocationCategories } from './types';

const TIMEOUT = 20_000;

const isInContinentalUnitedStates = ({ latitude, longitude }: Point) =>
  latitude >= 24.5 && latitude <= 49.5 && longitude >= -125 && longitude <= -66.5;

async function prefetch(dispatch: Dispatch) {
  dispatch(setIsLoadingLocation(true));
  try {
    const position = await locationManager.requestLocation(LocationCategories.default, {
      fallbackToIp: false,
      timeout: TIMEOUT,
    });
    dispatch(setLocationCoordinates({ coords: position, timestamp: position.timestamp ?? Date.now() }));
    dispatch(setLocationMode(isInContinentalUnitedStates(position) ? 'nearby' : 'home'));
  } finally {
    dispatch(setIsLoadingLocation(false));
  }
}

/**
 * Decides whether the app works nearby or from the member's home: at the start, and whenever the member allows their
 * position or withdraws it, here or in the system's settings. Asks the member for nothing.
 */
export function startBootLocationPrefetch({ dispatch, getState, subscribe }: AppStore) {
  if (Config.E2E_TEST === 'true') return;
  let wasAllowed = false;
  subscribe(() => {
    const isAllowed = isPositionAllowed(locationPermissionSelector(getState()).access);
    if (isAllowed === wasAllowed) return;
    wasAllowed = isAllowed;
    dispatch(setLocationMode(isAllowed ? 'nearby' : 'home'));
    // Without a position the app works from home, which is what it shows already.
    if (isAllowed) prefetch(dispatch).catch(() => {});
  });
  const look = () => void dispatch(checkLocationPermission());
  look();
  onAppStateChange((state) => {
    if (state !== 'active') return;
    look();
    // The app stays open for days, and the member may be back from abroad.
    if (wasAllowed && locationModeSelector(getState()) === 'home') prefetch(dispatch).catch(() => {});
  });
}
