import { memberKey } from '@core/features/auth/member-keys';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';
import { findLostBooking } from '@travel/trips/lost-bookings';
import type { Trip } from '@travel/trips/types';

const readKey = () => memberKey('trips.lost-bookings-read');

/** Finds what a partner called off of a trip, until the member has opened the trip. */
export function useLostBookings() {
  const [readIds] = useZelkObject<string[]>(readKey());
  const now = useTimestamp({ every: MINUTE_MS });
  return (trip: Trip) => findLostBooking(trip, now, readIds);
}

export function keepLostBookingRead(id: string) {
  zelkStorage.setObject(readKey(), [...(zelkStorage.getObject<string[]>(readKey()) ?? []), id]);
}
