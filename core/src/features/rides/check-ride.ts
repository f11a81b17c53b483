import { memberKey } from '@core/features/auth/member-keys';
import { ZERO_CENTS } from '@core/services/format/money';
import { useZelkObject } from '@platform/key-value/zelk-storage';
import { skipToken } from '@reduxjs/toolkit/query';
import { useGetLyftConciergeBookingStatusByIdPublicQuery, useGetLyftConciergeRideByIdPublicQuery } from './requests';
import type { RideTypeDetails } from './ride-types';
import type {
  BookingHandle,
  DiscountedCost,
  LyftFareEstimate,
  LyftRideTypeEnum,
  PassengerDetails,
  RidePlace,
} from './types';

/** A ride that was booked with a restaurant's check. */
export interface CheckRide {
  bookingHandle: BookingHandle;
  /** A guest pays together with the check. */
  isPaid: boolean;
  rideDetails: {
    rideType: LyftRideTypeEnum;
    rideTypeDetails: RideTypeDetails;
    cost: DiscountedCost;
    offer?: unknown;
    passenger: PassengerDetails;
    origin: RidePlace;
    destination: RidePlace;
    fareEstimate?: LyftFareEstimate;
  };
}

function useIsCanceled(handle?: BookingHandle): boolean {
  const { rideId } = useGetLyftConciergeBookingStatusByIdPublicQuery(handle ?? skipToken).currentData ?? {};
  const { currentData } = useGetLyftConciergeRideByIdPublicQuery(
    handle && rideId ? { rideId, bookingToken: handle.bookingToken } : skipToken,
  );
  return currentData?.status === 'canceled';
}

/** Kept on the device: after a reload, a diner who already has a car must not be offered another one. */
export function useCheckRide(orderId: string) {
  const [ride, setRide] = useZelkObject<CheckRide>(memberKey(`rides.check.${orderId}`));
  const isCanceled = useIsCanceled(ride?.bookingHandle);
  const comingRide = isCanceled ? undefined : ride;
  return {
    /** Also a canceled one, until the diner clears it. */
    ride,
    setRide,
    comingRide,
    /** What a guest still pays for the ride. */
    unpaidCents: comingRide && !comingRide.isPaid ? comingRide.rideDetails.cost.priceCents : ZERO_CENTS,
  };
}
