import { useToday } from '@core/services/time/use-time';
import { useGetTripsQuery } from '@travel/trips/requests';
import { getUpcomingAndPastTrips, groupTrips, lacksTrips } from '@travel/trips/rules';
import type { Trip } from '@travel/trips/types';

const NO_TRIPS: Trip[] = [];

function useAllTrips(isAuthenticated: boolean) {
  const { currentData, isLoading, isFetching, error, refetch } = useGetTripsQuery(undefined, {
    skip: !isAuthenticated,
    // Whoever got no answer to a booking looks here whether it was made.
    refetchOnMountOrArgChange: true,
    refetchOnFocus: true,
  });
  return {
    trips: currentData?.trips ?? NO_TRIPS,
    /** False until the first answer. */
    isKnown: currentData !== undefined,
    /** One of them couldn't be read. */
    isIncomplete: currentData !== undefined && lacksTrips(currentData),
    isLoading: isLoading || isFetching,
    error,
    refetch,
  };
}

/** The member's trips on the Travel tab. */
export function useTrips({ isAuthenticated }: { isAuthenticated: boolean }) {
  const { trips, ...query } = useAllTrips(isAuthenticated);
  return { ...getUpcomingAndPastTrips(trips, useToday()), ...query };
}

/** The member's trips in the groups of the trips list. */
export function useActiveAndCancelledTrips({ isAuthenticated }: { isAuthenticated: boolean }) {
  const { trips, ...query } = useAllTrips(isAuthenticated);
  return { ...groupTrips(trips, useToday()), ...query };
}
