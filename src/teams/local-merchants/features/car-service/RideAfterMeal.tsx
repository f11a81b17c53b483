import { useCheckRide } from '@core/features/rides/check-ride';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { FollowedRide } from './FollowedRide';
import { useRideSubmission } from './form/booking';
import { RideAttemptNotice } from './form/RideAttemptNotice';
import { FormerRides, useRideReplacement } from './former-rides';

/** The ride that was booked with a check, now that the check is paid and the car is called. */
export default function RideAfterMeal({ orderId }: { orderId: string }) {
  const { ride, setRide, removeRide, formerRides } = useCheckRide(orderId);
  // A change of the ride may turn out to have been booked only now.
  const keepRide = useRideReplacement(orderId, ride, setRide);
  const submission = useRideSubmission({ orderId, ride, onBooked: keepRide });
  return (
    <Box gap="between-sm">
      {(ride || formerRides.length > 0) && <SectionHeading title="Your ride" />}
      <RideAttemptNotice submission={submission} ride={ride} />
      <FormerRides orderId={orderId} />
      {ride && <FollowedRide ride={ride} onCleared={removeRide} />}
    </Box>
  );
}
