import { useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { isExternalMonthlyRecurrence } from '@core/features/mortgage/autopay';
import { PAYMENT_WINDOW_DAYS, useOneTimePaymentDateRange } from '@core/features/mortgage/dates';
import { paymentWindow } from '@core/features/mortgage/eastern-time';
import {
  useGetMortgageAutopayQuery,
  useGetMortgageFeeScheduleQuery,
  useGetMortgagePaymentRestrictionsQuery,
  useGetPaymentHistoryQuery,
} from '@core/features/mortgage/requests';
import { upcomingPayments } from '@core/features/mortgage/use-upcoming-payments';
import { isPaymentSourceBiweekly } from '@core/features/wallet/payment-labels';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { BeneathLoader } from '../../housing-checkout/parts/CheckoutLoader';
import { LoanFormView, LoanNotLoaded, LoanUnavailable } from '../../mortgage/parts/LoanView';
import { AUTOPAY_NOT_ALLOWED_MESSAGE, BIWEEKLY_CONTACT_MESSAGE, OTHER_AUTOPAY_MESSAGE } from '../../mortgage/texts';
import { MortgagePaymentConfetti, type Progress } from '../../mortgage-pay/parts/MortgagePaymentConfetti';
import { MortgageAutopaySetupContent } from '../parts/MortgageAutopaySetupContent';
import { type SetupInput, savedNotice } from '../use-autopay-setup';

const TITLE = 'Autopay';

/** Nobody authorizes a monthly charge before its fee, and what already pays the loan by itself, are known. */
function SetupWithRules(props: Pick<SetupInput, 'loan' | 'onProgress'>) {
  const { loanId } = props.loan;
  // Autopay's own window lies within this one and moves with the due date, which would reload the form.
  const { fromDate, toDate } = useOneTimePaymentDateRange();
  const [range] = useState({ fromDate, toDate });
  const [window] = useState(() => paymentWindow(0, PAYMENT_WINDOW_DAYS + 1));
  const fresh = { refetchOnMountOrArgChange: true };
  const state = useGetMortgageAutopayQuery({ loanId }, fresh);
  const rules = useGetMortgagePaymentRestrictionsQuery({ loanId, ...range, isAutopay: true }, fresh);
  const feeSchedule = useGetMortgageFeeScheduleQuery(undefined, fresh);
  const history = useGetPaymentHistoryQuery({ loanId, ...window }, fresh);
  const autopay = state.currentData;
  if (!autopay || !rules.currentData || !feeSchedule.data || !history.currentData) {
    return <LoanNotLoaded title={TITLE} queries={[state, rules, feeSchedule, history]} />;
  }
  if (autopay.externalAutopaymentConfig && !isExternalMonthlyRecurrence(autopay)) {
    return <LoanUnavailable title={TITLE} heading="This autopay can’t be moved to Zelk" text={OTHER_AUTOPAY_MESSAGE} />;
  }
  const isBiweekly = upcomingPayments(history.currentData.payments).some(({ paymentSource }) =>
    isPaymentSourceBiweekly(paymentSource),
  );
  if (isBiweekly && !autopay.autopaymentConfig) {
    return <LoanUnavailable title={TITLE} heading="You’re on a bi-weekly schedule" text={BIWEEKLY_CONTACT_MESSAGE} />;
  }
  if (!autopay.isAllowed) {
    return (
      <LoanUnavailable
        title={TITLE}
        heading="Zelk autopay isn’t available right now"
        text={AUTOPAY_NOT_ALLOWED_MESSAGE}
      />
    );
  }
  return (
    <MortgageAutopaySetupContent
      {...props}
      title={TITLE}
      autopay={autopay}
      restrictions={rules.currentData.restrictions}
    />
  );
}

export default function MortgageAutopaySetup() {
  const showConfirmation = useShowConfirmation();
  const [progress, setProgress] = useState<Progress>();
  function finish() {
    showToast({
      title: savedNotice(progress?.isEditingAutopay),
      type: 'positive',
      animationType: 'TOP',
      duration: 3000,
    });
    showConfirmation('MortgageAutopaySettings', undefined);
    // Whoever has left may come back to this form.
    setProgress(undefined);
  }
  return (
    <>
      <BeneathLoader isCovered={Boolean(progress?.paymentMethodId)}>
        <LoanFormView title={TITLE}>{(loan) => <SetupWithRules loan={loan} onProgress={setProgress} />}</LoanFormView>
      </BeneathLoader>
      <MortgagePaymentConfetti {...progress} isLoading={progress !== undefined} onAnimationComplete={finish} />
    </>
  );
}
