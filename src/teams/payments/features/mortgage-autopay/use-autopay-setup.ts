import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { INNMortgageEvents, INNMortgageScreens } from '@core/constants/analytics-events/payments-housing-events';
import { sumDollars, useMortgageRewardPoints } from '@core/features/mortgage/amounts';
import {
  type AutopayInput,
  buildCreateAutopayPayload,
  buildUpdateAutopayPayload,
} from '@core/features/mortgage/autopay';
import { isGoodStanding } from '@core/features/mortgage/constants';
import { useAutopayDateRange, validateMortgageDate } from '@core/features/mortgage/dates';
import { toEasternDay } from '@core/features/mortgage/eastern-time';
import { useCreateMortgageAutopayMutation, useUpdateMortgageAutopayMutation } from '@core/features/mortgage/requests';
import { setMortgagePaymentForm } from '@core/features/mortgage/state';
import type { MortgageAutopay, RestrictionsByDate } from '@core/features/mortgage/types';
import { useMortgageFees } from '@core/features/mortgage/use-mortgage-fees';
import { useFormDraft } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useChangeCheck } from '@core/services/submission/use-change-check';
import { useSubmission } from '@core/services/submission/use-submission';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { useState } from 'react';
import { trackInnMortgageError } from '../mortgage/events';
import { checkAdditionalPrincipal, isAutopayAsSent, rewardMethodOf } from '../mortgage/rules';
import { autopaySubmission, keyOfNewAutopay, peekAutopay, recheckLoanHome, refreshLoan } from '../mortgage/submissions';
import { formatMonthDay } from '../mortgage/texts';
import type { Loan } from '../mortgage/use-loan';
import type { Progress } from '../mortgage-pay/parts/MortgagePaymentConfetti';
import {
  useNoPresetLimitFlow,
  usePreSelectPaymentMethod,
  useSelectedMethod,
  useZelkCashChoice,
} from '../mortgage-pay/use-payment-method';
import { useCreatePaymentSummary } from '../mortgage-pay/use-payment-summary';
import { useGetPaymentAccountId } from '../payment-method/payment-account-id';

export interface SetupInput {
  loan: Loan;
  autopay: MortgageAutopay;
  restrictions?: RestrictionsByDate;
  onProgress: (progress: Progress | undefined) => void;
}

/** What the member had entered for a new autopay when they went back, perhaps to look at their balance. */
type Entries = { day?: string; principal?: number; usesZelkCash?: boolean };

function useFirstPaymentDate({ loan, autopay, restrictions }: SetupInput, keptDay?: string) {
  const { minDate, maxDate, displayMaxDate } = useAutopayDateRange(loan.balance.dueDate);
  const [chosen, setDate] = useState<Date | undefined>(() => {
    const next = autopay.autopaymentConfig?.nextPaymentDate ?? keptDay;
    return next ? toEasternDay(next) : undefined;
  });
  // The form can stay open past midnight in New York, and autopay never starts on the same day.
  const date = chosen && chosen >= minDate ? chosen : undefined;
  const rules = { restrictions, isAutopay: true, paymentMode: 'contractual', maxSelectableDate: maxDate };
  return { date, onChange: setDate, rules, minDate, displayMaxDate };
}

export const savedNotice = (isEditing?: boolean) => (isEditing ? 'Your autopay was updated' : 'Autopay is on');

/** Creates the loan's autopay, or updates the one it has. */
export function useAutopaySetup(input: SetupInput) {
  const { loan, autopay, onProgress } = input;
  const { loanId, balance } = loan;
  const existing = autopay.autopaymentConfig;
  const [shown] = useState(existing && { ...existing, paymentDate: existing.firstPaymentDate });
  const isEditing = existing !== undefined;
  const mode = isEditing ? 'update' : 'create';
  const dispatch = useAppDispatch();
  const { draft, save: keep } = useFormDraft<Entries>(keyOfNewAutopay(loanId));
  const kept = isEditing ? undefined : draft;

  const { validPaymentAccounts } = useWallet('mortgage');
  usePreSelectPaymentMethod({
    paymentAccountId: existing?.paymentAccountId,
    allPaymentMethods: validPaymentAccounts,
    isEditMode: isEditing,
  });
  const method = useSelectedMethod();
  const paymentAccountId = useGetPaymentAccountId(method);
  const picker = useFirstPaymentDate(input, kept?.day);
  const summary = useCreatePaymentSummary({
    loanBalance: balance,
    includeContractualPayment: true,
    isAutopay: true,
    initialAdditionalPrincipal: existing?.additionalPrincipal ?? kept?.principal,
  });
  const additionalPrincipal = summary.savedAdditionalPrincipal?.amount ?? 0;
  const principalError = checkAdditionalPrincipal(loan, additionalPrincipal, 'contractual');
  const fees = useMortgageFees({ paymentAmount: summary.totalAmount, selectedPaymentMethod: method });
  const paymentAmount = sumDollars(summary.totalAmount, fees.appliedFee);
  const zelkCash = useZelkCashChoice({
    method,
    amount: summary.totalAmount,
    isInitiallyOn: existing?.useZelkCash ?? kept?.usesZelkCash,
  });
  const rewards = useMortgageRewardPoints({ ...rewardMethodOf(method), paymentAmount: summary.totalAmount });
  const estimatedPoints = isGoodStanding(loan.details.status) ? rewards.points : 0;
  const progress = {
    paymentAmount,
    estimatedPoints,
    paymentMethodId: method?.id,
    isAutopay: true,
    isEditingAutopay: isEditing,
  };

  const [create] = useCreateMortgageAutopayMutation();
  const [update] = useUpdateMortgageAutopayMutation();
  const { navigation } = useZelkNavigation();
  const showConfirmation = useShowConfirmation();
  const hasAutopayChanged = useChangeCheck(isAutopayAsSent);
  const { submit, isSubmitting, outcome, refusal, reset } = useSubmission({
    ...autopaySubmission(loanId),
    // A change can follow another, but a loan has one autopay.
    isOnceOnly: !isEditing,
    describe: ({ paymentDate }: AutopayInput) =>
      `Autopay of ${toCurrencyString(paymentAmount)} starting ${formatMonthDay(paymentDate)}`,
    async recheck(terms) {
      const otherHome = await recheckLoanHome(loanId);
      if (otherHome) return otherHome;
      // The settings show what another device or a co-borrower has changed.
      const { autopaymentConfig: stored } = await peekAutopay(loanId);
      if (!hasAutopayChanged({ stored, shown: existing && shown, terms })) return undefined;
      showConfirmation('MortgageAutopaySettings', undefined);
      return 'Your autopay has changed since you last saw it.';
    },
    send(terms: AutopayInput, { headers, pin }) {
      onProgress(progress);
      pin(terms);
      return isEditing
        ? update({ loanId, headers, body: buildUpdateAutopayPayload(terms) }).unwrap()
        : create({ loanId, headers, body: buildCreateAutopayPayload(terms) }).unwrap();
    },
  });

  function keepEntries() {
    const day = picker.date && toCalendarDate(picker.date);
    keep({ day, principal: additionalPrincipal, usesZelkCash: zelkCash.isOn });
  }
  // Back also leaves while the confirmation is on its way. The terms of an autopay that has been turned off meanwhile are
  // no entries for a new one.
  useKeptDraft(shown || isEditing || outcome?.kind === 'accepted' ? undefined : keepEntries);

  const showRefusal = useRefusalNotice();
  async function save() {
    if (!method || !picker.date) return;
    const { useZelkCash } = zelkCash;
    dispatch(setMortgagePaymentForm({ zelkCashEnabled: zelkCash.isOn }));
    const result = await submit({
      paymentAccountId,
      paymentDate: toCalendarDate(picker.date),
      additionalPrincipal,
      escrowAmount: balance.escrow?.amount ?? 0,
      useZelkCash,
      isExternalTransfer: autopay.externalAutopaymentConfig !== undefined,
    });
    if (result.kind === 'busy') return;
    onProgress(undefined);
    if (result.kind === 'accepted') {
      // Whoever has left is told at once, and needs no progress when they return.
      if (navigation.isFocused()) onProgress({ ...progress, hasSucceeded: true });
      else showConfirmation('MortgageAutopaySettings', undefined, savedNotice(isEditing));
    }
    if (result.kind !== 'refused' && result.kind !== 'unknown') return;
    trackInnMortgageError(INNMortgageEvents.INN_MORTGAGE_AUTOPAY_SAVE_FAILED, {
      screen: INNMortgageScreens.INN_MORTGAGE_AUTOPAY_SETUP,
      mode,
      loanId,
      paymentAmount,
      useZelkCash,
    });
    console.error('Failed to save autopay:', result.error);
    if (result.kind !== 'refused') return;
    refreshLoan();
    showRefusal('Your autopay wasn’t saved', getErrorMessage(result.error));
  }

  function findProblem(): string | undefined {
    if (!picker.date) return 'Choose a payment date';
    if (!validateMortgageDate({ ...picker.rules, date: picker.date }).isValid) return 'Choose another payment date';
    if (!method) return 'Choose how to pay';
    return principalError ? 'Check your extra amount' : fees.unknownFeeMessage;
  }

  return {
    mode,
    method,
    picker,
    summary,
    additionalPrincipal,
    principalError,
    fees,
    zelkCash,
    paymentAmount,
    estimatedPoints,
    isSubmitting,
    problem: findProblem(),
    error: refusal && getErrorMessage(refusal, 'Please try again.'),
    dismissError: reset,
    limitFlow: useNoPresetLimitFlow({ paymentMethod: method, onSubmit: save }),
  } as const;
}
