import { useCheckRide } from '@core/features/rides/check-ride';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { FollowedRide } from './FollowedRide';
import { FormerRides } from './former-rides';

/** The ride that was booked with a check, now that the check is paid and the car is called. */
export default function RideAfterMeal({ orderId }: { orderId: string }) {
  const { ride, setRide } = useCheckRide(orderId);
  return (
    <Box gap="between-sm">
      <SectionHeading title="Your ride" />
      <FormerRides orderId={orderId} />
      {ride && <FollowedRide ride={ride} onCleared={() => setRide(undefined)} />}
    </Box>
  );
}
