import { answerPrompt, getPrompt } from '@core/services/submission/prompts';
import type { LookUpOptions } from '@core/services/submission/types';
import { useState } from 'react';

/**
 * Leads from a checkout to the receipt once a booking whose answer was lost turns out to have gone through. If the
 * filled form stayed, another press would book again.
 */
export function useFoundBooking<Answer>(
  lookUp: LookUpOptions<Answer>,
  showReceipt: (booking: Answer) => void,
): LookUpOptions<Answer> {
  const [openedAt] = useState(Date.now);
  return {
    ...lookUp,
    onAccepted(booking, found) {
      // A booking from before this checkout was opened only gets a notice.
      if (booking && found && found.lastSentAt >= openedAt) {
        if (getPrompt()?.kind === 'unknown') answerPrompt(false);
        showReceipt(booking);
      }
      return lookUp.onAccepted?.(booking, found);
    },
  };
}
