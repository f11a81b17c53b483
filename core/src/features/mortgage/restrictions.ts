/*
 * Turns the servicer's rules for a day into answers for the payment form: which extras to show,
 * which kinds of payment to offer, the first payable day and which fees can be added. A missing
 * rule doesn't mean the same everywhere: extras and fees are then allowed, kinds of payment
 * refused. Fees are matched to their rules, and to each other in an edit, through `getFeeKey`, so
 * a change to that key moves the pending check, the fee check and the merge together.
 */
import { toCalendarDate } from '@core/services/time/calendar-date';
import { startOfTodayInET } from './eastern-time';
import type { MortgageDateRestriction, MortgageLoanFee, RestrictionsByDate } from './types';

type Restriction = MortgageDateRestriction | undefined;

/**
 * One date-shaped key is enough. An empty object has none, so it counts as a single day without
 * rules, and the extras are allowed.
 */
const isByDate = (value: RestrictionsByDate | MortgageDateRestriction): value is RestrictionsByDate =>
  Object.keys(value).some((key) => /^\d{4}-\d{2}-\d{2}$/.test(key));

/** Which extras the day allows. A missing rule allows. */
export function useAdditionalPaymentRestrictions(
  selectedDate: Date | undefined,
  paymentMode: string,
  restrictions: RestrictionsByDate | MortgageDateRestriction = {},
) {
  const day: Restriction = isByDate(restrictions)
    ? selectedDate && restrictions[toCalendarDate(selectedDate)]
    : restrictions;
  const monthly = day?.contractualPayment;
  // `??` falls back only when `feePayment` is absent. If it is there and refuses, an allowing
  // `fees` or `feeRestrictions` isn't looked at.
  const [principal, escrow, fees] =
    paymentMode === 'contractual'
      ? [monthly?.additionalPrincipal, monthly?.additionalEscrow, monthly?.feePayment ?? monthly?.fees]
      : [day?.additionalPrincipalPayment, day?.additionalEscrowPayment, day?.feePayment ?? day?.feeRestrictions];
  return {
    canShowAdditionalPrincipal: principal?.allowed ?? true,
    canShowAdditionalEscrow: escrow?.allowed ?? true,
    canShowFees: fees?.allowed ?? true,
    canShowZelkPoints: day?.paymentMethods?.includes('ZELK_POINTS') ?? true,
  };
}

/** Which kinds of payment the day offers. Here a missing rule refuses. */
export function determinePaymentUIState(restriction: Restriction) {
  const contractual = restriction?.contractualPayment?.payment?.allowed === true;
  const principal = restriction?.additionalPrincipalPayment?.allowed === true;
  const escrow = restriction?.additionalEscrowPayment?.allowed === true;
  // With no restriction the monthly payment isn't disabled, though `showRadioButtons` is false. An
  // empty restriction object does disable it.
  return {
    showRadioButtons: contractual || principal || escrow,
    isMonthlyDisabled: restriction !== undefined && !contractual,
    shouldPreSelectAdditional: !contractual && (principal || escrow),
    isEscrowOnlyMode: escrow && !principal,
  };
}

/** The first Eastern day, from today on, on which something can be paid. */
export function findFirstPayableDate(restrictions: RestrictionsByDate): string | undefined {
  const today = toCalendarDate(startOfTodayInET());
  // Keys of the form "YYYY-MM-DD" sort as text in date order, so the first hit is the earliest. A
  // day that isn't listed is never returned.
  return Object.keys(restrictions)
    .sort()
    .find((date) => date >= today && determinePaymentUIState(restrictions[date]).showRadioButtons);
}

export function getFeeKey(fee: MortgageLoanFee): string {
  const name = fee.type === 'BALANCE' ? (fee.description ?? fee.code) : (fee.reason ?? fee.payee);
  // A nameless balance fee of 25 gets the key "BALANCE-25", so two such fees of the same amount
  // count as one.
  return name ?? `${fee.type}-${fee.charge?.amount}`;
}

export const getFeeLabel = (fee: MortgageLoanFee) => fee.description ?? fee.reason ?? 'Fee';
export const isProcessingFee = ({ type }: MortgageLoanFee) => type === 'PAYMENT_PROCESSING';

/** Whether another scheduled payment already covers the fee, or no fee can be added that day. */
export function checkIfFeePaymentPending(fee: MortgageLoanFee, restriction?: MortgageDateRestriction): boolean {
  const feePayment = restriction?.feePayment;
  if (!feePayment) return false;
  if (!feePayment.allowed) return true;
  const rule = feePayment.restrictions?.[getFeeKey(fee)];
  return rule?.allowed === false && rule.rejectionReason === 'FEE_PAYMENT_ALREADY_SCHEDULED';
}

export function checkFeeRestriction(
  fee: MortgageLoanFee,
  restriction: Restriction,
  paymentMode: string,
  override = false,
) {
  const rule = paymentMode === 'contractual' ? restriction?.contractualPayment?.feePayment : restriction?.feePayment;
  if (override || !rule) return true;
  // The day's rule must allow fees, and the fee's own rule, if listed, must allow it too.
  return rule.allowed && (rule.restrictions?.[getFeeKey(fee)]?.allowed ?? true);
}

/** The fees that the edited payment carries, then the loan's other fees that are still free to add. */
export function mergeFeesForEdit(
  paymentFees: MortgageLoanFee[] = [],
  loanFees: MortgageLoanFee[] = [],
  restriction?: MortgageDateRestriction,
): MortgageLoanFee[] {
  // The payment's own fees go in first and unchecked, so a loan fee with the same key can't
  // replace them.
  const merged = new Map(paymentFees.map((fee) => [getFeeKey(fee), fee]));
  for (const fee of loanFees) {
    if (!merged.has(getFeeKey(fee)) && !checkIfFeePaymentPending(fee, restriction)) merged.set(getFeeKey(fee), fee);
  }
  merged.delete('');
  return [...merged.values()];
}
