import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { getScreenKey } from '@core/services/submission/finished-screens';
import { withdrawUnknown } from '@core/services/submission/prompts';
import type { LookUpOptions } from '@core/services/submission/types';

interface Props<Answer> {
  submission: LookUpOptions<Answer>;
  noun: 'flight' | 'stay' | 'ride';
}

interface BookingProps<Answer> extends Props<Answer> {
  /** For the checkout: leads on from what was booked there. If the filled form stayed, another press would book again. */
  showReceipt?: (booking: Answer) => void;
}

/** A booking whose outcome isn't known yet, also after a reload in the middle of it. */
export const UnfinishedBooking = <Answer,>({ submission, noun, showReceipt }: BookingProps<Answer>) => (
  <OpenAttemptNotice
    submission={{
      ...submission,
      onAccepted(booking, found) {
        // What was booked on another screen, or before a reload, only gets the notice.
        if (showReceipt && booking && found?.screenKey === getScreenKey()) {
          withdrawUnknown(submission.name);
          showReceipt(booking);
        }
        return submission.onAccepted?.(booking, found);
      },
    }}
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
