import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { CheckRide } from '@core/features/rides/check-ride';
import type { useRideSubmission } from './booking';

interface Props {
  submission: ReturnType<typeof useRideSubmission>;
  ride?: CheckRide;
}

/** Says that a booking's outcome is unknown. Once it is found, the ride itself takes the place of this notice. */
export const RideAttemptNotice = ({ submission, ride }: Props) => (
  <OpenAttemptNotice
    key={ride?.bookingHandle.bookingId}
    submission={submission}
    noun="ride"
    advice="We’re checking with our ride partner. If you try again, only one car will come."
  />
);
