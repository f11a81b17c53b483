import { Secondary } from '@kit/screen/text';
import { useGetTripsQuery } from '@travel/trips/requests';
import { describeStaysAndRides, findTrip } from '@travel/trips/rules';

/** A hotel or a chauffeur doesn't learn that the flight is another one or none. */
export function StaysAndRidesNote({ tripId }: { tripId?: string }) {
  const { currentData } = useGetTripsQuery(undefined, { skip: !tripId });
  const trip = tripId && findTrip(currentData?.trips ?? [], tripId);
  const others = trip && describeStaysAndRides(trip);
  if (!others) return null;
  return <Secondary.Sm>{`This doesn’t change your ${others} for this trip.`}</Secondary.Sm>;
}
