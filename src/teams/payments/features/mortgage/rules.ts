import { monthlyLines, sumDollars, sumFees } from '@core/features/mortgage/amounts';
import { type AutopayInput, isExternalMonthlyRecurrence } from '@core/features/mortgage/autopay';
import { isGoodStanding, type LOAN_STATUS_MESSAGES } from '@core/features/mortgage/constants';
import { toEasternDay } from '@core/features/mortgage/eastern-time';
import { getFeeKey, isProcessingFee } from '@core/features/mortgage/restrictions';
import type {
  MortgageAutopay,
  MortgageAutopayConfig,
  MortgageLoanBalance,
  MortgageLoanDetails,
  MortgagePaymentRecord,
  MortgagePaymentResponse,
} from '@core/features/mortgage/types';
import type { PaymentProgressStep } from '@core/features/payment-history/types';
import { checkIsWalletCreditCard, getPaymentMethodType } from '@core/features/wallet/item-tests';
import { isPaymentSourceAutopay, isPaymentSourceBiweekly } from '@core/features/wallet/payment-labels';
import type { WalletAccount } from '@core/features/wallet/types';
import { hasSameContent } from '@core/services/submission/content';
import { addMonths } from 'date-fns/addMonths';
import { startOfMonth } from 'date-fns/startOfMonth';
import { AutopaySheetVariant } from './events';

const NOTICES = new Map<string, keyof typeof LOAN_STATUS_MESSAGES>([
  ['INACTIVE', 'inactive'],
  ['PAID_IN_FULL', 'paidInFull'],
  ['OUTBOUND_TRANSFER', 'outboundTransfer'],
]);

export const loanNoticeOf = (status: string) =>
  isGoodStanding(status) ? undefined : (NOTICES.get(status) ?? 'notInGoodStanding');

/** Paid off, or no longer with the servicer. */
export function isClosedLoan(status: string) {
  const notice = loanNoticeOf(status);
  return notice !== undefined && notice !== 'notInGoodStanding';
}

const NOT_STARTED = ['Scheduled', 'Cancellation Completed'];
const UNDER_WAY = [
  'Pending',
  'Initiated',
  'Retry Scheduled',
  'Retry Started',
  'Return Started',
  'Cancellation Started',
];
const FAILED = ['Failed', 'Retry Returned', 'Return Completed', 'Return Failed', 'Processing Failed'];

export const isKnownStatus = (status: string) =>
  ['Completed', ...NOT_STARTED, ...UNDER_WAY, ...FAILED].includes(status);

/** No steps for a status that the app doesn't know. */
export function usePaymentProgress(status: string, timestamp?: string): PaymentProgressStep[] {
  if (!isKnownStatus(status)) return [];
  const hasFailed = FAILED.includes(status);
  const isInitiated = !NOT_STARTED.includes(status);
  return [
    { name: 'Payment scheduled', isReached: true, isErrorState: false, ...(timestamp ? { timestamp } : {}) },
    { name: hasFailed ? 'Payment failed' : 'Payment initiated', isReached: isInitiated, isErrorState: hasFailed },
    { name: 'Payment complete', isReached: status === 'Completed', isErrorState: false },
  ];
}

export const isCanceled = ({ paymentStatus }: MortgagePaymentRecord) =>
  paymentStatus.value === 'Cancellation Completed';
export const hasNoCharge = (payment: MortgagePaymentRecord) =>
  FAILED.includes(payment.paymentStatus.value) || isCanceled(payment);
export const isScheduled = ({ paymentStatus }: MortgagePaymentRecord) => paymentStatus.value === 'Scheduled';
/** The last payment that was sent, if it failed. One that the member canceled says nothing. */
export function lastFailureOf(payments: MortgagePaymentRecord[]): MortgagePaymentRecord | undefined {
  const sent = payments.filter(({ paymentStatus }) => !NOT_STARTED.includes(paymentStatus.value));
  const lastDay = sent
    .map(({ paymentDate }) => paymentDate)
    .sort()
    .at(-1);
  // Another one may have been made on the same day.
  const last = sent.filter(({ paymentDate }) => paymentDate === lastDay);
  return last.every(hasNoCharge) ? last[0] : undefined;
}

/** Only a monthly payment has interest or escrow of its own, which tells them apart where the record doesn't say. */
export const isMonthly = ({ paymentMode, dueDate, breakdown }: MortgagePaymentRecord) =>
  paymentMode
    ? ['contractual', 'monthly'].includes(paymentMode)
    : dueDate !== undefined || monthlyLines(breakdown).length > 0;

/**
 * Whether the monthly payment that is due has gone out. The servicer may count it only once it has arrived. One that
 * doesn't say for which month it is counts too: the member mustn't be asked to pay twice.
 */
export const isDueOnItsWay = (onTheirWay: MortgagePaymentRecord[], { dueDate }: Pick<MortgageLoanBalance, 'dueDate'>) =>
  onTheirWay.some((payment) => isMonthly(payment) && (payment.dueDate ?? dueDate) === dueDate);

/**
 * A scheduled payment without its transaction fee and points, which the form works out anew. The servicer may have
 * changed the monthly amount or a fee since, and an edit is charged what they are now: the choice of fees starts from
 * `fees` and tells the total what each costs.
 */
export function amountsForEdit(payment: MortgagePaymentRecord, balance: MortgageLoanBalance) {
  const { additionalPrincipal, additionalEscrow } = payment.breakdown;
  const initialFees = payment.fees.filter((fee) => !isProcessingFee(fee));
  const monthly = isMonthly(payment) ? balance.total.amount : 0;
  return {
    fees: initialFees.map((own) => balance.fees?.find((fee) => getFeeKey(fee) === getFeeKey(own)) ?? own),
    initialFees,
    baseTotal: sumDollars(monthly, additionalPrincipal, additionalEscrow, sumFees(initialFees)),
    initialAdditionalPrincipal: additionalPrincipal,
    initialAdditionalEscrow: additionalEscrow,
  };
}

/** What the member can change about a scheduled payment. What it costs is worked out anew. */
const termsOf = ({ breakdown, fees, ...payment }: MortgagePaymentResponse) => ({
  status: payment.status,
  paymentDate: payment.paymentDate,
  paymentAccountId: payment.paymentAccountId,
  additionalPrincipal: breakdown.additionalPrincipal ?? 0,
  additionalEscrow: breakdown.additionalEscrow ?? 0,
  fees: fees.filter((fee) => !isProcessingFee(fee)).map(getFeeKey),
  pointsUsed: payment.pointsUsed ?? 0,
  useZelkCash: payment.useZelkCash ?? false,
});

export const hasSameTerms = (one: MortgagePaymentResponse, other: MortgagePaymentResponse) =>
  hasSameContent(termsOf(one), termsOf(other));

export const isOneTime = ({ isZelk, paymentSource }: MortgagePaymentRecord) =>
  isZelk && !isPaymentSourceAutopay(paymentSource) && !isPaymentSourceBiweekly(paymentSource);

/** Whether the autopay is as the member wanted it, whichever request saved it: a loan has only one. */
export const isAutopayAsSent = (saved: MortgageAutopayConfig, sent: Omit<AutopayInput, 'escrowAmount'>) =>
  String(saved.paymentAccountId) === String(sent.paymentAccountId) &&
  Number(toEasternDay(saved.firstPaymentDate)) === Number(toEasternDay(sent.paymentDate)) &&
  saved.additionalPrincipal === Math.max(0, sent.additionalPrincipal) &&
  Boolean(saved.useZelkCash) === Boolean(sent.useZelkCash);

/** What the method was charged. */
export const chargedAmountOf = ({ total, zelkCashUsed = 0 }: MortgagePaymentRecord) =>
  sumDollars(total.amount, -zelkCashUsed);

/** The same, or the value of the points when they paid for everything. */
export const amountPaidOf = (payment: MortgagePaymentRecord) =>
  chargedAmountOf(payment) || (payment.pointsUsedCashValue ?? 0);

export function paymentTitleOf(payment: MortgagePaymentRecord) {
  if (isPaymentSourceBiweekly(payment.paymentSource)) return 'Bi-weekly payment';
  if (isPaymentSourceAutopay(payment.paymentSource)) return 'Autopay';
  if (isMonthly(payment)) return 'Monthly payment';
  return payment.paymentMode ? 'Additional payment' : 'Mortgage payment';
}

export const statusTextOf = (payment: MortgagePaymentRecord) =>
  isCanceled(payment) ? 'Canceled' : payment.paymentStatus.value;

/** The method of a wallet item, as the points rule takes it. */
export const rewardMethodOf = (account: WalletAccount | undefined) => ({
  paymentMethodType: getPaymentMethodType(account),
  paymentMethodId: account?.id,
  paymentMethodCreditCard: checkIsWalletCreditCard(account) ? account : undefined,
});

/** A listed payment's own label holds even after its account has left the wallet. */
export function rewardMethodOfPayment({ id, paymentMethod }: MortgagePaymentRecord, account?: WalletAccount) {
  if (paymentMethod.value === 'Bank account')
    return { paymentMethodId: id, paymentMethodType: 'BANK_ACCOUNT' as const };
  if (paymentMethod.value !== 'Debit card') return rewardMethodOf(account);
  return {
    paymentMethodId: id,
    paymentMethodType: 'THIRD_PARTY_CARD' as const,
    paymentMethodCreditCard: { thirdPartyCardType: 'DEBIT_CARD' },
  };
}

const MAX_ADDITIONAL_PRINCIPAL = 100_000;

/** What is wrong with the amount, if anything. */
export function checkAdditionalPrincipal(
  { balance, details }: { balance: MortgageLoanBalance; details: MortgageLoanDetails },
  amount: number,
  paymentMode: string,
) {
  const monthly = paymentMode === 'contractual' ? balance.principal?.amount : 0;
  const owed = details.principalBalance?.amount ?? Number.POSITIVE_INFINITY;
  if (amount > 0 && sumDollars(amount, monthly) > owed) return 'That’s more than you owe on this loan';
  return amount > MAX_ADDITIONAL_PRINCIPAL ? 'Payments cannot be greater than $100,000' : undefined;
}

/**
 * The first day on which autopay is too late for the payment that is due. Where nobody says when its grace period ends,
 * that is the next month's first.
 */
export function graceEndOf({ dueDate, lateDate }: Pick<MortgageLoanBalance, 'dueDate' | 'lateDate'>): Date | undefined {
  if (lateDate) return toEasternDay(lateDate);
  return dueDate ? startOfMonth(addMonths(toEasternDay(dueDate), 1)) : undefined;
}

/** Why a member should make the monthly payment themselves, to follow "Make it yourself". Nothing once the fee is charged. */
export function lateFeeReason(due: Pick<MortgageLoanBalance, 'dueDate' | 'lateDate'>, today: Date) {
  const graceEnd = graceEndOf(due);
  return graceEnd && graceEnd <= today ? '' : ' to avoid a late fee';
}

/** Whether a payment on that day comes before the late fee. */
export function isInTime(paymentDate: string, due: Pick<MortgageLoanBalance, 'dueDate' | 'lateDate'>) {
  const graceEnd = graceEndOf(due);
  return !graceEnd || toEasternDay(paymentDate) < graceEnd;
}

/**
 * Whether autopay pays what is due before it is late. It doesn't if it starts after that, or if its last payment failed:
 * the next one is a month later.
 */
export function isAutopayInTime(
  autopay: MortgageAutopay | undefined,
  balance: Pick<MortgageLoanBalance, 'dueDate' | 'lateDate'>,
) {
  const { nextPaymentDate } = autopay?.autopaymentConfig ?? autopay?.externalAutopaymentConfig ?? {};
  return !nextPaymentDate || isInTime(nextPaymentDate, balance);
}

/**
 * What the member should know before making a one-time payment, if anything. `isOnItsWay` tells whether what is due has
 * been sent. `canAutopayPay` is false while autopay's method can't pay or its day is too late: the monthly payment is
 * theirs to make.
 */
export function sheetBeforePaying(
  autopay: MortgageAutopay | undefined,
  upcoming: MortgagePaymentRecord[],
  isOnItsWay: boolean,
  canAutopayPay = true,
) {
  const isMovable = isExternalMonthlyRecurrence(autopay) && autopay?.isAllowed;
  if (canAutopayPay && (autopay?.autopaymentConfig || (autopay?.externalAutopaymentConfig && !isMovable))) {
    return AutopaySheetVariant.ACTIVE_AUTOPAY;
  }
  if (isOnItsWay) return AutopaySheetVariant.PAYMENT_ON_ITS_WAY;
  // What the servicer's own autopay will draw needs no second notice.
  const counted = upcoming.filter(
    ({ paymentSource, isZelk }) => !isPaymentSourceAutopay(paymentSource) || (isZelk && canAutopayPay),
  );
  if (counted.some(isScheduled)) return AutopaySheetVariant.SCHEDULED_PAYMENT;
  return isMovable && canAutopayPay ? AutopaySheetVariant.TRANSFER_UPSELL : undefined;
}

interface AutopayRow {
  accessory: 'on' | 'off' | 'caret';
  sheet?: AutopaySheetVariant;
  route?: 'MortgageAutopaySetup' | 'MortgageAutopaySettings';
}

/** How the autopay row looks, and what a press on it opens. */
export function autopayRowOf(autopay: MortgageAutopay, hasBiweeklyPayment: boolean): AutopayRow {
  const isExternal = autopay.externalAutopaymentConfig !== undefined;
  if (isExternal && !isExternalMonthlyRecurrence(autopay)) {
    return { accessory: 'on', sheet: AutopaySheetVariant.CANNOT_TRANSFER };
  }
  if (hasBiweeklyPayment) return { accessory: 'caret', sheet: AutopaySheetVariant.BIWEEKLY };
  if (!autopay.isAllowed) return { accessory: 'caret', sheet: AutopaySheetVariant.NOT_ALLOWED };
  if (isExternal) return { accessory: 'caret', route: 'MortgageAutopaySetup' };
  if (autopay.autopaymentConfig) return { accessory: 'on', route: 'MortgageAutopaySettings' };
  return { accessory: 'off', route: 'MortgageAutopaySetup' };
}
