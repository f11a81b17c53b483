import { dueDateOf } from '@core/features/zelk-card/delinquency';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { getCardDisplayName } from '@core/features/zelk-card/products';
import type { CardAccount } from '@core/features/zelk-card/types';
import type { PaymentAmountType } from '@core/features/zelk-card/vocabulary';
import { toCents } from '@core/services/format/money';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { getCurrentIsoTime, getCurrentTimestamp } from '@core/services/time/current-time';
import { formatDate } from '@core/services/time/date-pattern';
import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import { DAY_MS } from '@core/services/time/durations';
import { ownValue } from '@core/services/utilities/own-value';
import type { AmountOption, CardAutopay, CardScheduledPayment, ScheduledPaymentsData } from './types';

const MAX_TYPED_AMOUNT = 100_000;
export const MAX_DAYS_AHEAD = 60;

export const DUPLICATE_PAYMENT_CONFIRMATION_REQUIRED = 'DUPLICATE_PAYMENT_CONFIRMATION_REQUIRED';
export const DUPLICATE_PAYMENT_FALLBACK_MESSAGE =
  'This payment may be a duplicate. Please review your recent activity before resubmitting.';

/** The cleaned text, or null when the field should keep its previous one. */
export function sanitizeDecimalInput(text: string): string | null {
  const [whole = '', ...decimals] = text.replace(/[^\d.]/g, '').split('.');
  const cleaned = decimals.length > 0 ? `${whole}.${decimals.join('').slice(0, 2)}` : whole;
  return Number(cleaned) > MAX_TYPED_AMOUNT ? null : cleaned;
}

export function getScheduledPaymentAmountLabel(amountType: string, amount?: number): string {
  if (amountType === 'MINIMUM_PAYMENT_DUE') return 'Minimum payment';
  if (amountType === 'STATEMENT_BALANCE') return 'Remaining statement balance';
  if (amountType === 'CURRENT_BALANCE') return 'Outstanding balance';
  if (amountType !== 'FIXED_AMOUNT') return 'Payment';
  return amount === undefined ? 'Other amount' : formatCardAmount(amount);
}

export function getAutopayAmountTypeLabel(amountType: string, amount?: number): string {
  if (amountType === 'STATEMENT_BALANCE') return 'Statement balance';
  return amountType === 'CURRENT_BALANCE' ? 'Payment' : getScheduledPaymentAmountLabel(amountType, amount);
}

/** The amount where it is known, else what it will follow. */
export function formatPaymentAmount({ paymentType, amountType, amount }: CardScheduledPayment): string {
  if (amount !== undefined) return formatCardAmount(amount);
  return (paymentType === 'AUTOPAY' ? getAutopayAmountTypeLabel : getScheduledPaymentAmountLabel)(amountType);
}

/** Why the chosen amount can't be paid. */
export function getAmountProblem(chosen: { amount: number } | undefined, balance: number): string | undefined {
  if (!chosen) return 'Choose an amount';
  if (chosen.amount <= 0) return 'Enter an amount';
  return chosen.amount > balance ? `You can pay up to ${formatCardAmount(balance)}.` : undefined;
}

const PAYMENT_TYPE_LABELS: Readonly<Record<string, string>> = { ONE_TIME: 'One time payment', AUTOPAY: 'Autopay' };

export const getPaymentTypeLabel = ({ paymentType }: CardScheduledPayment) =>
  ownValue(PAYMENT_TYPE_LABELS, paymentType) ?? 'Scheduled payment';

export const getZelkCardProductDisplayName = (product?: string) => getCardDisplayName(product, 'Zelk Mastercard');

export function amountOnAccount(account: CardAccount, amountType: Exclude<PaymentAmountType, 'FIXED_AMOUNT'>): number {
  if (amountType === 'MINIMUM_PAYMENT_DUE') return account.minimumPaymentDue.amount;
  return (amountType === 'STATEMENT_BALANCE' ? account.remainingStatementBalance : account.currentBalance).amount;
}

/** What a choice comes to by now: all but a typed amount follow the account. */
export function followAccount(option: AmountOption, account: CardAccount): AmountOption {
  const { id } = option;
  return id === 'FIXED_AMOUNT' ? option : { id, amount: amountOnAccount(account, id) };
}

export function formatPaymentDateDisplay(date?: Date, isCapitalized = true): string {
  if (date && toCalendarDate(date) !== toCalendarDate(new Date(getCurrentTimestamp())))
    return formatDate(date, 'MMMM DD, YYYY');
  return isCapitalized ? 'Today' : 'today';
}

export const formatEstTzDate = (dateTime: string, pattern = 'MMM D, YYYY') =>
  parseInTimezone(dateTime, EASTERN_TIMEZONE).format(pattern);

export const formatScheduledPaymentDate = (dateTime?: string) => (dateTime ? formatEstTzDate(dateTime) : '');

/** YYYY-MM-DD in New York, where payments are dated. */
export const paymentDayOf = (dateTime: string) => formatEstTzDate(dateTime, 'YYYY-MM-DD');
export const paymentToday = () => paymentDayOf(getCurrentIsoTime());

/** Noon UTC is the same calendar day in New York and on the device; local midnight may not be. */
export const toPaymentDate = (day: string) => new Date(`${day}T12:00:00.000Z`);
export const toPaymentDay = (date: Date) => date.toISOString().slice(0, 10);
export const shiftDay = (day: string, days: number) => toPaymentDay(new Date(+toPaymentDate(day) + days * DAY_MS));
export const daysBetween = (from: string, to: string) => (+toPaymentDate(to) - +toPaymentDate(from)) / DAY_MS;

/** A kind that this version doesn't know leaves the member's account on its day as well. */
export const getOneTimeScheduledPayments = (payments: CardScheduledPayment[] = []) =>
  payments.filter(({ paymentType }) => paymentType !== 'AUTOPAY');

export const getAutopayScheduledPayment = (payments: CardScheduledPayment[] = []) =>
  payments.find(({ paymentType }) => paymentType === 'AUTOPAY');

export const getScheduledPaymentItemCount = (data?: ScheduledPaymentsData) =>
  getOneTimeScheduledPayments(data?.scheduledPayments).length + (data?.autopay ? 1 : 0);

/** The day on which autopay pays next. */
export const nextDayOf = (autopay?: Pick<CardAutopay, 'nextPaymentAt'>) =>
  autopay?.nextPaymentAt && paymentDayOf(autopay.nextPaymentAt);

/**
 * Whether autopay has nothing to take on its next day, because the member has paid the bill themselves. A fixed amount goes
 * toward newer purchases, too.
 */
export function isBillPaid(
  account: CardAccount | undefined,
  amountType: PaymentAmountType,
  nextPaymentAt: string | undefined,
): boolean {
  const day = nextDayOf({ nextPaymentAt });
  if (!account?.paymentDueDate || !day || day > account.paymentDueDate || amountType === 'FIXED_AMOUNT') return false;
  return amountOnAccount(account, amountType) <= 0;
}

/**
 * The due date of a bill that is left to the member, at least in part: autopay runs only after it or pays a fixed amount,
 * and with the payments that they have scheduled until then, that doesn't come to its minimum.
 */
export function getUncoveredDueDate(
  account: CardAccount | undefined,
  autopay: Omit<CardAutopay, 'bankAccountId'> | undefined,
  payments?: CardScheduledPayment[],
): string | undefined {
  const dueDate = dueDateOf(account);
  const autopayDay = nextDayOf(autopay);
  if (!account || !dueDate || !autopay || !autopayDay) return undefined;
  const isInTime = autopayDay <= dueDate;
  const fixedAmount = autopay.amountType === 'FIXED_AMOUNT' ? autopay.amount : undefined;
  // The other kinds follow the bill.
  if (isInTime && fixedAmount === undefined) return undefined;
  const scheduled = getOneTimeScheduledPayments(payments)
    .filter(({ scheduledAt }) => paymentDayOf(scheduledAt) <= dueDate)
    .map(
      ({ amount, amountType }) => amount ?? (amountType === 'FIXED_AMOUNT' ? 0 : amountOnAccount(account, amountType)),
    );
  const cents = [...scheduled, (isInTime && fixedAmount) || 0].reduce((total, amount) => total + toCents(amount), 0);
  return cents >= toCents(account.minimumPaymentDue.amount) ? undefined : dueDate;
}
