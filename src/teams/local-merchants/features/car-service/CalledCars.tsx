import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useInvitedRides } from '@core/features/rides/invited-rides';
import { isLyftRideTerminal } from '@core/features/rides/rules';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { RunningChauffeurRow } from '../ride-status/RunningChauffeurRow';
import { RunningRideRow } from '../ride-status/RunningRideRow';
import { isAwaitedInVain, useFollowedRides, useScheduleCarService } from './accessors';

/** Each is looked up whenever the home feed opens, and the earlier ones are over. */
const MOST_CHAUFFEURS = 2;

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

  const rides = useFollowedRides([...onDemandRides, ...scheduledRides, ...canceledRides, ...invitedRides]);
  const chauffeurs = invited.filter(([, booking]) => booking?.isChauffeur).slice(-MOST_CHAUFFEURS);
  const openInvitation = (rideshareOfferCode: string) => navigateTo('RideInvitationScreen', { rideshareOfferCode });
  return (
    <>
      {rides.map((ride) => {
        const code = findCode(ride);
        return (
          <RunningRideRow
            key={ride.bookingId}
            bookingHandle={ride}
            isAwaited={isAwaitedInVain(ride)}
            destination={ride.dropoffLocation?.address.split(',')[0]}
            onPress={() =>
              code ? openInvitation(code) : navigateTo('NeighborhoodHome', { category: TabIds.RIDE_SHARE })
            }
          />
        );
      })}
      {chauffeurs.map(
        ([code, booking]) =>
          booking && (
            <RunningChauffeurRow key={booking.bookingId} bookingHandle={booking} onPress={() => openInvitation(code)} />
          ),
      )}
    </>
  );
}
