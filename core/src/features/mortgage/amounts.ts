/*
 * Works out the money side of a mortgage payment: exact sums, the points a payment method earns,
 * and the lines of the payment breakdown. `buildPaymentBreakdown` flattens the loan's balance into
 * plain numbers, which `monthlyLines` and `extraLines` turn into labelled lines. Amounts are in
 * dollars throughout; only `sumDollars` goes through cents.
 */
import type { WalletMethodType } from '@core/features/wallet/item-tests';
import { convertCentsToDollar, toCents } from '@core/services/format/money';
import {
  INN_MORTGAGE_ACH_POINTS,
  INN_MORTGAGE_DEBIT_POINTS,
  MIN_PAYMENT_BREAKDOWN_LINE_ITEM_AMOUNT,
} from './constants';
import type { MortgageLoanBalance, MortgageLoanFee, PaymentBreakdown } from './types';

/** Adds dollar amounts in cents, so that the sum is exact. */
export const sumDollars = (...amounts: (number | undefined)[]): number =>
  convertCentsToDollar(amounts.reduce<number>((cents, amount = 0) => cents + toCents(amount), 0));

/**
 * A fee without a charge counts as 0, and no fees at all give 0.
 */
export const sumFees = (fees: MortgageLoanFee[] = []) => sumDollars(...fees.map(({ charge }) => charge?.amount));

export interface RewardCard {
  isZelkCard?: boolean;
  thirdPartyCardType?: string;
  brand?: string;
}

export interface RewardQuestion {
  paymentMethodType?: WalletMethodType;
  paymentMethodId?: string | number;
  paymentMethodCreditCard?: RewardCard;
  paymentAmount: number;
}

/**
 * Bank accounts and debit cards earn a fixed number whatever the amount; only a credit card's
 * points depend on `paymentAmount`. Without a payment method id nothing is earned, even when the
 * type is known.
 */
export function useMortgageRewardPoints(question: RewardQuestion): { points: number; pointsType: 'ZELK' | 'NONE' } {
  const { paymentMethodType: type, paymentMethodId, paymentMethodCreditCard: card, paymentAmount } = question;
  const none = { points: 0, pointsType: 'NONE' } as const;
  if (!paymentMethodId) return none;
  if (type === 'BANK_ACCOUNT') return { points: INN_MORTGAGE_ACH_POINTS, pointsType: 'ZELK' };
  if (type !== 'THIRD_PARTY_CARD') return none;
  if (card?.thirdPartyCardType === 'DEBIT_CARD') return { points: INN_MORTGAGE_DEBIT_POINTS, pointsType: 'ZELK' };
  // One point per two dollars, rounded down: a payment of 2501 earns 1250.
  const earns = card?.thirdPartyCardType === 'CREDIT_CARD' && card.brand === 'MASTERCARD' && !card.isZelkCard;
  return earns ? { points: Math.floor(paymentAmount / 2), pointsType: 'ZELK' } : none;
}

/**
 * Without amounts the result is undefined, not a breakdown of zeros. The subsidy and the
 * additional amounts may stay undefined, which `line` and `credit` later read as 0.
 */
export const buildPaymentBreakdown = (
  amounts: Pick<MortgageLoanBalance, 'principal' | 'interest' | 'escrow' | 'buydownSubsidyAmount'> | undefined,
  additionalPrincipal?: number,
  additionalEscrow?: number,
): PaymentBreakdown | undefined =>
  amounts && {
    principal: amounts.principal?.amount ?? 0,
    interest: amounts.interest?.amount ?? 0,
    escrow: amounts.escrow?.amount ?? 0,
    buydownSubsidyAmount: amounts.buydownSubsidyAmount?.amount,
    additionalPrincipal,
    additionalEscrow,
  };

export interface BreakdownLine {
  label: string;
  amount: number;
  /** A credit, shown with a minus sign. */
  isNegative?: boolean;
  color?: 'validation/foreground/content/success';
}

interface BreakdownQuestion {
  breakdown?: PaymentBreakdown;
  feesAmount?: number;
  pointsUsedCashValue?: number;
  zelkCashUsed?: number;
}

const line = (label: string, amount = 0): BreakdownLine => ({ label, amount });
/**
 * The sign of the input is lost: 25 and -25 both give an amount of 25 with `isNegative` set. Code
 * that totals the lines has to subtract these.
 */
const credit = (label: string, amount = 0): BreakdownLine => ({
  label,
  amount: Math.abs(amount),
  isNegative: true,
  color: 'validation/foreground/content/success',
});
/**
 * Hides zero and anything under a cent. The absolute value keeps a negative amount such as -5
 * visible.
 */
const isShown = ({ amount }: BreakdownLine) => Math.abs(amount) >= MIN_PAYMENT_BREAKDOWN_LINE_ITEM_AMOUNT;

/** The parts of the monthly payment itself. */
export const monthlyLines = (breakdown: PaymentBreakdown = {}) =>
  [
    line('Principal', breakdown.principal),
    line('Interest', breakdown.interest),
    line('Escrow', breakdown.escrow),
    credit('Buydown Credit', breakdown.buydownSubsidyAmount),
  ].filter(isShown);

/** What the member added to it or took off. */
export const extraLines = ({ breakdown, feesAmount, pointsUsedCashValue, zelkCashUsed }: BreakdownQuestion) =>
  [
    line('Additional Principal', breakdown?.additionalPrincipal),
    line('Additional Escrow', breakdown?.additionalEscrow),
    line('Fees', feesAmount),
    credit('Pay with points', pointsUsedCashValue),
    credit('Zelk Cash', zelkCashUsed),
  ].filter(isShown);

/** Empty for a payment without a monthly part. */
export function usePaymentBreakdownLineItems(question: BreakdownQuestion): BreakdownLine[] {
  const monthly = monthlyLines(question.breakdown);
  // The monthly lines decide for all: with fees of 10 but no principal, interest, escrow or
  // buydown credit, the list is empty and the fees aren't shown.
  return monthly.length > 0 ? [...monthly, ...extraLines(question)] : [];
}
