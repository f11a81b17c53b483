import { useGetTripsQuery } from '@travel/trips/requests';

/** One trip from the member's cached trips. */
export function useTrip(tripId: string) {
  const query = useGetTripsQuery();
  return { query, trip: query.currentData?.trips.find(({ id }) => id === tripId) };
}
