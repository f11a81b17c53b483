import { formatCurrencyFromCents } from '@core/features/checkout/rules';
import type { CheckRide } from '@core/features/rides/check-ride';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ZelkCarServiceStatus } from '../ride-status/entries';
import { OfferDetails } from './parts/OfferDetails';

interface Props {
  ride: CheckRide;
  onCleared: () => void;
}

/** The ride that was booked with a check, until the diner clears its end. */
export default function FollowedRide({ ride, onCleared }: Props) {
  const { destination, rideTypeDetails, cost } = ride.rideDetails;
  const price = cost.priceCents > 0 ? formatCurrencyFromCents(cost.priceCents) : 'Complimentary';
  return (
    <Box testID="booked-ride">
      <SectionHeading title="Your ride" />
      <Card layout="dense" shadowMode="xSmallBottom">
        <Box gap="between-md">
          <OfferDetails title={`To ${destination.mainText}`} subtitle={`${rideTypeDetails.title} · ${price}`} />
          <ZelkCarServiceStatus bookingHandle={ride.bookingHandle} showClearButton onCleared={onCleared} />
        </Box>
      </Card>
    </Box>
  );
}
