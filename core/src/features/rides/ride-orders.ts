import { memberKey } from '@core/features/auth/member-keys';

// The home feed reads both at start, so this file imports nothing of the rides.

/** The restaurant orders with a ride. */
export const rideOrdersKey = () => memberKey('rides.orders');

/** `true` once the member has called a car on this device. Whoever never did needs no look-up of rides. */
export const hasCalledCarKey = () => memberKey('rides.car-service');

export interface CalledCar {
  bookingId: string;
  calledAt: number;
}

/** The car that the member called last on this device. */
export const latestCarKey = () => memberKey('rides.latest-car');
