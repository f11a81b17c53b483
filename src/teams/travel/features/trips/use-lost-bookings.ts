import { useLostBookingsRead } from '@app/shared/notices/lost-bookings-read';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { findLostBooking } from '@travel/trips/lost-bookings';
import type { Trip } from '@travel/trips/types';

/** Finds what a partner called off of a trip, until the member has opened the trip. */
export function useLostBookings() {
  const readIds = useLostBookingsRead();
  const now = useTimestamp({ every: MINUTE_MS });
  return (trip: Trip) => findLostBooking(trip, now, readIds);
}
