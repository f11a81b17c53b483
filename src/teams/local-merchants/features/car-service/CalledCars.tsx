import { useLostBookingsRead } from '@app/shared/notices/lost-bookings-read';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { keepInvitedRide, useInvitedRides } from '@core/features/rides/invited-rides';
import { isLyftRideTerminal } from '@core/features/rides/rules';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { RunningChauffeurRow } from '../ride-status/RunningChauffeurRow';
import { RunningRideRow } from '../ride-status/RunningRideRow';
import { getAwaitedUntil, isAwaitedInVain, useFollowedRides, useScheduleCarService } from './accessors';

/** For the home feed: the way back to cars that were called without a restaurant's check, until their rides are over. */
export default function CalledCars() {
  const { navigateTo } = useZelkNavigation();
  const { onDemandRides, scheduledRides, canceledRides, allRides } = useScheduleCarService();
  const invited = Object.entries(useInvitedRides());
  const findCode = ({ bookingId }: { bookingId: string }) =>
    invited.find(([, booking]) => booking?.bookingId === bookingId)?.[0];
  const invitedRides = allRides.filter(
    (ride) => findCode(ride) && (!isLyftRideTerminal(ride.lyftRideStatus) || isAwaitedInVain(ride)),
  );

  const readIds = useLostBookingsRead();
  const rides = useFollowedRides([...onDemandRides, ...scheduledRides, ...canceledRides, ...invitedRides]).filter(
    ({ bookingId }) => !readIds.includes(bookingId),
  );
  const openInvitation = (rideshareOfferCode: string) => navigateTo('RideInvitationScreen', { rideshareOfferCode });
  return (
    <>
      {rides.map((ride) => {
        const code = findCode(ride);
        return (
          <RunningRideRow
            key={ride.bookingId}
            isListed
            bookingHandle={ride}
            awaitedUntilMs={getAwaitedUntil(ride)}
            destination={ride.dropoffLocation?.address.split(',')[0]}
            onPress={() =>
              code ? openInvitation(code) : navigateTo('NeighborhoodHome', { category: TabIds.RIDE_SHARE })
            }
          />
        );
      })}
      {invited.map(
        ([code, booking]) =>
          booking?.isChauffeur && (
            <RunningChauffeurRow
              key={booking.bookingId}
              bookingHandle={booking}
              onPress={() => openInvitation(code)}
              // Or each would be looked up whenever the home feed opens, for good.
              onOver={() => keepInvitedRide(code, { ...booking, isChauffeur: false })}
            />
          ),
      )}
    </>
  );
}
