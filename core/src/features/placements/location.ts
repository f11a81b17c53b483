import type { Point } from '@core/features/location/distance';
import type { Coordinates } from '@core/features/location/types';
import { useMemo } from 'react';

/** Which coordinates a placement is ranked for. */
export const LocationType = {
  USER_LOCATION: 'USER_LOCATION',
  HOME_LOCATION: 'HOME_LOCATION',
  LEASE_LOCATION: 'LEASE_LOCATION',
  ZELK_LOCATION: 'ZELK_LOCATION',
  OVERRIDE_LOCATION: 'OVERRIDE_LOCATION',
} as const;
export type LocationType = keyof typeof LocationType;

export const ZELK_OFFICE_COORDINATES: Point = { latitude: 40.7264, longitude: -73.9934 };

interface LocationChoice {
  /** The current location. */
  locationCoordinates?: Coordinates | null;
  locationType?: LocationType;
  homeCoordinates?: Coordinates | null;
  /** Ranks for `locationCoordinates`, whatever the type says. */
  overrideLocationCoordinates?: boolean;
}

const isComplete = (place?: Coordinates | null) => place?.latitude != null && place.longitude != null;

function chooseLocation(choice: LocationChoice) {
  const { locationCoordinates, locationType } = choice;
  if (choice.overrideLocationCoordinates && isComplete(locationCoordinates)) return locationCoordinates;
  if (locationType === 'USER_LOCATION' || locationType === 'LEASE_LOCATION') return locationCoordinates;
  if (locationType === 'HOME_LOCATION') return choice.homeCoordinates;
  return locationType === 'ZELK_LOCATION' ? ZELK_OFFICE_COORDINATES : null;
}

export function usePlxLocationCoordinates(choice: LocationChoice): Point | null {
  const { latitude, longitude } = chooseLocation(choice) ?? {};
  return useMemo(() => (latitude != null && longitude != null ? { latitude, longitude } : null), [latitude, longitude]);
}
