import type { ConciergeMessageCard } from '@core/features/concierge/types';
import { chauffeurBookings, stageOf as chauffeurStageOf } from '../../blacklane/bookings.ts';
import { hasEnded, type RideBooking, rideBookings, type Stage, stageOf } from '../../rides/bookings.ts';
import { cityAt } from '../../town/cities.ts';
import { screenCard } from '../cards.ts';
import type { UpcomingBooking } from './bookings.ts';
import type { Question, Reply } from './types.ts';

const RIDES = 'neighborhood/categories/RIDESHARE.CATEGORY';

/** A ride that was booked with a restaurant's check or an invitation shows there, the others in Rides. */
function pathOf({ meal, offerCode }: RideBooking): string {
  if (meal) return `dining?orderId=${meal.orderId}`;
  return offerCode ? `rides/invitation/${offerCode}` : RIDES;
}

const ICON = 'car-front-fill';
const titleOf = ({ dropoff }: RideBooking) => `Ride to ${dropoff.address.split(',')[0]}`;

const toCard = (ride: RideBooking): ConciergeMessageCard =>
  screenCard({ title: titleOf(ride), icon: ICON }, 'View ride', pathOf(ride));

const ridesOf = ({ world, memberId }: Question) =>
  rideBookings(world).filter((ride) => ride.memberId === memberId && !ride.isDeleted && !hasEnded(world, ride));

const chauffeurRides = ({ world, memberId }: Question): ConciergeMessageCard[] =>
  chauffeurBookings(world)
    .filter((ride) => ride.memberId === memberId && !ride.canceled && !ride.isRejected)
    .filter((ride) => chauffeurStageOf(world, ride).stage !== 'finished')
    .map(({ id, dropoff }) => {
      const title = dropoff ? `Chauffeur to ${dropoff.address.split(',')[0]}` : 'Chauffeur by the hour';
      return screenCard({ title, icon: ICON }, 'View ride', `travel/blacklane/${id}`);
    });

export const plannedRides = (question: Question): UpcomingBooking[] =>
  ridesOf(question).flatMap((ride) => {
    const { pickupTimeMs } = ride.quote;
    const { timeZone } = cityAt(ride.pickup) ?? {};
    if (!pickupTimeMs || !timeZone) return [];
    const startsAt = new Date(pickupTimeMs).toISOString();
    return { startsAt, title: titleOf(ride), timeZone, icon: ICON, path: pathOf(ride), label: 'View ride' };
  });

/** The app cancels a ride only until its car is called. */
function describe(stages: Stage[]): string {
  if (stages.includes('waiting')) return 'Here’s your ride. You can cancel it there until your car is called.';
  if (stages.every((stage) => stage === 'riding')) {
    return 'You’re already on your way, so this ride can’t be canceled anymore.';
  }
  return 'Your car has been called, so this ride can’t be canceled in the app anymore. Open it to call or text your driver.';
}

export function answerRide(question: Question): Reply {
  const rides = ridesOf(question);
  const chauffeurs = chauffeurRides(question);
  if (chauffeurs.length > 0) {
    const text = 'Open your ride to see where it stands and whether you can still cancel it.';
    return { text, cards: [...chauffeurs, ...rides.map(toCard)] };
  }
  if (rides.length === 0) {
    const card = screenCard({ title: 'Rides', icon: ICON }, 'Call a car', RIDES);
    return { text: 'I don’t see a ride booked for you right now.', cards: [card] };
  }
  const stages = rides.map((ride) => stageOf(question.world, ride).stage);
  return { text: describe(stages), cards: rides.map(toCard) };
}
