import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { SubmissionOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { showToast } from '@kit/toasts/show-toast';
import { useRef } from 'react';
import { trackInnMortgageClick, trackInnMortgageError } from './events';
import { recheckLoanHome, refreshLoan } from './submissions';

const UNKNOWN_TEXT = 'We couldn’t confirm the cancellation. Try again to make sure it went through.';
const REFUSED_TEXT = 'Your cancellation didn’t go through. Please try again.';

/** The confirm, success and error states of a cancel sheet. */
export function useCancellation<Answer>(
  options: SubmissionOptions<null, Answer>,
  events: { loanId: string; clickCode: string; errorCode: string },
) {
  const { submit, outcome, refusal, reset, isSubmitting } = useSubmission({
    ...options,
    recheck: () => recheckLoanHome(events.loanId),
    hasOwnUnknownMessage: true,
  });
  const { navigation } = useZelkNavigation();
  const wasClosed = useRef(false);
  return {
    isSubmitting,
    isDone: outcome?.kind === 'accepted',
    errorMessage: outcome?.kind === 'unknown' ? UNKNOWN_TEXT : refusal && getErrorMessage(refusal, 'Please try again.'),
    async confirm() {
      trackInnMortgageClick(events.clickCode, { loanId: events.loanId });
      wasClosed.current = false;
      const result = await submit(null);
      if (result.kind !== 'refused' && result.kind !== 'unknown') return;
      const { code: errorCode, message: errorMessage } = result.error;
      trackInnMortgageError(events.errorCode, { loanId: events.loanId, errorCode, errorMessage });
      if (!wasClosed.current && navigation.isFocused()) return;
      // The sheet or its page was left while the request ran, and silence would read as success.
      const title = result.kind === 'unknown' ? UNKNOWN_TEXT : REFUSED_TEXT;
      showToast({ title, type: 'negative', animationType: 'TOP' });
      refreshLoan();
      reset();
    },
    /** Call when the sheet closes. After an error the loan may no longer be as the screen shows it. */
    finish() {
      wasClosed.current = true;
      if (outcome && outcome.kind !== 'accepted') refreshLoan();
      reset();
    },
  };
}
