import { pickPhoneNumber } from '@app/teams/local-merchants/features/ride-booking/sections/passenger';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useFlag } from '@core/features/flags/flag-client';
import { toStoreName } from '@core/features/flags/rules';
import { useFeatureVariant } from '@core/features/flags/use-feature-flags';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { HOME_NAME } from '@core/features/rides/places';
import { useGetLyftConciergeUserBookingsQuery, useGetLyftUserPreferencesQuery } from '@core/features/rides/requests';
import { type CalledCar, latestCarKey } from '@core/features/rides/ride-orders';
import { isBlacklaneRideLost } from '@core/features/rides/rules';
import type { BlacklaneBookingRecord, LyftUserBooking, RidePlace } from '@core/features/rides/types';
import { useUser } from '@core/features/user/use-user';
import { toInstant } from '@core/services/time/date-time';
import { HOUR_MS } from '@core/services/time/durations';
import { timeService } from '@core/services/time/time-service';
import { isRecord } from '@core/services/utilities/is-record';
import { useUserLocation } from '@core/services/utilities/use-user-location';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { ComponentName, carServiceEvents, ViewEventName } from './events';

export const PIN_SELECTION_FEATURE_FLAG = 'local-merchants.feature.zelk-car-service-pin-selection-sheet';

/**
 * Whether the pickup may be moved on a map here: the flag names the surfaces. The store knows it at once. The flag client
 * takes a moment, and whoever had chosen both places by then wouldn't be asked to confirm the pickup.
 */
export function useIsPinSelectionEnabled(surface: string): boolean {
  const isOn = useFlag(PIN_SELECTION_FEATURE_FLAG);
  const surfaces = useFeatureVariant(toStoreName(PIN_SELECTION_FEATURE_FLAG)).payload?.value;
  return isOn && isRecord(surfaces) && surfaces[surface] === true;
}

export function useGatedCarServiceConfig<Config extends CarServiceConfig | undefined>(
  config: Config,
  surface: string,
): Config {
  const enabled = useIsPinSelectionEnabled(surface);
  return config && { ...config, pickupPinSelection: { ...config.pickupPinSelection, enabled } };
}

/** The member's position as the start or end of a ride. */
export function useCurrentLocation({ skip = false }: { skip?: boolean } = {}) {
  const { hasLocationPermission, isLoading, location: position, reverseGeocode } = useUserLocation('', { skip });
  const { fullAddress, streetAddress } = reverseGeocode?.address ?? {};
  const isKnown = hasLocationPermission && !isLoading && position && fullAddress;
  const location: RidePlace | undefined = isKnown
    ? {
        mainText: 'Your Location',
        secondaryText: streetAddress?.name || fullAddress,
        address: fullAddress,
        ...position,
      }
    : undefined;
  return { hasLocationPermission, isLoading, location };
}

export const SUPPORTED_ROUTES = {
  neighborhood: 'NeighborhoodHome',
  'rides/invitations': 'RideInvitationScreen',
} as const;

const resetTo = (name: string, params?: object) =>
  name === SUPPORTED_ROUTES.neighborhood
    ? CommonActions.reset({ index: 0, routes: [{ name: 'HomeTabs', state: { routes: [{ name, params }] } }] })
    : // An invitation is no tab: it opens over them.
      CommonActions.reset({ index: 1, routes: [{ name: 'HomeTabs' }, { name, params }] });

/** Leads on from a screen that may be the only one, as after a link from outside. */
export function useSafeNavigation() {
  const navigation = useNavigation();
  const navigateTo = (key: keyof typeof SUPPORTED_ROUTES, params?: object) =>
    navigation.dispatch(resetTo(SUPPORTED_ROUTES[key], params));
  return {
    navigateTo,
    goBack() {
      if (navigation.canGoBack()) navigation.goBack();
      else navigateTo('neighborhood', { category: TabIds.RIDE_SHARE });
    },
  };
}

/** Rides move on by themselves, and may be booked on another phone. */
const MAX_AGE_SECONDS = 60;

/** Drivers are late, and cancel late. */
const LONGEST_WAIT_MS = HOUR_MS;

/** Until when the member waits for the car. The service doesn't tell when one for right away was called. */
export function getAwaitedUntil({ bookingId, pickupTimeMs }: LyftUserBooking): number | undefined {
  const latest = zelkStorage.getObject<CalledCar>(latestCarKey());
  const startMs = pickupTimeMs ?? (latest?.bookingId === bookingId ? latest.calledAt : undefined);
  return startMs && startMs + LONGEST_WAIT_MS;
}

/** Canceled around its pickup time or before. Whoever didn't cancel it still waits for the car. */
export function isAwaitedInVain(ride: LyftUserBooking): boolean {
  if (ride.paymentStatus !== 'REFUNDED' || ride.lyftRideStatus !== 'canceled') return false;
  return (getAwaitedUntil(ride) ?? 0) > timeService.unixTimestamp;
}

type ChauffeurRecord = Pick<BlacklaneBookingRecord, 'bookingDetails' | 'rideDetails'>;

/** The same for a ride with a chauffeur. */
export function isChauffeurAwaitedInVain({ rideDetails, bookingDetails }: ChauffeurRecord): boolean {
  const { scheduledPickupTime } = bookingDetails;
  if (!scheduledPickupTime || !isBlacklaneRideLost(rideDetails?.blacklaneRideStatus)) return false;
  return toInstant(scheduledPickupTime) > timeService.unixTimestamp - LONGEST_WAIT_MS;
}

const isPlanned = ({ bookingType }: LyftUserBooking) => bookingType === 'scheduled';

/** Rides booked outside a check, an invitation or a trip, until they are over. */
export function useScheduleCarService() {
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const { data, isUninitialized, isLoading, isFetching, isError, error, refetch } =
    useGetLyftConciergeUserBookingsQuery(undefined, {
      skip: !isAuthenticated,
      refetchOnMountOrArgChange: MAX_AGE_SECONDS,
      refetchOnFocus: true,
    });
  const allRides = data?.bookings ?? [];
  const ownRides = allRides.filter(({ bookingContextSource = 'RIDESHARE' }) => bookingContextSource === 'RIDESHARE');
  const rides = ownRides.filter(
    ({ paymentStatus, lyftRideStatus }) => paymentStatus === 'PAID' && lyftRideStatus !== 'droppedOff',
  );
  const canceledRides = ownRides.filter(isAwaitedInVain);
  return {
    isUninitialized,
    isLoading,
    isFetching,
    isError,
    error,
    scheduledRides: rides.filter(isPlanned),
    // Also one of a kind that the service has added, or that is canceled: its status card says how it stands.
    onDemandRides: [...rides, ...canceledRides].filter((ride) => !isPlanned(ride)),
    canceledRides: canceledRides.filter(isPlanned),
    allRides,
    refetch,
  };
}

/**
 * The rides that were listed since the page opened. One that is canceled is refunded and leaves the list, while whoever
 * waits for the car may not have read of it.
 */
export function useFollowedRides(listed: LyftUserBooking[]): LyftUserBooking[] {
  const [followed, setFollowed] = useState(listed);
  const added = listed.filter(({ bookingId }) => !followed.some((ride) => ride.bookingId === bookingId));
  if (added.length > 0) setFollowed([...followed, ...added]);
  return followed;
}

/** The next planned ride. */
export const useScheduledRide = () => useScheduleCarService().scheduledRides[0];

/** What the member told the ride partner, such as where they live. */
export function useUserPreferences() {
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const { data, isLoading } = useGetLyftUserPreferencesQuery(undefined, { skip: !isAuthenticated });
  return { isLoading, data };
}

/** The member's number for the driver: the one that the ride partner knows, else their own. */
export function useRiderPhoneNumber() {
  const { isLoading, data } = useUserPreferences();
  const { phoneNumber } = useUser();
  return { isLoading, phoneNumber: pickPhoneNumber(data?.phone, phoneNumber) };
}

/** The member's home as the end of a ride, once all of it is known. */
export function useHomePlace(): { isLoading: boolean; home?: RidePlace } {
  const { isLoading, data } = useUserPreferences();
  const { street, formatted, latitude, longitude } = data?.homeAddress ?? {};
  if (!street || !formatted || !latitude || !longitude) return { isLoading };
  const home = { mainText: HOME_NAME, secondaryText: street, address: formatted, lat: latitude, lng: longitude };
  return { isLoading, home };
}

interface ViewedOptions {
  experience: string;
  enabled?: boolean;
  metadata?: Record<string, unknown>;
}

/** Logs once that a car-service block was shown. */
export function useTrackZelkCarServiceViewed({ experience, enabled = true, metadata }: ViewedOptions): void {
  const isLogged = useRef(false);
  const log = useEffectEvent(() => {
    if (isLogged.current) return;
    isLogged.current = true;
    carServiceEvents(ComponentName.ZelkCarService).view(ViewEventName.ZelkCarService, { experience, ...metadata });
  });
  useEffect(() => {
    if (enabled) log();
  }, [enabled]);
}
