import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { FitnessBookingRecord } from '@core/features/fitness/types';
import type { LookUpOptions } from '@core/services/submission/types';

/** A booking whose answer was lost, and then what became of it. */
export const LostBookingNotice = ({ submission }: { submission: LookUpOptions<Partial<FitnessBookingRecord>> }) => (
  <OpenAttemptNotice
    submission={submission}
    noun="booking"
    advice="We’re checking with the studio. You won’t be charged twice."
  />
);
