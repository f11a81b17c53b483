import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { roundTo } from '@core/services/format/decimals';
import {
  asDollars,
  CurrencyCode,
  type DollarAmount,
  type Dollars,
  type PointAmount,
} from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { IconToken } from '@kit/icons/icon-token';
import { formatPoints, getCostNumber, type TravelAmount } from '@travel/amounts';
import { CheckoutBookingTypes, type CreditUse, TravelCreditType } from '@travel/bookings/types';
import { travelStrings } from '@travel/texts/travel';
import type { EnabledCreditsMap, TravelCredit } from './types';

const NO_DOLLARS = asDollars(0);

/** The credit usage of a booking or a transaction. */
interface CreditUsage {
  totalTravelCreditsUsed?: number | null;
  globalCreditUsed?: number | null;
  globalCreditName?: string | null;
  specificCreditUsed?: number | null;
  specificCreditName?: string | null;
  zelkCashUsed?: number | null;
}

const isUsed = (amount?: number | null): amount is number => (amount ?? 0) > 0;

/** The credits that paid for a booking; undefined when none did. */
export function buildEligibleCreditsArray(usage: CreditUsage): TravelCredit[] | undefined {
  const { zelkCashUsed, specificCreditUsed, specificCreditName, globalCreditUsed, globalCreditName } = usage;
  const credits: TravelCredit[] = [];
  if (isUsed(zelkCashUsed)) {
    const amount = asDollars(zelkCashUsed);
    credits.push({
      type: TravelCreditType.ZELK_CASH,
      typeId: '',
      amount,
      totalBalance: amount,
      monthlyLimit: NO_DOLLARS,
    });
  }
  if (isUsed(specificCreditUsed)) {
    const amount = asDollars(specificCreditUsed);
    credits.push({ type: TravelCreditType.HOTEL_CREDIT, typeId: specificCreditName ?? '', amount });
  }
  if (isUsed(globalCreditUsed)) {
    const amount = asDollars(globalCreditUsed);
    credits.push({ type: TravelCreditType.TRAVEL_CREDIT, typeId: globalCreditName ?? '', amount });
  }
  return credits.length > 0 ? credits : undefined;
}

interface CanceledBooking {
  transactions?: readonly CreditUsage[] | null;
  refundDetails?: {
    travelCreditsValueRefund?: number | null;
    globalCreditRefundAmountUsd?: number | null;
    specificCreditRefundAmountUsd?: number | null;
  } | null;
  aggregatePaymentDetails?: CreditUsage | null;
}

/** Whether a booking used credits of which none came back with the refund. */
export function checkHasExpiredCredits({ transactions, refundDetails, aggregatePaymentDetails }: CanceledBooking) {
  const payments = aggregatePaymentDetails ? [aggregatePaymentDetails] : (transactions ?? []);
  const hasUsedCredits = payments.some(({ totalTravelCreditsUsed, globalCreditUsed, specificCreditUsed }) =>
    [totalTravelCreditsUsed, globalCreditUsed, specificCreditUsed].some(isUsed),
  );
  const { travelCreditsValueRefund, globalCreditRefundAmountUsd, specificCreditRefundAmountUsd } = refundDetails ?? {};
  return (
    hasUsedCredits &&
    ![travelCreditsValueRefund, globalCreditRefundAmountUsd, specificCreditRefundAmountUsd].some(isUsed)
  );
}

const CREDIT_DISPLAY: Readonly<Record<TravelCreditType, { name: string; icon: IconToken }>> = {
  TRAVEL_CREDIT: { name: travelStrings.TRAVEL_CHECKOUT_TRAVEL_CREDIT, icon: 'card-dollar-fill' },
  HOTEL_CREDIT: { name: travelStrings.TRAVEL_CHECKOUT_HOTEL_CREDIT, icon: 'card-dollar-fill' },
  FLIGHT_CREDIT: { name: travelStrings.TRAVEL_CHECKOUT_FLIGHT_CREDIT, icon: 'card-dollar-fill' },
  ZELK_CASH: { name: travelStrings.ZELK_CASH, icon: 'dollar-coins-fill' },
  BLADE_CREDIT: { name: travelStrings.TRAVEL_CHECKOUT_BLADE_CREDIT, icon: 'helicopter-fill' },
  RODEDIZA_CREDIT: { name: travelStrings.TRAVEL_CHECKOUT_BLADE_RODEDIZA_CREDIT, icon: 'helicopter-fill' },
  POINTS: { name: travelStrings.TRAVEL_CHECKOUT_POINTS, icon: 'zelk-coins-fill' },
};

const displayOf = (type: string) =>
  Object.hasOwn(CREDIT_DISPLAY, type) ? CREDIT_DISPLAY[type as TravelCreditType] : undefined;

export const getCreditTypeName = (type: string): string =>
  displayOf(type)?.name ?? travelStrings.TRAVEL_CHECKOUT_CREDIT;

export const getCreditIcon = (type: string): IconToken => displayOf(type)?.icon ?? 'zelk-coins-fill';

/** Credits with the same key are the same credit. */
export function getCreditKey({ type, typeId, creditInstanceId, expirationDate, amount, id }: TravelCredit): string {
  const key = [type, typeId, creditInstanceId ?? 'none', expirationDate ?? 'none', amount ?? 0].join('-');
  return id === undefined || id === null ? key : `${key}-${id}`;
}

/** Tells a credit from the others, whatever is left of it. */
export const getCreditIdentity = ({ type, typeId, creditInstanceId, expirationDate, id }: TravelCredit): string =>
  creditInstanceId ?? [type, typeId, expirationDate, id].join('-');

const APPLICATION_ORDER: TravelCreditType[][] = [
  ['RODEDIZA_CREDIT'],
  ['ZELK_CASH'],
  ['BLADE_CREDIT'],
  ['HOTEL_CREDIT', 'FLIGHT_CREDIT'],
  ['TRAVEL_CREDIT'],
];

/** What each credit pays of an amount, in the order in which they are used. Credits that aren't needed stay, with 0. */
export function calculateAdjustedCreditAmounts(amountToCover: DollarAmount, credits: TravelCredit[]): TravelCredit[] {
  let remaining: number = amountToCover;
  return APPLICATION_ORDER.flatMap((types) => credits.filter(({ type }) => types.includes(type))).map((credit) => {
    const applied = Math.min(credit.amount ?? 0, remaining);
    remaining = Math.max(0, remaining - applied);
    return { ...credit, amount: asDollars(applied) };
  });
}

/** What else an order takes of the member's Zelk Cash, such as a room upgrade, can't pay for the booking too. */
export const withReservedZelkCash = (credits: TravelCredit[], reserved: DollarAmount): TravelCredit[] =>
  credits.map((credit) => {
    const { type, amount = 0, totalBalance = amount } = credit;
    if (type !== TravelCreditType.ZELK_CASH || reserved === 0) return credit;
    return { ...credit, amount: asDollars(Math.min(amount, Math.max(0, roundTo(totalBalance - reserved, 2)))) };
  });

export const selectEnabledCredits = (credits: TravelCredit[], enabledCreditsMap: EnabledCreditsMap) =>
  credits.filter((credit) => enabledCreditsMap[getCreditKey(credit)]);

export const sumCredits = (credits: TravelCredit[]): Dollars =>
  asDollars(
    roundTo(
      credits.reduce((sum, { amount = 0 }) => sum + amount, 0),
      2,
    ),
  );

/** What each kind of credit takes off a price. */
export const getCreditLines = (credits: TravelCredit[]) =>
  Array.from(new Set(credits.map(({ type }) => type)), (type) => ({
    label: getCreditTypeName(type),
    amount: sumCredits(credits.filter((credit) => credit.type === type)),
  }))
    .filter(({ amount }) => amount > 0)
    .map(({ label, amount }) => ({ label, value: toCurrencyString(-amount) }));

/** What an order counts on and the member no longer has; undefined while the credits still pay their part. */
export function describeMissingCredit(used: TravelCredit[], available: TravelCredit[]): string | undefined {
  const amounts = new Map(available.map((credit) => [getCreditIdentity(credit), credit.amount ?? 0]));
  for (const credit of used) {
    const { type, amount = 0 } = credit;
    const identity = getCreditIdentity(credit);
    const left = amounts.get(identity) ?? 0;
    // A free flight pays for a seat at any price, whatever amount it states.
    const isFreeFlight = type === TravelCreditType.RODEDIZA_CREDIT && amounts.has(identity);
    if (amount === 0 || left >= amount || isFreeFlight) continue;
    const name = getCreditTypeName(type);
    return left > 0
      ? `${name} can now pay up to ${toCurrencyString(left)}. Please review the new total.`
      : `${name} can’t pay for this booking anymore. Please review the new total.`;
  }
  return undefined;
}

export interface BookingCredits {
  zelkCashAmount: Dollars;
  creditsUsed: CreditUse[];
}

/**
 * The switched-on credits for a booking request. With `amountToCover`, no more of them is sent than the order takes.
 * The credits must be those that the member switched: adjusted amounts have other keys.
 */
export function formatCreditsForBooking(
  credits: TravelCredit[],
  enabledCreditsMap: EnabledCreditsMap,
  amountToCover?: DollarAmount,
): BookingCredits {
  const enabled = selectEnabledCredits(credits, enabledCreditsMap);
  const used =
    amountToCover === undefined
      ? enabled
      : calculateAdjustedCreditAmounts(amountToCover, enabled).filter(({ amount = 0 }) => amount > 0);
  return {
    zelkCashAmount: sumCredits(used.filter(({ type }) => type === TravelCreditType.ZELK_CASH)),
    creditsUsed: used
      .filter(({ type }) => type !== TravelCreditType.ZELK_CASH && type !== TravelCreditType.POINTS)
      .map(({ typeId, type, amount = NO_DOLLARS, creditInstanceId }) => ({
        creditTypeId: typeId,
        creditTypeDescription: type,
        // What another credit has left to pay may be off by a fraction of a cent.
        amount: asDollars(roundTo(amount, 2)),
        creditInstanceId,
      })),
  };
}

interface Discounts {
  pointsDiscount?: DollarAmount;
  travelCreditsDiscount?: DollarAmount;
}

export function calculateRemainingBalance(
  originalTotal: TravelAmount,
  { pointsDiscount = 0, travelCreditsDiscount = 0 }: Discounts,
) {
  const totalDiscount = asDollars(pointsDiscount + travelCreditsDiscount);
  const remainingBalance = asDollars(Math.max(0, getCostNumber(getCostNumber(originalTotal) - totalDiscount)));
  return { originalTotal, totalDiscount, remainingBalance };
}

interface OrderTotal {
  totalCashAmount: TravelAmount;
  pointsAppliedDollarValue?: DollarAmount;
  travelCreditsDiscount?: DollarAmount;
  currency?: string;
}

/** Points and credits are worth US dollars, so give a total in US dollars when there are any. */
export function formatTotalWithAllDiscounts({
  totalCashAmount,
  pointsAppliedDollarValue: pointsDiscount,
  travelCreditsDiscount,
  currency,
}: OrderTotal) {
  const { remainingBalance, totalDiscount } = calculateRemainingBalance(totalCashAmount, {
    pointsDiscount,
    travelCreditsDiscount,
  });
  return { remainingBalance, totalDiscount, orderTotalText: toCurrencyString(remainingBalance, { currency }) };
}

const EXCLUSIVE_TYPES: TravelCreditType[] = [TravelCreditType.RODEDIZA_CREDIT, TravelCreditType.ZELK_CASH];

/** One booking can use only so many credits of the exclusive types; the switches of the others are locked. */
export function isExclusiveCreditLocked(
  credits: TravelCredit[],
  creditKey: string,
  enabledCreditsMap: EnabledCreditsMap,
  limit?: number,
): boolean {
  const credit = credits.find((candidate) => getCreditKey(candidate) === creditKey);
  if (limit === undefined || !credit || !EXCLUSIVE_TYPES.includes(credit.type)) return false;
  const others = selectEnabledCredits(credits, enabledCreditsMap).filter(
    (other) => EXCLUSIVE_TYPES.includes(other.type) && getCreditKey(other) !== creditKey,
  );
  return others.length + 1 > limit;
}

export function getConversionUseCase(bookingType: CheckoutBookingTypes): ConvertPointsUseCase {
  if (bookingType === CheckoutBookingTypes.BLADE) return ConvertPointsUseCase.BLADE;
  if (bookingType === CheckoutBookingTypes.BLACKLANE) return ConvertPointsUseCase.BLACKLANE;
  return ConvertPointsUseCase.TRAVEL;
}

/** Whether Zelk Cash can pay now, or has already reached its limit for this month. */
export function getCashStatus({ amount = NO_DOLLARS, totalBalance = NO_DOLLARS }: TravelCredit) {
  const canRedeem = amount > 0;
  return { isRedeemed: !canRedeem && totalBalance > 0, canRedeem };
}

const BOOKING_NAMES: Readonly<Record<CheckoutBookingTypes, string>> = {
  HOTEL: 'stay',
  FLIGHT: 'flight',
  BLADE: 'transfer',
  BLACKLANE: 'ride',
};

export function formatCreditDisplay(
  { amount = NO_DOLLARS, totalBalance = amount }: TravelCredit,
  bookingType: CheckoutBookingTypes,
  { cappedZelkCashAmount = amount }: { cappedZelkCashAmount?: DollarAmount } = {},
) {
  const applied = toCurrencyString(cappedZelkCashAmount);
  return {
    title: travelStrings.ZELK_CASH,
    subtitle: `Use ${applied} of your ${toCurrencyString(totalBalance)}`,
    subtitleRedeemed: `${applied} off this ${BOOKING_NAMES[bookingType]}`,
  };
}

/** "1000000.25" becomes "1,000,000.25". */
export function formatNumberWithCommas(text: string): string {
  const [whole = '', ...rest] = text.split('.');
  return [whole.replace(/\B(?=(.{3})+$)/g, ','), ...rest].join('.');
}

interface OrderTotalInput {
  totalCashAmount: DollarAmount;
  pointsToApply?: PointAmount;
  pointsAppliedDollarValue?: DollarAmount;
  travelCreditsDiscount?: DollarAmount;
  currencyCode?: string;
  isPostPaid?: boolean;
}

/** "8,000 pts + $120.00" */
export function useTravelCheckoutOrderTotal({
  totalCashAmount,
  pointsToApply = 0,
  pointsAppliedDollarValue = 0,
  travelCreditsDiscount = 0,
  currencyCode = CurrencyCode.USD,
  isPostPaid = false,
}: OrderTotalInput): string {
  // Points and credits are worth US dollars, so nothing comes off a total in another currency.
  if (isPostPaid || currencyCode !== CurrencyCode.USD)
    return toCurrencyString(totalCashAmount, { currency: currencyCode });
  const { remainingBalance, orderTotalText } = formatTotalWithAllDiscounts({
    totalCashAmount: asDollars(totalCashAmount),
    pointsAppliedDollarValue,
    travelCreditsDiscount,
    currency: currencyCode,
  });
  if (pointsToApply <= 0) return orderTotalText;
  const pointsText = formatPoints(pointsToApply);
  return remainingBalance === 0 ? pointsText : `${pointsText} + ${orderTotalText}`;
}
