import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { keyOfMethod } from '@app/shared/wallet/use-added-method';
import { SUBMITTED } from '@app/teams/payments/parts/use-return-to-rent';
import { useLateGoBack, useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { sumDollars, useMortgageRewardPoints } from '@core/features/mortgage/amounts';
import { calculateNetAmount } from '@core/features/mortgage/points';
import { toPaymentRecord, useSaveMortgagePaymentMutation } from '@core/features/mortgage/requests';
import { useAdditionalPaymentRestrictions } from '@core/features/mortgage/restrictions';
import { selectBorrowerName, setLastPaymentConfirmation } from '@core/features/mortgage/state';
import type { MortgageLoanFee, MortgagePaymentRecord, MortgagePaymentSubmission } from '@core/features/mortgage/types';
import { useMortgageFees } from '@core/features/mortgage/use-mortgage-fees';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { useChangeCheck } from '@core/services/submission/use-change-check';
import { useSubmission } from '@core/services/submission/use-submission';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { checkAdditionalPrincipal, hasSameTerms, rewardMethodOf } from '../mortgage/rules';
import { paymentSubmission, readAmountDue, readUpcoming, recheckLoanHome, refreshLoan } from '../mortgage/submissions';
import { formatMonthDay, LENDER_NAME } from '../mortgage/texts';
import type { Loan } from '../mortgage/use-loan';
import { useGetPaymentAccountId } from '../payment-method/payment-account-id';
import type { Progress } from './parts/MortgagePaymentConfetti';
import { buildSubmission, toExpectedPayment, toPaymentBody } from './submission';
import { usePayWithPoints, type WantedPoints } from './use-pay-with-points';
import type { PaymentDate, PaymentMode } from './use-payment-date';
import { useNoPresetLimitFlow, useSelectedMethod, useZelkCashChoice } from './use-payment-method';
import type { PaymentSummary } from './use-payment-summary';

/** What the member had entered when they went back, perhaps to look at their balance. */
export interface KeptPayment {
  day?: string;
  mode?: PaymentMode;
  principal?: number;
  escrow?: number;
  fees?: MortgageLoanFee[];
  points?: WantedPoints;
  usesZelkCash?: boolean;
}

export interface FormInput {
  loan: Loan;
  choice: PaymentDate;
  summary: PaymentSummary;
  edited?: MortgagePaymentRecord;
  kept?: KeptPayment;
  onLeave?: (payment: KeptPayment) => void;
  showOnlyAdditional?: boolean;
  onProgress: (progress: Progress | undefined) => void;
}

const MIN_PAYMENT = 1;
const NOT_PAID = ['Your mortgage payment didn’t go through', 'You weren’t charged.'] as const;
const NOT_CHANGED = ['Your mortgage payment wasn’t updated', 'It stays as it was scheduled.'] as const;
const NOT_ON_THIS_DAY = 'Not available on the selected date';

function describePayment(
  { points, paymentDate, paymentMethodLastFour }: MortgagePaymentSubmission,
  chargedAmount: number,
) {
  const cash = chargedAmount > 0 && `${toCurrencyString(chargedAmount)} from ••••${paymentMethodLastFour}`;
  const tenders = [cash, points && `${formatNumber(points)} points`].filter(Boolean);
  return `${tenders.join(' and ')} on ${formatMonthDay(paymentDate)}`;
}

/** The extra amounts, and what is wrong with them. */
function useExtras({ loan, choice, summary }: FormInput) {
  // An invalid day has its own message, and takes nothing away.
  const allowed = useAdditionalPaymentRestrictions(
    choice.isValid ? choice.date : undefined,
    choice.paymentMode,
    choice.rules.restrictions,
  );
  const principal = summary.savedAdditionalPrincipal?.amount ?? 0;
  const escrow = summary.savedAdditionalEscrow?.amount ?? 0;
  const overBalance = checkAdditionalPrincipal(loan, principal, choice.paymentMode);
  return {
    ...allowed,
    principal,
    escrow,
    principalError: principal > 0 && !allowed.canShowAdditionalPrincipal ? NOT_ON_THIS_DAY : overBalance,
    escrowError: escrow > 0 && !allowed.canShowAdditionalEscrow ? NOT_ON_THIS_DAY : undefined,
  };
}

/** Everything that the one-time payment form shows and sends. */
export function usePaymentForm(input: FormInput) {
  const { loan, choice, summary, edited, kept, showOnlyAdditional = false, onProgress } = input;
  const { loanId, balance, details } = loan;
  const dispatch = useAppDispatch();
  const goBack = useLateGoBack();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const borrowerName = useSelector(selectBorrowerName) || (details.borrowerName ?? '');
  const method = useSelectedMethod();
  const paymentAccountId = String(useGetPaymentAccountId(method));
  const extras = useExtras(input);
  const points = usePayWithPoints(extras.principal, extras.canShowZelkPoints, edited?.pointsUsed ?? kept?.points);

  const cashAmount = calculateNetAmount(summary.totalAmount, points.cashValue);
  const fees = useMortgageFees({ paymentAmount: cashAmount, selectedPaymentMethod: method });
  const total = sumDollars(cashAmount, fees.appliedFee);
  const zelkCash = useZelkCashChoice({
    method,
    amount: cashAmount,
    isToday: choice.isToday,
    isInitiallyOn: edited?.useZelkCash ?? kept?.usesZelkCash,
  });
  // How much a later day can take is decided on that day.
  const zelkCashUsed = choice.isToday && zelkCash.useZelkCash ? zelkCash.usable : 0;
  const chargedAmount = sumDollars(total, -zelkCashUsed);
  const rewards = useMortgageRewardPoints({ ...rewardMethodOf(method), paymentAmount: cashAmount });
  const estimatedPoints = cashAmount > 0 ? rewards.points : 0;
  const isFullyPaidWithPoints = points.points > 0 && cashAmount === 0;
  const progress = {
    paymentAmount: chargedAmount,
    estimatedPoints,
    paymentMethodId: method?.id,
    isFullyPaidWithPoints,
  };

  const [shown] = useState(edited);
  const hasPaymentChanged = useChangeCheck(hasSameTerms);
  /** Another device or a co-borrower may have changed or canceled the payment that the member edits. */
  async function recheckEdited(submission: MortgagePaymentSubmission) {
    if (!shown) return undefined;
    const stored = await readUpcoming(loanId, shown.id);
    if (!hasPaymentChanged({ stored, shown, terms: toExpectedPayment(submission) })) return undefined;
    refreshLoan();
    goBack();
    return 'This payment has changed since you last saw it.';
  }

  /** Once a co-borrower has paid that month, the same sum would pay the next one. */
  async function recheckMonth({ paymentMode, loanBalance: { dueDate } }: MortgagePaymentSubmission) {
    if (paymentMode !== 'contractual' || !dueDate) return undefined;
    // Nothing is due on a loan that was closed meanwhile, and its refusal says why.
    const next = (await readAmountDue(loanId).catch(() => undefined))?.dueDate;
    if (!next || next <= dueDate) return undefined;
    refreshLoan();
    return `The payment due ${formatMonthDay(dueDate)} has already been made. The next one is due ${formatMonthDay(next)}.`;
  }

  const [savePayment] = useSaveMortgagePaymentMutation();
  const { error, setError } = useCheckoutError(undefined, {
    cardId: method && keyOfMethod(method),
    details: [choice.day, extras.principal, extras.escrow],
  });
  const { submit, isSubmitting, outcome } = useSubmission({
    ...paymentSubmission(loanId),
    describe: (submission: MortgagePaymentSubmission) => describePayment(submission, chargedAmount),
    recheck: async (submission) =>
      (await recheckLoanHome(loanId)) ??
      (await recheckEdited(submission)) ??
      (await recheckMonth(submission)) ??
      (choice.isToday ? zelkCash.recheck() : undefined),
    async send(submission: MortgagePaymentSubmission, { headers }) {
      onProgress(progress);
      const { editPaymentId } = submission;
      const saved = await savePayment({ loanId, editPaymentId, body: toPaymentBody(submission), headers }).unwrap();
      return toPaymentRecord({ ...toExpectedPayment(submission), zelkCashUsed, ...saved });
    },
  });

  const arePointsPending = !points.isReady && !points.errorMessage && !points.balanceError;
  const isAmountPending = arePointsPending || zelkCash.isLoading || (choice.isToday && zelkCash.isPending);

  function findProblem(): string | undefined {
    if (!choice.day) return 'Choose a payment date';
    if (!choice.isValid) return 'Choose another payment date';
    if (!method) return 'Choose how to pay';
    if (extras.principalError || extras.escrowError) return 'Check your extra amounts';
    if (summary.totalAmount === 0) return 'Enter an amount';
    if (summary.totalAmount < MIN_PAYMENT) return 'Payment amount must be at least $1';
    if (points.enabled && points.balanceError) return points.balanceError;
    return fees.unknownFeeMessage ?? (points.errorMessage && 'Check your points');
  }
  const problem = findProblem();

  async function handlePayment() {
    if (!choice.day) return;
    if (!method) return console.error('No selected payment method found');
    if (problem || isAmountPending) return;
    setError(undefined);
    const result = await submit(
      buildSubmission({
        loanId,
        method,
        paymentAccountId,
        paymentDate: choice.day,
        paymentMode: choice.paymentMode,
        additionalPrincipal: extras.principal,
        additionalEscrow: extras.escrow,
        fees: summary.selectedFees,
        editPaymentId: edited?.id,
        loanBalance: balance,
        showOnlyAdditional,
        borrowerName,
        lenderName: LENDER_NAME,
        points: points.points,
        pointsCashValue: points.cashValue,
        useZelkCash: zelkCash.useZelkCash,
        expectedTotal: total,
      }),
    );
    if (result.kind === 'busy') return;
    if (result.kind === 'accepted' && result.answer) {
      const payment = result.answer;
      onProgress(undefined);
      return showReceipt(SUBMITTED, () => {
        dispatch(setLastPaymentConfirmation({ payment, borrowerName }));
        onProgress({ ...progress, hasSucceeded: true });
      });
    }
    onProgress(undefined);
    if (result.kind !== 'refused') return;
    console.error('Unexpected error in handlePayment:', result.error);
    const [title, consequence] = edited ? NOT_CHANGED : NOT_PAID;
    setError(getErrorMessage(result.error, `${title}. ${consequence}`));
    showRefusal(title, getErrorMessage(result.error, consequence));
    // The amount due, the day's rules, the fees or the value of points may have changed.
    refreshLoan();
    points.revalue();
  }

  return {
    method,
    extras,
    points,
    fees,
    zelkCash,
    cashAmount,
    zelkCashUsed,
    /** What the method is charged, its fee included. */
    chargedAmount,
    estimatedPoints,
    isFullyPaidWithPoints,
    isSubmitting,
    isPaid: outcome?.kind === 'accepted',
    isAmountPending,
    problem,
    error,
    limitFlow: useNoPresetLimitFlow({
      paymentMethod: isFullyPaidWithPoints ? undefined : method,
      onSubmit: handlePayment,
    }),
  };
}
