import { useGetTripsQuery } from '@travel/trips/requests';
import { findTrip } from '@travel/trips/rules';

/** One trip from the member's cached trips. */
export function useTrip(tripId: string) {
  // A link may lead to a trip or a proposal that is newer than the list.
  const query = useGetTripsQuery(undefined, { refetchOnMountOrArgChange: 20, refetchOnFocus: true });
  return { query, trip: findTrip(query.currentData?.trips ?? [], tripId) };
}
