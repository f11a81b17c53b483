import { useLostBookingsRead } from '@app/shared/notices/lost-bookings-read';
import { RunningRideRow } from '@app/teams/local-merchants/features/ride-status/RunningRideRow';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { type CheckRide, useCheckRide } from '@core/features/rides/check-ride';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { toInstant } from '@core/services/time/date-time';
import { HOUR_MS } from '@core/services/time/durations';
import { useSelector } from 'react-redux';
import { hasPaidShare, isOpen } from './open-visits';

/** From the first drink until nobody waits for a car anymore. */
const LONGEST_EVENING_MS = 6 * HOUR_MS;

function RunningRide({ orderId, ride }: { orderId: string; ride: CheckRide }) {
  const { navigateTo } = useZelkNavigation();
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const visits = useGetDiningVisitsQuery(undefined, { skip: !isAuthenticated }).currentData?.visits ?? [];
  const found = visits.find(({ visit }) => visit.orderId === orderId);
  const startsAt = found?.visit.startsAt;
  // Nobody knows when a guest's dinner began.
  const awaitedSinceMs = startsAt ? toInstant(startsAt) : ride.paidAtMs;
  // Until the diner has paid, the way to the ride is the way to the check.
  const isAtTable = found !== undefined && isOpen(found) && !hasPaidShare(found);
  return (
    <RunningRideRow
      bookingHandle={ride.bookingHandle}
      destination={ride.rideDetails.destination.mainText}
      awaitedUntilMs={awaitedSinceMs && awaitedSinceMs + LONGEST_EVENING_MS}
      isHidden={isAtTable}
      onPress={() => navigateTo('DiningRide', { orderId })}
    />
  );
}

function RideOfOrder({ orderId }: { orderId: string }) {
  const { ride, comingRide } = useCheckRide(orderId);
  const isRead = useLostBookingsRead().includes(ride?.bookingHandle.bookingId ?? '');
  // No car comes for a guest who hasn't paid the check.
  if (!ride || isRead || comingRide?.isPaid === false) return null;
  return <RunningRide key={ride.bookingHandle.bookingId} orderId={orderId} ride={ride} />;
}

/** For the home feed: the way back to a ride that was booked with a check, until it is over. */
export default function RunningRides({ orderIds }: { orderIds: string[] }) {
  return orderIds.map((orderId) => <RideOfOrder key={orderId} orderId={orderId} />);
}
