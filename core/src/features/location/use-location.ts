import { useAppDispatch } from '@core/features/store/hooks';
import { useState } from 'react';
import { type LocationOptions, type LocationRecord, locationManager } from './location-manager';
import { setIsLoadingLocation, setLocationCoordinates } from './state';
import type { LocationCategory } from './types';

/** The location manager for one feature, with what a screen shows while it waits. */
export function useLocationManager(category: LocationCategory) {
  const [isLoading, setIsLoading] = useState(false);
  const [error, setError] = useState<string>();

  async function requestLocation(options?: LocationOptions): Promise<LocationRecord> {
    setIsLoading(true);
    setError(undefined);
    try {
      return await locationManager.requestLocation(category, options);
    } catch (failure) {
      setError(failure instanceof Error ? failure.message : 'Unknown location error');
      throw failure;
    } finally {
      setIsLoading(false);
    }
  }

  return { requestLocation, clearCache: () => locationManager.clearCache(category), isLoading, error };
}

/** Fetches a position for a feature and puts it where every screen reads it. */
export function useStoreLocation({ category }: { category: LocationCategory }) {
  const dispatch = useAppDispatch();

  async function getUserLocation(options?: LocationOptions): Promise<LocationRecord> {
    dispatch(setIsLoadingLocation(true));
    try {
      const position = await locationManager.requestLocation(category, options);
      dispatch(setLocationCoordinates({ coords: position, timestamp: position.timestamp }));
      return position;
    } finally {
      dispatch(setIsLoadingLocation(false));
    }
  }

  return { getUserLocation };
}
