import { memberKey } from '@core/features/auth/member-keys';
import type { AppDispatch } from '@core/features/store/create-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { isNotFound } from '@core/services/errors/error-checks';
import { ZERO_CENTS } from '@core/services/format/money';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useState } from 'react';
import { formatCents } from '../../services/format/money';
import type { RideOffer } from './offers';
import {
  ridesApi,
  useGetLyftConciergeBookingStatusByIdPublicQuery,
  useGetLyftConciergeRideByIdPublicQuery,
} from './requests';
import { rideOrdersKey } from './ride-orders';
import { getLyftRideDetails, type RideTypeDetails } from './ride-types';
import { isBookingVoid, isLyftRideTerminal } from './rules';
import {
  type BookingHandle,
  type DiscountedCost,
  type LyftFareEstimate,
  LyftRideStatusEnum,
  type LyftRideTypeEnum,
  type LyftUserBooking,
  type PassengerDetails,
  type RideLocation,
  type RidePlace,
} from './types';

/** A ride that was booked with a restaurant's check. */
export interface CheckRide {
  bookingHandle: BookingHandle;
  /** A guest pays together with the check. Until then no car comes, even for a complimentary ride. */
  isPaid: boolean;
  /** By a guest. */
  paidAtMs?: number;
  rideDetails: {
    rideType: LyftRideTypeEnum;
    rideTypeDetails: RideTypeDetails;
    /** Absent where the service doesn't tell it for a ride that was found again. */
    cost?: DiscountedCost;
    /** What took something off the price. */
    offer?: RideOffer;
    /** The member's card that paid. Absent for a free ride and for one that was found again on the service. */
    cardUuid?: string;
    /** Absent for a ride that was found again on the service. */
    passenger?: PassengerDetails;
    origin: RidePlace;
    destination: RidePlace;
    fareEstimate?: LyftFareEstimate;
    /** Absent for a ride that comes once the check is paid. */
    pickupTimeMs?: number;
  };
}

/** "Standard · $12.40". */
export function describeRide({ isPaid, rideDetails: { rideTypeDetails, cost } }: CheckRide, status?: string): string {
  if (!cost) return rideTypeDetails.title;
  const price = cost.priceCents > 0 ? formatCents(cost.priceCents) : 'Complimentary';
  if (status !== 'canceled') return `${rideTypeDetails.title} · ${price}`;
  return isPaid && cost.priceCents > 0 ? `${rideTypeDetails.title} · ${price} refunded` : rideTypeDetails.title;
}

/** Alone, as the status card asks: the answer to a booking may hold more. */
const toHandle = ({ bookingId, bookingToken }: BookingHandle): BookingHandle => ({ bookingId, bookingToken });

/**
 * Without polling it is as of the last look at the ride, by whoever shows it. A booking that was never made counts as a
 * canceled ride.
 */
export function useCheckRideStatus(
  booking?: BookingHandle,
  polling?: { pollingInterval: number; skipPollingIfUnfocused: true },
): LyftRideStatusEnum | undefined {
  const handle = booking && toHandle(booking);
  const { status, rideId } = useGetLyftConciergeBookingStatusByIdPublicQuery(handle ?? skipToken).currentData ?? {};
  const { currentData } = useGetLyftConciergeRideByIdPublicQuery(
    handle && rideId ? { rideId, bookingToken: handle.bookingToken } : skipToken,
    polling,
  );
  return currentData?.status ?? (isBookingVoid(status) ? LyftRideStatusEnum.CANCELED : undefined);
}

/** The submission that books a ride with a check. */
export const nameRideSubmission = (orderId: string) => `ride-with-check:${orderId}`;

const rideKey = (orderId: string) => memberKey(`rides.check.${orderId}`);

/**
 * Changing a ride books a new one first, so that the diner is never left without a car. The former ones stay here until
 * their cancellation is confirmed: two cars must not come.
 */
export const formerRidesKey = (orderId: string) => memberKey(`rides.replaced.${orderId}`);

/** As it is now: another window may have booked or changed it. */
export const readCheckRide = (orderId: string) => zelkStorage.getObject<CheckRide>(rideKey(orderId));

/** The home feed looks each of them up whenever it opens, and those of earlier evenings are over. */
const MOST_ORDERS = 5;

export function storeCheckRide(orderId: string, ride?: CheckRide) {
  const others = (zelkStorage.getObject<string[]>(rideOrdersKey()) ?? []).filter((known) => known !== orderId);
  zelkStorage.setObject(rideOrdersKey(), ride ? [orderId, ...others].slice(0, MOST_ORDERS) : others);
  if (ride) zelkStorage.setObject(rideKey(orderId), ride);
  else zelkStorage.remove(rideKey(orderId));
}

const toPlace = ({ address, latitude, longitude }: RideLocation): RidePlace => ({
  mainText: address.split(',')[0] ?? address,
  secondaryText: address,
  address,
  lat: latitude,
  lng: longitude,
});

/** Not a place that a car can be sent to: see `isValidLocation`. */
const NOWHERE = { latitude: 0, longitude: 0 };

/** Whether a car will come for this check. One that was changed for another is being canceled. */
const isBooked = (orderId: string, booking: LyftUserBooking) =>
  booking.orderId === orderId &&
  !isLyftRideTerminal(booking.lyftRideStatus) &&
  !zelkStorage
    .getObject<CheckRide[]>(formerRidesKey(orderId))
    ?.some(({ bookingHandle }) => bookingHandle.bookingId === booking.bookingId);

const toCheckRide = ({ rideType, priceCents, pickupTimeMs, ...booking }: LyftUserBooking): CheckRide => ({
  bookingHandle: { bookingId: booking.bookingId, bookingToken: booking.bookingToken },
  isPaid: true,
  rideDetails: {
    rideType,
    rideTypeDetails: getLyftRideDetails(rideType),
    ...(priceCents !== undefined && { cost: { priceCents } }),
    origin: toPlace(booking.pickupLocation ?? { ...NOWHERE, address: 'The restaurant' }),
    destination: toPlace(booking.dropoffLocation ?? { ...NOWHERE, address: 'Your destination' }),
    ...(pickupTimeMs && { pickupTimeMs }),
  },
});

/** The member's ride with this check that was booked on another phone or before a logout. */
export const findBookedRide =
  (orderId: string) =>
  async (dispatch: AppDispatch): Promise<CheckRide | undefined> => {
    // A cached list may still hold a ride that was just removed.
    const query = ridesApi.endpoints.getLyftConciergeUserBookings.initiate(undefined, {
      forceRefetch: true,
      subscribe: false,
    });
    const { bookings } = await dispatch(query).unwrap();
    const found = bookings.findLast((booking) => isBooked(orderId, booking));
    return found && toCheckRide(found);
  };

/**
 * Shows such a ride with its check, so that no second car is called. Also in place of one that was removed there: it may
 * have been changed for another.
 */
export function useRestoredRide(orderId: string, { isMember }: { isMember: boolean }) {
  const dispatch = useAppDispatch();
  const [known] = useZelkObject<CheckRide>(rideKey(orderId));
  const { error: statusError } = useGetLyftConciergeBookingStatusByIdPublicQuery(
    known ? toHandle(known.bookingHandle) : skipToken,
  );
  // Whoever booked it as a guest and has signed in since doesn't pay for it with the check, and no car would come.
  const isLost = isNotFound(statusError) || known?.isPaid === false;
  const removedId = isLost ? known?.bookingHandle.bookingId : undefined;
  const skip = !isMember || (known !== undefined && removedId === undefined);
  const [tries, setTries] = useState(1);
  const [search, setSearch] = useState<{ orderId: string; tries: number; error?: unknown }>();
  useEffect(() => {
    if (skip) return undefined;
    let isCurrent = true;
    const finish = (error?: unknown) => isCurrent && setSearch({ orderId, tries, error });
    dispatch(findBookedRide(orderId)).then((found) => {
      const isSame = readCheckRide(orderId)?.bookingHandle.bookingId === removedId;
      if (isCurrent && isSame && (found || removedId)) storeCheckRide(orderId, found);
      finish();
    }, finish);
    return () => {
      isCurrent = false;
    };
  }, [skip, orderId, removedId, tries, dispatch]);
  const isSearching = !skip && (search?.orderId !== orderId || search.tries !== tries);
  const error = isSearching ? undefined : search?.error;
  const retry = () => setTries(tries + 1);
  useRetryFailed(!skip && error !== undefined, retry);
  return { isSearching, error, retry };
}

/** Kept on the device: after a reload, a diner who already has a car must not be offered another one. */
export function useCheckRide(orderId: string) {
  const [ride] = useZelkObject<CheckRide>(rideKey(orderId));
  const [formerRides = []] = useZelkObject<CheckRide[]>(formerRidesKey(orderId));
  const comingRide = useCheckRideStatus(ride?.bookingHandle) === 'canceled' ? undefined : ride;
  return {
    /** Also a canceled one, until the diner clears it. */
    ride,
    setRide: (next: CheckRide) => storeCheckRide(orderId, next),
    /** Not one that was booked since the press. */
    removeRide() {
      if (readCheckRide(orderId)?.bookingHandle.bookingId === ride?.bookingHandle.bookingId) storeCheckRide(orderId);
    },
    comingRide,
    formerRides,
    /** What a guest still pays for the ride. */
    unpaidCents: (comingRide?.isPaid === false && comingRide.rideDetails.cost?.priceCents) || ZERO_CENTS,
  };
}
