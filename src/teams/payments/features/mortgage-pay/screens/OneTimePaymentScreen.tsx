import { SUBMITTED, useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { PAYMENT_WINDOW_DAYS, useOneTimePaymentDateRange } from '@core/features/mortgage/dates';
import { paymentWindow } from '@core/features/mortgage/eastern-time';
import {
  useGetMortgageFeeScheduleQuery,
  useGetMortgagePaymentRestrictionsQuery,
  useGetPaymentHistoryQuery,
} from '@core/features/mortgage/requests';
import type { MortgagePaymentRecord, MortgagePaymentRestrictions } from '@core/features/mortgage/types';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useState } from 'react';
import { BeneathLoader } from '../../housing-checkout/parts/CheckoutLoader';
import { LoanFormView, LoanNotLoaded, LoanNotPayable, LoanUnavailable } from '../../mortgage/parts/LoanView';
import { amountsForEdit, isMonthly, isOneTime, isScheduled } from '../../mortgage/rules';
import { keyOfNewPayment } from '../../mortgage/submissions';
import { useLoanPayableStatus } from '../../mortgage/use-loan';
import { MortgagePaymentConfetti, type Progress } from '../parts/MortgagePaymentConfetti';
import { MortgagePaymentMethodLoader } from '../parts/MortgagePaymentMethod';
import { PaymentDateSectionLoader } from '../parts/PaymentDateSection';
import { PaymentForm } from '../parts/PaymentForm';
import { usePaymentDate } from '../use-payment-date';
import type { FormInput, KeptPayment } from '../use-payment-form';
import { usePreSelectPaymentMethod } from '../use-payment-method';
import { useCreatePaymentSummary, useEditPaymentSummary } from '../use-payment-summary';

type Props = Pick<FormInput, 'loan' | 'showOnlyAdditional' | 'onProgress'> & { title: string };
type FormProps = Props & { restrictions: MortgagePaymentRestrictions };

const loading = (
  <>
    <PaymentDateSectionLoader />
    <MortgagePaymentMethodLoader />
  </>
);

function NewPayment({ restrictions, ...props }: FormProps) {
  const { loan, showOnlyAdditional } = props;
  const { choice: left, choose: keep } = useKeptChoice<KeptPayment>(
    `${keyOfNewPayment(loan.loanId)}${showOnlyAdditional ? 'principal' : ''}`,
    {},
  );
  // Once its day has passed, the payment starts anew.
  const { fromDate: today } = useOneTimePaymentDateRange();
  const kept: KeptPayment = left.day && left.day < today ? {} : left;
  const choice = usePaymentDate(restrictions, {
    date: kept.day,
    mode: showOnlyAdditional ? 'additional' : undefined,
    wantedMode: kept.mode,
  });
  const summary = useCreatePaymentSummary({
    loanBalance: loan.balance,
    includeContractualPayment: choice.paymentMode === 'contractual',
    initialAdditionalPrincipal: kept.principal,
    initialAdditionalEscrow: kept.escrow,
  });
  return <PaymentForm {...props} choice={choice} summary={summary} kept={kept} onLeave={keep} />;
}

function EditedPayment({ restrictions, edited, ...props }: FormProps & { edited: MortgagePaymentRecord }) {
  const { paymentDate, paymentAccountId } = edited;
  const mode = isMonthly(edited) ? 'contractual' : 'additional';
  const choice = usePaymentDate(restrictions, { date: paymentDate, mode });
  const { fees, ...amounts } = amountsForEdit(edited, props.loan.balance);
  const summary = useEditPaymentSummary({
    loanBalance: props.loan.balance,
    includeContractualPayment: mode === 'contractual',
    ...amounts,
  });
  const { validPaymentAccounts } = useWallet('mortgage');
  usePreSelectPaymentMethod({ paymentAccountId, allPaymentMethods: validPaymentAccounts, isEditMode: true });
  return <PaymentForm {...props} choice={choice} summary={summary} edited={{ ...edited, fees }} />;
}

/** Nobody is asked to pay before the day's rules and the fees are known. */
function PaymentWithRules({ editPaymentId, ...props }: Props & { editPaymentId?: string }) {
  const { title } = props;
  const { loanId } = props.loan;
  const { isLoanNotPayable } = useLoanPayableStatus();
  const { fromDate, toDate } = useOneTimePaymentDateRange();
  const [range] = useState({ fromDate, toDate });
  const [window] = useState(() => paymentWindow(0, PAYMENT_WINDOW_DAYS + 1));
  const fresh = { refetchOnMountOrArgChange: true };
  const rules = useGetMortgagePaymentRestrictionsQuery({ loanId, ...range, editPaymentId }, fresh);
  const feeSchedule = useGetMortgageFeeScheduleQuery(undefined, fresh);
  const history = useGetPaymentHistoryQuery({ loanId, ...window }, { ...fresh, skip: !editPaymentId });

  if (isLoanNotPayable) return <LoanNotPayable title={title} />;
  if (!rules.currentData || !feeSchedule.data || (editPaymentId && !history.currentData)) {
    return <LoanNotLoaded title={title} queries={[rules, feeSchedule, history]} loading={loading} />;
  }
  if (!editPaymentId) return <NewPayment {...props} restrictions={rules.currentData} />;
  const edited = history.currentData?.payments.find(({ id }) => id === editPaymentId);
  if (!edited || !isScheduled(edited) || !isOneTime(edited)) {
    const text = 'It has already started or was canceled.';
    return <LoanUnavailable title={title} heading="This payment can’t be changed" text={text} />;
  }
  return <EditedPayment {...props} restrictions={rules.currentData} edited={edited} />;
}

export default function OneTimePaymentScreen({ route }: ScreenProps<'MortgageOneTimePayment'>) {
  const showConfirmation = useShowConfirmation();
  const [progress, setProgress] = useState<Progress>();
  const title = route.params?.editPaymentId ? 'Edit payment' : 'Make a payment';
  function finish() {
    showConfirmation('MortgagePaymentConfirmation', undefined, SUBMITTED);
    // Whoever has left may come back to this form.
    setProgress(undefined);
  }
  return (
    <>
      <BeneathLoader isCovered={Boolean(progress?.paymentMethodId)}>
        <LoanFormView title={title} loading={loading}>
          {(loan) => <PaymentWithRules {...route.params} title={title} loan={loan} onProgress={setProgress} />}
        </LoanFormView>
      </BeneathLoader>
      <MortgagePaymentConfetti {...progress} isLoading={progress !== undefined} onAnimationComplete={finish} />
    </>
  );
}
