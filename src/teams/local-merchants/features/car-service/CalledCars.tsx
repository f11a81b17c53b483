import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { RunningRideRow } from '../ride-status/RunningRideRow';
import { useFollowedRides, useScheduleCarService } from './accessors';

/** For the home feed: the way back to cars that were called without a restaurant's check, until their rides are over. */
export default function CalledCars() {
  const { navigateTo } = useZelkNavigation();
  const { onDemandRides, scheduledRides } = useScheduleCarService();
  return useFollowedRides([...onDemandRides, ...scheduledRides]).map((ride) => (
    <RunningRideRow
      key={ride.bookingId}
      bookingHandle={ride}
      destination={ride.dropoffLocation?.address.split(',')[0]}
      onPress={() => navigateTo('NeighborhoodHome', { category: TabIds.RIDE_SHARE })}
    />
  ));
}
