import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { useLoanPaymentLookUp } from './use-pay-student-loan';

export function LoanPaymentNotice() {
  const submission = useLoanPaymentLookUp();
  if (useSubmissionStatus(submission.name).isSubmitting) return null;
  return <OpenAttemptNotice submission={submission} noun="payment" advice="Check your loans before you pay again." />;
}
