import { type CheckRide, describeRide, useCheckRideStatus } from '@core/features/rides/check-ride';
import { Button } from '@kit/controls/buttons/Button';
import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet, View } from 'react-native';
import { NeighborhoodCarServiceRideStatus } from '../ride-status/entries';
import { describeArrival } from './parts/fare-options';

interface Props {
  ride: CheckRide;
  onCleared: () => void;
  /** Offered until the car is called. */
  onEdit?: () => void;
}

/** What the diner gets: the car, its price and where it goes. */
function CardRideAdded({ ride, onEdit }: Pick<Props, 'ride' | 'onEdit'>) {
  const { rideTypeDetails, destination, fareEstimate, pickupTimeMs } = ride.rideDetails;
  const status = useCheckRideStatus(ride.bookingHandle);
  const isWaiting = status === 'scheduled';
  const column = useTextColumn();
  return (
    <Box flexDirection="row" alignItems="center" flexWrap="wrap" gap="between-md">
      <CoreImage source={{ uri: rideTypeDetails.imageSrc }} alt="" resizeMode="contain" style={styles.car} />
      <View style={column}>
        <Strong.Xxs>{describeRide(ride, status)}</Strong.Xxs>
        <Secondary.Sm mask>
          {isWaiting && !pickupTimeMs ? describeArrival(fareEstimate) : `To ${destination.mainText}`}
        </Secondary.Sm>
      </View>
      {isWaiting && onEdit && (
        <Button content="Edit" size="small" color="secondary" accessibilityLabel="Edit ride" onPress={onEdit} />
      )}
    </Box>
  );
}

/** The ride that was booked with a check, the same before and after the check is paid, until the diner clears its end. */
export const FollowedRide = ({ ride, onCleared, onEdit }: Props) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <Box gap="between-lg" testID="booked-ride">
      <NeighborhoodCarServiceRideStatus
        key={ride.bookingHandle.bookingId}
        bookingHandle={ride.bookingHandle}
        showClearButton
        onCleared={onCleared}
      />
      <Divider />
      <CardRideAdded ride={ride} onEdit={onEdit} />
    </Box>
  </Card>
);

const styles = StyleSheet.create({ car: { width: 48, height: 48, borderRadius: 8 } });
