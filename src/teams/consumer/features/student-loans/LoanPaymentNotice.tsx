import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useLoanPaymentLookUp } from './use-pay-student-loan';

export const LoanPaymentNotice = () => (
  <OpenAttemptNotice
    submission={useLoanPaymentLookUp()}
    noun="loan payment"
    advice="Check your loans before you pay again."
  />
);
