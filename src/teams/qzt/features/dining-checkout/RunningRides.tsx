import { useRide } from '@app/teams/local-merchants/features/ride-status/use-ride';
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { type CheckRide, useCheckRide } from '@core/features/rides/check-ride';
import { getSubtitle, getTitle } from '@core/features/rides/rideshare-status';
import { isLyftRideTerminal } from '@core/features/rides/rules';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { View } from 'react-native';
import { isOpen } from './open-visits';

function RunningRide({ orderId, ride }: { orderId: string; ride: CheckRide }) {
  const { navigateTo } = useZelkNavigation();
  const { status, view } = useRide(ride.bookingHandle);
  const visits = useGetDiningVisitsQuery().currentData?.visits ?? [];
  // Until the diner has paid, the way to the ride is the way to the check.
  const isAtTable = visits.some((found) => {
    const { visit } = found;
    return visit.orderId === orderId && isOpen(found) && !visit.paidAmountCents;
  });
  const rideDetails = status.kind === 'ride' ? status.ride : undefined;
  const isHidden = isAtTable || isLyftRideTerminal(rideDetails?.status);
  return (
    // Out of the layout, so that it leaves no gap. That also ends the polling.
    <View ref={view} style={isHidden && { display: 'none' }}>
      {rideDetails && !isHidden && (
        <RowGroup title="Your ride">
          <LinkRow
            icon="car-front-fill"
            title={getTitle({ rideDetails })}
            note={getSubtitle({ rideDetails }) || `To ${ride.rideDetails.destination.mainText}`}
            onPress={() => navigateTo('DiningRide', { orderId })}
          />
        </RowGroup>
      )}
    </View>
  );
}

function RideOfOrder({ orderId }: { orderId: string }) {
  const { ride } = useCheckRide(orderId);
  return ride && <RunningRide key={ride.bookingHandle.bookingId} orderId={orderId} ride={ride} />;
}

/** For the home feed: the way back to a ride that was booked with a check, until it is over. */
export default function RunningRides({ orderIds }: { orderIds: string[] }) {
  return orderIds.map((orderId) => <RideOfOrder key={orderId} orderId={orderId} />);
}
