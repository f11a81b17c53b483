import type { ConciergeMessageCard } from '@core/features/concierge/types';
import { hasBegun, hasEnded, type RideBooking, rideBookings } from '../../rides/bookings.ts';
import { screenCard } from '../cards.ts';
import type { Question, Reply } from './types.ts';

const RIDES = 'neighborhood/categories/RIDESHARE.CATEGORY';

/** A ride that was booked with a restaurant's check shows with the check, the others in Rides. */
const toCard = ({ dropoff, meal }: RideBooking): ConciergeMessageCard =>
  screenCard(
    { title: `Ride to ${dropoff.address.split(',')[0]}`, icon: 'car-front-fill' },
    'View ride',
    meal ? `dining?orderId=${meal.orderId}` : RIDES,
  );

export function answerRide({ world, memberId }: Question): Reply {
  const rides = rideBookings(world).filter(
    (ride) => ride.memberId === memberId && !ride.isDeleted && !hasEnded(world, ride),
  );
  if (rides.length === 0) {
    const card = screenCard({ title: 'Rides', icon: 'car-front-fill' }, 'Call a car', RIDES);
    return { text: 'I don’t see a ride booked for you right now.', cards: [card] };
  }
  const isUnderWay = rides.every((ride) => hasBegun(world, ride));
  const text = isUnderWay
    ? 'You’re already on your way, so this ride can’t be canceled anymore.'
    : 'Here’s your ride. Open it to see where your driver is, or to cancel until you’re picked up.';
  return { text, cards: rides.map(toCard) };
}
