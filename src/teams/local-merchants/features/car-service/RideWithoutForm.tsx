import { isNotFound } from '@core/services/errors/error-checks';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { FollowedRide } from './FollowedRide';
import { FormerRides } from './former-rides';
import type { CheckRideProps } from './types';

interface Props extends Pick<CheckRideProps, 'ride' | 'onRideRemoved'> {
  orderId?: string;
  failed: { error?: object; refetch: () => unknown };
}

/** A check's ride while its restaurant, or what that pays, is unknown. Only the form for another ride needs that. */
export function RideWithoutForm({ orderId = '', ride, onRideRemoved, failed }: Props) {
  const { error, refetch } = failed;
  const hasFailed = error !== undefined && !isNotFound(error);
  if (!ride && !hasFailed) return null;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Your ride" />
      <FormerRides orderId={orderId} />
      {ride ? (
        <FollowedRide ride={ride} onCleared={onRideRemoved} />
      ) : (
        <ErrorState title="We couldn’t load rides from here" onRetry={refetch} error={error} />
      )}
    </Box>
  );
}
