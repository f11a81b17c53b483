import { Secondary } from '@kit/screen/text';
import { useGetTripsQuery } from '@travel/trips/requests';
import { describeStaysAndRides, findTrip } from '@travel/trips/rules';

interface Props {
  tripId?: string;
  /** It is a stay that changes, so only the rides are told of. */
  isForStay?: boolean;
}

/** A hotel or a chauffeur doesn't learn that the flight or the stay is another one or none. */
export function StaysAndRidesNote({ tripId, isForStay = false }: Props) {
  const { currentData } = useGetTripsQuery(undefined, { skip: !tripId });
  const trip = tripId && findTrip(currentData?.trips ?? [], tripId);
  const others = trip && describeStaysAndRides(isForStay ? { ...trip, hotelBookings: [] } : trip);
  if (!others) return null;
  return <Secondary.Sm>{`This doesn’t change your ${others} for this trip.`}</Secondary.Sm>;
}
