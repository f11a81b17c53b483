import { roundTo } from '@core/services/format/decimals';
import {
  asDollars,
  asPoints,
  CurrencyCode,
  type DollarAmount,
  type Dollars,
  type PointAmount,
} from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatPoints, type TravelAmount } from '../amounts';
import { type PaymentType, TravelPaymentType } from './enums';
import type { HotelAggregatePaymentDetails, HotelBookingTransaction } from './types';

type Amount = TravelAmount | null | undefined;

const toNumber = (amount: Amount): number => Number(amount ?? 0) || 0;
const sum = (...amounts: Amount[]): Dollars =>
  asDollars(
    roundTo(
      amounts.reduce<number>((total, amount) => total + toNumber(amount), 0),
      2,
    ),
  );

const POST_PAID: readonly string[] = ['GUARANTEE', 'DEPOSIT'] satisfies PaymentType[];

/** The property charges the stay, and not the app. Terms that this version doesn't know promise no such delay. */
export const isPostPaidRate = ({ paymentType = '' }: { paymentType?: string }): boolean =>
  POST_PAID.includes(paymentType);

interface PaidAmounts {
  cashAmount?: DollarAmount;
  currency?: string;
  pointsUsed?: PointAmount;
  pointsValue?: DollarAmount;
  zelkCashUsed?: Amount;
  globalCreditUsed?: Amount;
  specificCreditUsed?: Amount;
}

export type HotelPaymentTotals =
  | ({ type: 'transaction' | 'full' } & PaidAmounts)
  | ({ type: 'partial' } & Pick<
      HotelAggregatePaymentDetails,
      'totalAmount' | 'totalCurrency' | 'totalTravelCreditsUsed'
    >);

const HALF_A_CENT = 0.005;

/** The service doesn't state the Zelk Cash that was used: it is what cash, points and credits leave of the total. */
function getZelkCashUsed(totals: HotelAggregatePaymentDetails): Dollars | null {
  const { totalAmount = 0, totalCurrency = CurrencyCode.USD, totalCashCharged = 0 } = totals;
  const { totalCashChargedCurrency = CurrencyCode.USD, totalPointsValueInUsd = 0, totalTravelCreditsUsed = 0 } = totals;
  // Amounts in different currencies leave no meaningful rest.
  if (totalCurrency !== CurrencyCode.USD || totalCashChargedCurrency !== CurrencyCode.USD) return null;
  const rest = totalAmount - totalCashCharged - totalPointsValueInUsd - totalTravelCreditsUsed;
  return rest > HALF_A_CENT ? asDollars(roundTo(rest, 2)) : null;
}

/** What a booking cost: "partial" until a cash charge is recorded. */
export function getHotelAggregatePaymentTotals({
  aggregatePaymentDetails: totals,
  transactions,
}: {
  aggregatePaymentDetails?: HotelAggregatePaymentDetails;
  transactions?: HotelBookingTransaction[];
}): HotelPaymentTotals {
  if (!totals) {
    const first: Partial<HotelBookingTransaction> = transactions?.[0] ?? {};
    const { cashAmount, currency, pointsUsed, pointsValue, ...credits } = first;
    const { zelkCashUsed, globalCreditUsed, specificCreditUsed } = credits;
    return {
      type: 'transaction',
      ...{ cashAmount, currency, pointsUsed, pointsValue, zelkCashUsed, globalCreditUsed, specificCreditUsed },
    };
  }
  const { totalAmount, totalCurrency, totalTravelCreditsUsed, totalCashCharged } = totals;
  if (totalCashCharged === undefined || totalCashCharged === null) {
    return { type: 'partial', totalAmount, totalCurrency, totalTravelCreditsUsed };
  }
  return {
    type: 'full',
    cashAmount: totalCashCharged,
    currency: totals.totalCashChargedCurrency,
    pointsUsed: totals.totalPointsUsed,
    pointsValue: totals.totalPointsValueInUsd,
    zelkCashUsed: getZelkCashUsed(totals),
    globalCreditUsed: totals.globalCreditUsed,
    specificCreditUsed: totals.specificCreditUsed,
  };
}

/** "$275.00 and $25.00 credit" */
export function formatPartialAggregatePaymentSummary({
  totalAmount = 0,
  totalCurrency,
  totalTravelCreditsUsed = 0,
}: Pick<HotelAggregatePaymentDetails, 'totalAmount' | 'totalCurrency' | 'totalTravelCreditsUsed'>): string {
  const currency = totalCurrency || CurrencyCode.USD;
  // Credits are worth US dollars, so nothing comes off a total in another currency.
  if (currency !== CurrencyCode.USD) return toCurrencyString(totalAmount, { currency });
  const cash = roundTo(totalAmount - totalTravelCreditsUsed, 2);
  const parts = [
    ...(cash > 0 ? [toCurrencyString(cash)] : []),
    ...(totalTravelCreditsUsed > 0 ? [`${toCurrencyString(totalTravelCreditsUsed)} credit`] : []),
  ];
  return parts.join(' and ') || toCurrencyString(0);
}

/** "$120.00, $25.00 credit, and 8,000 pts" */
export function formatBookingPaymentSummary({
  cashAmount = 0,
  currency,
  pointsUsed = 0,
  ...credits
}: PaidAmounts): string {
  const { globalCreditUsed, specificCreditUsed, zelkCashUsed } = credits;
  const credit = sum(...[globalCreditUsed, specificCreditUsed, zelkCashUsed].filter((amount) => toNumber(amount) > 0));
  const parts = [
    ...(cashAmount > 0 ? [toCurrencyString(cashAmount, { currency: currency || CurrencyCode.USD })] : []),
    ...(credit > 0 ? [`${toCurrencyString(credit)} credit`] : []),
    ...(pointsUsed > 0 ? [formatPoints(pointsUsed)] : []),
  ];
  if (parts.length === 0) return toCurrencyString(0);
  const last = parts.pop();
  if (parts.length === 0) return last ?? '';
  return parts.length === 1 ? `${parts[0]} and ${last}` : `${parts.join(', ')}, and ${last}`;
}

export function computeTransactionGrossTotal(
  transaction: HotelBookingTransaction,
  { includeCredits = true }: { includeCredits?: boolean } = {},
): Dollars {
  const { cashAmount, pointsValue, zelkCashUsed, globalCreditUsed, specificCreditUsed } = transaction;
  return sum(cashAmount, pointsValue, ...(includeCredits ? [zelkCashUsed, globalCreditUsed, specificCreditUsed] : []));
}

const signOf = ({ transactionType }: HotelBookingTransaction) => (transactionType === 'REFUND' ? -1 : 1);

/** The transactions of each booking, in their order. */
export const groupByQuoteId = (transactions: HotelBookingTransaction[]): HotelBookingTransaction[][] =>
  [...new Set(transactions.map(({ bookingId }) => bookingId))].map((id) =>
    transactions.filter(({ bookingId }) => bookingId === id),
  );

/** Payments less refunds. */
export const computeGroupGrossTotal = (group: HotelBookingTransaction[]): Dollars =>
  sum(...group.map((transaction) => asDollars(signOf(transaction) * computeTransactionGrossTotal(transaction))));

/** One transaction that stands for all of a booking, net of refunds. */
export function mergeTransactionGroup(group: HotelBookingTransaction[]): HotelBookingTransaction {
  const net = (read: (transaction: HotelBookingTransaction) => Amount) =>
    sum(...group.map((transaction) => asDollars(signOf(transaction) * toNumber(read(transaction)))));
  const first = group.find(({ transactionType }) => transactionType === 'PAYMENT') ?? group[0];
  return {
    ...(first as HotelBookingTransaction),
    cashAmount: net(({ cashAmount }) => cashAmount),
    pointsUsed: asPoints(net(({ pointsUsed }) => pointsUsed as number | undefined)),
    pointsValue: net(({ pointsValue }) => pointsValue),
    zelkCashUsed: net(({ zelkCashUsed }) => zelkCashUsed),
    globalCreditUsed: net(({ globalCreditUsed }) => globalCreditUsed),
    specificCreditUsed: net(({ specificCreditUsed }) => specificCreditUsed),
  };
}

export function getHotelPaymentDetails(transactions: HotelBookingTransaction[] = []) {
  const paymentTransaction = transactions.find(({ transactionType }) => transactionType === 'PAYMENT');
  const { PAYMENT_TYPE_CASH, PAYMENT_TYPE_POINTS, PAYMENT_TYPE_SPLIT } = TravelPaymentType;
  if (!paymentTransaction?.pointsUsed) return { paymentTransaction, paymentType: PAYMENT_TYPE_CASH };
  const hasCash = Boolean(paymentTransaction.cashAmount);
  return { paymentTransaction, paymentType: hasCash ? PAYMENT_TYPE_SPLIT : PAYMENT_TYPE_POINTS };
}

interface SplitInput {
  isPostPaid: boolean;
  usdTotal: DollarAmount;
  /** In the rate's currency, when that isn't US dollars. */
  foreignTotal?: DollarAmount;
  /** Taken off the dollar total of a stay that is paid now. */
  totalDiscount?: DollarAmount;
  depositAmount?: DollarAmount;
  depositCurrency?: string;
  rateCurrencyCode?: string;
  dueAtHotelAmount?: DollarAmount;
  dueAtHotelCurrency?: string;
  dueAtHotelAmountUsd?: DollarAmount;
}

export interface HotelPaymentSplit {
  dueNow: Dollars;
  /** Only of a post-paid rate: what the property collects ahead of the stay. */
  dueBeforeStay?: Dollars;
  dueAtPropertyAmount: Dollars;
  dueAtPropertyCurrency: string;
  paymentSplitCurrency: string;
}

/** When a stay has to be paid, and in which currency. Null when all of it is paid now, or when that can't be told. */
export function computePaymentSplit(input: SplitInput): HotelPaymentSplit | null {
  const { isPostPaid, usdTotal, foreignTotal, totalDiscount = 0, depositAmount = 0, rateCurrencyCode } = input;
  const { dueAtHotelAmount = 0, dueAtHotelCurrency, dueAtHotelAmountUsd = 0 } = input;
  const currency = input.depositCurrency || rateCurrencyCode;
  if (rateCurrencyCode && rateCurrencyCode !== currency) return null;
  if (!isPostPaid) {
    if (!dueAtHotelCurrency || !dueAtHotelAmount) return null;
    return {
      dueNow: asDollars(Math.max(0, roundTo(usdTotal - totalDiscount, 2))),
      dueAtPropertyAmount: asDollars(dueAtHotelAmount),
      dueAtPropertyCurrency: dueAtHotelCurrency,
      paymentSplitCurrency: CurrencyCode.USD,
    };
  }
  if (!currency) return null;
  const isDollars = currency === CurrencyCode.USD;
  if (!isDollars && !foreignTotal) return null;
  const extra = dueAtHotelCurrency === currency ? dueAtHotelAmount : 0;
  const stayAmount = isDollars ? usdTotal + dueAtHotelAmountUsd : (foreignTotal ?? 0) + extra;
  const dueBeforeStay = Math.min(depositAmount, stayAmount);
  return {
    dueNow: asDollars(0),
    dueBeforeStay: asDollars(dueBeforeStay),
    dueAtPropertyAmount: asDollars(roundTo(stayAmount - dueBeforeStay, 2)),
    dueAtPropertyCurrency: currency,
    paymentSplitCurrency: currency,
  };
}

/** The template comes from the content service. */
export function formatPostPaidTravelCreditNotice(creditAmount: DollarAmount, isZelkCard: boolean, template?: string) {
  const amount = toCurrencyString(creditAmount);
  const method = isZelkCard ? 'your Zelk Card' : 'your selected payment method';
  if (template) return template.replaceAll('$CREDIT_AMOUNT', () => amount).replaceAll('$PAYMENT_METHOD_TEXT', method);
  return `Note: ${amount} credit will be applied as a statement credit to ${method} after your stay. The hotel will charge the full amount shown here plus any additional taxes and fees.`;
}

/** "~$500.00" and "(€460.00)" */
export function formatPostPaidForeignCurrencyAmounts({
  usdTotal,
  foreignTotal,
  currencyCode,
}: {
  usdTotal: DollarAmount;
  foreignTotal?: DollarAmount;
  currencyCode: string;
}) {
  const isForeign = currencyCode !== CurrencyCode.USD && Boolean(foreignTotal);
  return {
    usdDisplayValue: `${isForeign ? '~' : ''}${toCurrencyString(usdTotal)}`,
    foreignCurrencyDisplayValue: isForeign
      ? `(${toCurrencyString(foreignTotal ?? 0, { currency: currencyCode })})`
      : undefined,
  };
}

export function formatPointsAndCashAmounts({
  totalCashAmount,
  pointsApplied,
  pointsAppliedDollarValue,
  currency,
}: {
  totalCashAmount: DollarAmount;
  pointsApplied: PointAmount;
  pointsAppliedDollarValue: DollarAmount;
  currency: string;
}) {
  // Points are worth US dollars, so nothing comes off a total in another currency.
  const canApply = currency === CurrencyCode.USD;
  const applied = canApply ? Math.min(pointsAppliedDollarValue, totalCashAmount) : 0;
  const pointsText = canApply && pointsApplied > 0 ? formatPoints(pointsApplied) : undefined;
  const calculatedCashTotal = asDollars(Math.max(0, roundTo(totalCashAmount - applied, 2)));
  const cashText = toCurrencyString(calculatedCashTotal, { currency });
  const isCovered = calculatedCashTotal === 0 && pointsAppliedDollarValue > 0;
  const totalText = pointsText ? `${pointsText} + ${cashText}` : cashText;
  return {
    payWithPointsAmountText: pointsText && applied > 0 ? `-${toCurrencyString(applied)} (${pointsText})` : '',
    calculatedCashTotal,
    orderTotalCostText: isCovered && pointsText ? pointsText : totalText,
  };
}

interface DueInput {
  /** In US dollars. */
  total: DollarAmount;
  pointsValue?: DollarAmount;
  credits?: DollarAmount;
  isPostPaid: boolean;
}

/** The cash that a checkout charges, from the dollar total. Nothing lowers what a property charges itself. */
export const getCashDue = ({ total, pointsValue = 0, credits = 0, isPostPaid }: DueInput): Dollars =>
  isPostPaid ? asDollars(total) : asDollars(Math.max(0, roundTo(total - pointsValue - credits, 2)));
