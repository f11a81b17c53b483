import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { getDefaultHomeLocation, useLazyGetDefaultHomeLocationQuery } from '@core/features/location/home-location';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { useProperty } from '@core/features/residence/use-property';
import { useAppDispatch } from '@core/features/store/hooks';
import type { Coordinates, DeliveryAddress, DeliveryLocationDetails } from '@core/features/storefront/types';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { isNotFound } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { parseInTimezone } from '@core/services/time/date-time';
import { trustedNow } from '@core/services/time/event-countdown';
import { useClock, useToday } from '@core/services/time/use-time';
import { randomUuid } from '@platform/random';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { StorefrontTrackingEvents, StorefrontTrackingScreens } from './events';
import {
  type FulfillmentLookup,
  useFindFulfillmentLocationMutation,
  useGeocodeStorefrontAddressMutation,
  useGeocodeStorefrontPlaceMutation,
  useReverseGeocodeStorefrontMutation,
} from './requests';
import { readRecentDeliveryAddresses, useStorefrontDeliveryState } from './state';

export const LocationProvider = { MAPBOX: 'MAPBOX' } as const;

interface MemberAddress {
  lineOne?: string;
  lineTwo?: string;
  city?: string;
  state?: string;
  zip?: string;
}

export const isAddressValid = (address?: MemberAddress): boolean =>
  Boolean(address?.lineOne && address.city && address.state && address.zip);

export const isCoordinatesValid = (point?: { lat?: number; lng?: number }): boolean => Boolean(point?.lat && point.lng);

export function verifyDeliveryLocation(location: Partial<DeliveryAddress & Coordinates>) {
  const { addressLine1: lineOne, postalCode: zip, latitude: lat, longitude: lng, city, state } = location;
  const validAddress = isAddressValid({ lineOne, city, state, zip });
  const validCoordinates = isCoordinatesValid({ lat, lng });
  return { validAddress, validCoordinates, validDeliveryLocation: validAddress && validCoordinates };
}

export const formatAddressForStorefrontGeolocationRequest = (address: DeliveryAddress) => ({
  address: {
    streetAddress: { name: address.addressLine1 },
    city: { name: address.city },
    state: { code: address.state },
    postalCode: { code: address.postalCode },
  },
  permanent: false,
  cacheFilters: { locationTypes: [], locationProvider: LocationProvider.MAPBOX },
});

export const formatUserAddressForStorefrontGeolocationRequest = (address: MemberAddress) =>
  formatAddressForStorefrontGeolocationRequest(toDeliveryAddress(address));

const toDeliveryAddress = ({ lineOne = '', lineTwo, city = '', state = '', zip = '' }: MemberAddress) => ({
  addressLine1: lineOne,
  ...(lineTwo && { addressLine2: lineTwo }),
  city,
  state,
  postalCode: zip,
});

export const toMemberAddress = (address: DeliveryAddress): MemberAddress => ({
  lineOne: address.addressLine1,
  lineTwo: address.addressLine2,
  city: address.city,
  state: address.state,
  zip: address.postalCode,
});

export const toDeliveryTitle = ({ addressLine1, addressLine2 }: DeliveryAddress) =>
  [addressLine1, addressLine2].filter(Boolean).join(', ');

/** The member's home as a delivery address. */
export function useRLTAddress() {
  const { unitName, addressComponents, addressCoordinates } = useProperty();
  return {
    unitName,
    address: toDeliveryAddress({ ...addressComponents, lineTwo: unitName }),
    coordinates: { latitude: addressCoordinates.lat ?? 0, longitude: addressCoordinates.lng ?? 0 },
    isAddressValid: isAddressValid(addressComponents),
    isCoordinatesValid: isCoordinatesValid(addressCoordinates),
  };
}

export const toHomeDetails = (
  { address, coordinates }: Pick<ReturnType<typeof useRLTAddress>, 'address' | 'coordinates'>,
  fulfillmentLocation: number,
): DeliveryLocationDetails => ({
  id: randomUuid(),
  deliveryAddress: address,
  fulfillmentLocation,
  deliveryTitle: toDeliveryTitle(address),
  coordinates,
  locality: address.city,
  isHome: true,
});

/** Each look-up rejects when its request fails. */
export function useNearestFulfillmentLocation() {
  const [find, fulfillmentCenterResults] = useFindFulfillmentLocationMutation();
  const [geocode] = useGeocodeStorefrontAddressMutation();
  const [reverse] = useReverseGeocodeStorefrontMutation();
  const [geocodePlace] = useGeocodeStorefrontPlaceMutation();
  return {
    fulfillmentCenterResults,
    findNearestFulfillmentLocation: async (location: FulfillmentLookup) => (await find(location).unwrap()).id,
    async forwardGeocodeUserAddress(address: MemberAddress): Promise<FulfillmentLookup> {
      const point = await geocode(formatUserAddressForStorefrontGeolocationRequest(address)).unwrap();
      return { ...toDeliveryAddress(address), ...point };
    },
    reverseGeocodeCoordinates: async (point: Coordinates) => (await reverse(point).unwrap()).address ?? undefined,
    geocodeLocationAddress: (placeId: string, sessionToken: string) => geocodePlace({ placeId, sessionToken }).unwrap(),
  };
}

const report = (type: 'ERROR' | 'SUCCESS', code: keyof typeof StorefrontTrackingEvents, more: object = {}) => {
  const metadata = { screen: StorefrontTrackingScreens.STOREFRONT_HOME, ...more };
  trackEvent(ZelkEventType[type], { code: StorefrontTrackingEvents[code], metadata }).catch(() => {});
};

/** What analytics may know of a delivery location: which store serves it, never the address. */
const forAnalytics = ({
  fulfillmentLocation,
  locality,
  isHome = false,
}: Pick<DeliveryLocationDetails, 'fulfillmentLocation' | 'locality' | 'isHome'>) => ({
  locationDetails: { fulfillmentLocation, locality, isHome },
});

const toBasicDetails = (place: FulfillmentLookup, fulfillmentLocation: number, coordinates: Coordinates) => ({
  fulfillmentLocation,
  coordinates,
  city: place.city,
  locality: place.locality,
  deliveryAddress: {
    addressLine1: place.addressLine1 || place.city,
    city: place.city,
    state: place.state ?? '',
    postalCode: place.postalCode ?? '',
  },
});

/**
 * Two ways to find the store that serves the member. Each answers whether it stored a delivery location, and calls
 * `onFailure` if that remains unknown because a request failed.
 */
export function useStorefrontLocationResolver() {
  const { effectiveLocationCoordinates: position, isLocating } = useEffectiveLocation();
  const home = useRLTAddress();
  const homeLocation = getDefaultHomeLocation.useQueryState();
  const { findNearestFulfillmentLocation, reverseGeocodeCoordinates } = useNearestFulfillmentLocation();
  const { onSetBasicFulfillmentLocationDetails, onSetStorefrontDeliveryInfo } = useStorefrontDeliveryState();

  async function locateByGeolocation(onFailure?: () => void): Promise<boolean> {
    if (!position?.latitude || !position.longitude) {
      report('ERROR', 'UNABLE_FETCH_USER_GEOLOCATION');
      return false;
    }
    try {
      const place = await reverseGeocodeCoordinates(position);
      if (!place) {
        report('ERROR', 'UNABLE_TO_REVERSE_GEOLOCATE_COORDINATES');
        return false;
      }
      const { locality: _locality, ...location } = place;
      const id = await findNearestFulfillmentLocation(location);
      if (!id || id < 0) {
        report('ERROR', id ? 'GOPUFF_DELIVERY_NOT_AVAILABLE' : 'UNABLE_TO_FIND_NEAREST_FULFILLMENT_LOCATION');
        return false;
      }
      const { latitude, longitude } = place;
      const locationDetails = toBasicDetails(place, id, { latitude, longitude });
      onSetBasicFulfillmentLocationDetails(locationDetails);
      report('SUCCESS', 'LOCATED_USER_USING_GEOLOCATION', forAnalytics(locationDetails));
      return true;
    } catch (error) {
      const { code: errorCode, message: errorMessage } = format(error);
      const failure = { errorCode, errorMessage, isMobile: true };
      report('ERROR', 'UNABLE_TO_LOCATE_USER_BY_COORDINATES_OR_IP_ADDRESS', failure);
      onFailure?.();
      return false;
    }
  }

  async function locateByUserAddress(onFailure?: () => void): Promise<boolean> {
    try {
      if (home.isAddressValid && home.isCoordinatesValid) {
        const id = await findNearestFulfillmentLocation({ ...home.address, ...home.coordinates });
        if (id > 0) {
          const locationDetails = toHomeDetails(home, id);
          onSetStorefrontDeliveryInfo(locationDetails);
          report('SUCCESS', 'LOCATED_USER_USING_USER_ADDRESS', forAnalytics(locationDetails));
          return true;
        }
      }
      // A member without a home gets a 404.
      if (homeLocation.isError && !isNotFound(homeLocation.error)) onFailure?.();
      const { latitude, longitude } = homeLocation.data ?? {};
      if (!homeLocation.isSuccess || !latitude || !longitude) return false;
      const place = await reverseGeocodeCoordinates({ latitude, longitude });
      const id = place && (await findNearestFulfillmentLocation(place));
      if (!id || id < 0) return false;
      onSetBasicFulfillmentLocationDetails(toBasicDetails(place, id, { latitude, longitude }));
      return true;
    } catch (error) {
      const { code: errorCode, message: errorMessage } = format(error);
      report('ERROR', 'UNABLE_TO_GET_DELIVERY_INFO_FROM_USER_ADDRESS', { errorCode, errorMessage });
      onFailure?.();
      return false;
    }
  }

  const isHomeComplete = home.isAddressValid && home.isCoordinatesValid;
  return { locateByGeolocation, locateByUserAddress, isHomeComplete, hasPosition: position !== null, isLocating };
}

/** Loads the member's home once, so that the storefront can start from it. */
export function useStorefrontDeliveryChain(enabled: boolean): boolean {
  const dispatch = useAppDispatch();
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const [getHomeLocation] = useLazyGetDefaultHomeLocationQuery();
  const hasStarted = useRef(false);
  const [ready, setReady] = useState(false);
  // After a change of the home its address is known before its apartment.
  const { loadAttempted } = useSelector(selectPropertyUnit);
  const isWanted = isAuthenticated && enabled;

  useEffect(() => {
    if (!isWanted || hasStarted.current) return undefined;
    hasStarted.current = true;
    let isOpen = true;
    void (async () => {
      await dispatch(getCurrentUnitAndDetails()).catch(() => {});
      if (!isOpen) return;
      await getHomeLocation().catch(() => {});
      if (isOpen) setReady(true);
    })();
    return () => {
      isOpen = false;
    };
  }, [isWanted, dispatch, getHomeLocation]);
  return ready && loadAttempted;
}

type Resolution = 'resolving' | 'found' | 'none' | 'failed';

/**
 * Finds out where to deliver when a storefront screen opens: the address that was used last, else the home, else where
 * the member is.
 */
export function useDeliveryLocation(): { status: Resolution; fulfillmentLocation: number | undefined } {
  const { state, onSetStorefrontDeliveryInfo } = useStorefrontDeliveryState();
  const { fulfillmentLocation, isHome } = state;
  /** How the search around the home ended. Then the member's position counts. */
  const [homeOutcome, setHomeOutcome] = useState<'none' | 'failed'>();
  const [outcome, setOutcome] = useState<'none' | 'failed'>();
  // The app stays open for days, and the member may have told another device that they have moved.
  const ready = useStorefrontDeliveryChain(!fulfillmentLocation || isHome === true);
  const resolver = useStorefrontLocationResolver();
  const { locateByGeolocation, locateByUserAddress, isHomeComplete, hasPosition, isLocating } = resolver;
  const { findNearestFulfillmentLocation } = useNearestFulfillmentLocation();

  const searchAroundHome = useEffectEvent(async () => {
    const [latest] = readRecentDeliveryAddresses();
    // The member may have moved since, so the home is looked up.
    if (latest && !latest.isHome) {
      const { coordinates, deliveryAddress, fulfillmentLocation: lastStore } = latest;
      // Another store may serve the address by now, or none.
      const store = await findNearestFulfillmentLocation({ ...coordinates, ...deliveryAddress }).catch(() => lastStore);
      // A logout gives up the look-up and removes the address, which the next member must not get.
      if (!readRecentDeliveryAddresses().some(({ id }) => id === latest.id)) return;
      if (store > 0) return onSetStorefrontDeliveryInfo({ ...latest, fulfillmentLocation: store });
    }
    let hasFailed = false;
    const isFound = await locateByUserAddress(() => {
      hasFailed = true;
    });
    if (!isFound) setHomeOutcome(hasFailed ? 'failed' : 'none');
  });
  const searchAroundMember = useEffectEvent(async () => {
    let hasFailed = homeOutcome === 'failed';
    const isFound = await locateByGeolocation(() => {
      hasFailed = true;
    });
    if (isFound) setHomeOutcome(undefined);
    else setOutcome(hasFailed ? 'failed' : 'none');
  });
  const isMissing = !fulfillmentLocation;
  // Again when the home's record is completed late, as after a move.
  useEffect(() => {
    if (ready && isMissing) void searchAroundHome();
  }, [ready, isMissing, isHomeComplete]);
  // Again when the position arrives late.
  useEffect(() => {
    if (homeOutcome && isMissing && !isLocating) void searchAroundMember();
  }, [homeOutcome, isMissing, isLocating, hasPosition]);

  if (fulfillmentLocation) return { status: 'found', fulfillmentLocation };
  return { status: outcome ?? 'resolving', fulfillmentLocation };
}

/** Whether the store that serves an address takes orders now. */
export function useIsFullfillmentLocationOpen(address?: DeliveryAddress) {
  const { fulfillmentCenterResults, findNearestFulfillmentLocation, forwardGeocodeUserAddress } =
    useNearestFulfillmentLocation();
  // The hours are those of one day.
  const today = useToday();
  const { answer } = useLatestAnswer(
    address && { address, today },
    async (question, signal) => {
      const place = await forwardGeocodeUserAddress(toMemberAddress(question.address));
      // The member may have moved on to another address.
      return signal.aborted ? undefined : findNearestFulfillmentLocation(place);
    },
    { pause: 0 },
  );

  const { data, isLoading } = fulfillmentCenterResults;
  const { deliveryHours, deliveryEnabled, timezone } = (answer === undefined ? undefined : data) ?? {};
  const read = (text?: string) => (text ? parseInTimezone(text, timezone ?? deviceZone()) : undefined);
  const [openFromDate, openToDate] = [read(deliveryHours?.openFrom), read(deliveryHours?.openTo)];
  const isInHours = useClock(() => isWithinHours(trustedNow(), openFromDate, openToDate));
  return {
    isOpen: isInHours && deliveryEnabled === true,
    isInHours,
    /** Undefined where the store doesn't say. */
    deliveryEnabled,
    isLoading,
    openFromDate,
    openToDate,
    timezone,
  };
}

const deviceZone = () => Intl.DateTimeFormat().resolvedOptions().timeZone;

export const isWithinHours = (now: number, from?: Date, to?: Date): boolean =>
  from !== undefined && to !== undefined && now > from.getTime() && now < to.getTime();
