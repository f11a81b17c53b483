import { locationPermissionSelector } from '@core/features/permissions/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { onAppStateChange } from '@platform/app-state';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { effectiveLocationCoordinatesSelector, lastLocationFetchedAtSelector, standInWithHome } from './state';
import { LocationCategories } from './types';
import { useStoreLocation } from './use-location';

export const LOCATION_STALENESS_MS = 300_000;

/**
 * The home's coordinates or the device's, refreshed when the screen comes to the front and when the member returns to it
 * from another app. Never prompts the member.
 */
export function useEffectiveLocation() {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const isPermissionLoading = useSelector(locationPermissionSelector).loading;
  const fetchedAt = useSelector(lastLocationFetchedAtSelector);
  const { latitude, longitude } = useSelector(effectiveLocationCoordinatesSelector);
  const { getUserLocation } = useStoreLocation({ category: LocationCategories.default });
  const [hasFailed, setHasFailed] = useState(false);
  const coordinates = latitude === undefined || longitude === undefined ? null : { latitude, longitude };
  const isMissing = !coordinates;

  const refresh = useEffectEvent(async () => {
    if (!isMissing && fetchedAt && Date.now() - fetchedAt <= LOCATION_STALENESS_MS) return;
    const position = await getUserLocation({ fallbackToIp: true }).catch(() => undefined);
    setHasFailed(!position);
    if (!position) dispatch(standInWithHome());
  });

  useEffect(() => {
    if (!isFocused || isPermissionLoading) return;
    void refresh();
    return onAppStateChange((state) => {
      if (state === 'active') void refresh();
    });
  }, [isFocused, isPermissionLoading, isMissing, fetchedAt]);

  return { effectiveLocationCoordinates: coordinates, isLocating: isMissing && !hasFailed };
}
