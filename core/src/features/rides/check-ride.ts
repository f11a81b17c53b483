import { memberKey } from '@core/features/auth/member-keys';
import { useZelkObject } from '@platform/key-value/zelk-storage';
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

/** Kept on the device: after a reload, a diner who already has a car must not be offered another one. */
export function useCheckRide(orderId: string) {
  const [ride, setRide] = useZelkObject<CheckRide>(memberKey(`rides.check.${orderId}`));
  return { ride, setRide };
}
