import { useAuth } from '@core/features/auth/selectors';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import type { Navigate, RouteParams } from '@core/services/navigation/route-params';
import { formatDate } from '@core/services/time/date-pattern';
import type { BlacklaneCheckoutParams } from '@travel/blacklane/types';
import type { BladeLocation } from '@travel/search/locations';

/** For a search form that needs a signed-in member: false once it has sent a guest to sign in. */
export function useSignInGate() {
  const { isAuthenticated } = useAuth();
  return () => {
    if (!isAuthenticated) askToSignIn();
    return isAuthenticated;
  };
}

export interface BladeSearch {
  from: BladeLocation;
  to: BladeLocation;
  departDate: unknown;
  /** Only its time of day counts. */
  arrivalTime: Date;
  numAdults: number;
}

/** Flights between a city and an airport have results at once; any other search goes on to choose a region first. */
export function openBladeSearch(navigateTo: Navigate, search: BladeSearch, region: RouteParams | undefined) {
  const { from, to, departDate, arrivalTime, numAdults } = search;
  if (region) return navigateTo('BladeResults', { ...region, originName: from.name, destinationName: to.name });
  navigateTo('BladeSearch', { to, from, date: departDate, time: formatDate(arrivalTime, 'H:mm'), numAdults });
}

export interface CarServiceSearch {
  serviceType: string;
  /** An instant in UTC. */
  departAt: string;
  pickupTimezone: string;
  pickupAddress: string;
  pickupPlaceId: string;
  pickupLatitude: string;
  pickupLongitude: string;
  /** In seconds; only for a ride by the hour. */
  duration?: string;
  dropoffAddress?: string;
  dropoffPlaceId?: string;
  dropoffLatitude?: string;
  dropoffLongitude?: string;
  isAirportTrip: boolean;
}

/** A ride by the hour has no drop-off, even if one was chosen before. */
export function toCarCheckoutParams(search: CarServiceSearch): BlacklaneCheckoutParams {
  const { duration, dropoffAddress, dropoffPlaceId, dropoffLatitude, dropoffLongitude, ...ride } = search;
  const { isAirportTrip, pickupTimezone, ...pickup } = ride;
  return {
    ...pickup,
    ...(duration ? { duration } : { dropoffAddress, dropoffPlaceId, dropoffLatitude, dropoffLongitude }),
    isAirportTrip,
    ...(pickupTimezone && { pickupTimezone }),
  };
}
