import { useGetTripsQuery } from '@travel/trips/requests';
import { findTrip } from '@travel/trips/rules';

/** One trip from the member's cached trips. */
export function useTrip(tripId: string) {
  const query = useGetTripsQuery();
  return { query, trip: findTrip(query.currentData?.trips ?? [], tripId) };
}
