import { type CheckRide, storeCheckRide } from '@core/features/rides/check-ride';
import { getLyftRideDetails } from '@core/features/rides/ride-types';

export const RIDE_HOME = {
  rideType: 'lyft',
  rideTypeDetails: getLyftRideDetails('lyft'),
  cost: { priceCents: 1240 },
  origin: { mainText: 'Lina' },
  destination: { mainText: 'Home' },
} as CheckRide['rideDetails'];

interface Details {
  bookingId?: string;
  paidAtMs?: number;
}

/** A ride home that was booked with the check of an order. */
export const storeRideHome = (orderId: string, isPaid: boolean, { bookingId = 'b', paidAtMs }: Details = {}) =>
  storeCheckRide(orderId, {
    bookingHandle: { bookingId, bookingToken: 't' },
    isPaid,
    paidAtMs,
    rideDetails: RIDE_HOME,
  });
