import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { LookUpOptions } from '@core/services/submission/types';

interface Props<Answer> {
  submission: LookUpOptions<Answer>;
  noun: 'flight' | 'stay' | 'ride';
}

/** A booking whose outcome isn't known yet, also after a reload in the middle of it. */
export const UnfinishedBooking = <Answer,>({ submission, noun }: Props<Answer>) => (
  <OpenAttemptNotice
    submission={submission}
    noun="booking"
    advice={`Check your trips before you book this ${noun} again.`}
  />
);

/** The same for a cancellation, on the booking's own page. */
export const UnfinishedCancellation = <Answer,>({ submission, noun }: Props<Answer>) => (
  <OpenAttemptNotice
    submission={submission}
    noun="cancellation"
    advice={`Check here whether your ${noun} was canceled before you try again.`}
  />
);
