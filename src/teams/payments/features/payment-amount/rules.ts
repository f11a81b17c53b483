import { roundTo } from '@core/services/format/decimals';
import { toCurrency } from '@core/services/format/shared-formatters';

/** Dollars. */
export const LEAST_PAYMENT = 1;
export const MOST_PAYMENT = 100_000;

/** What the home's property accepts; dollars. */
export interface AmountLimits {
  minimumAmount: number;
  /** Without what is on its way. */
  balanceDue: number;
  underPaymentAllowed: boolean;
  overPaymentAllowed: boolean;
}

export const typedCentsToDollars = (cents: number) => roundTo(cents / 100, 2);

export const describeMinimum = (minimumAmount: number) =>
  `Your property requires that you may not pay less than ${toCurrency(minimumAmount)}`;

/** Why an amount can't be paid; the first reason counts. Nothing when it can. */
export function amountError(
  amount: number,
  { minimumAmount, balanceDue, underPaymentAllowed, overPaymentAllowed }: AmountLimits,
): string | undefined {
  if (amount < LEAST_PAYMENT) return 'Payments must be at least $1';
  if (amount < minimumAmount) return describeMinimum(minimumAmount);
  if (amount > MOST_PAYMENT) return 'Payments cannot be greater than $100,000';
  if (!underPaymentAllowed && amount < balanceDue) return 'This property does not allow underpayments';
  if (!overPaymentAllowed && amount > balanceDue) return 'This property does not allow overpayments';
  return undefined;
}

export const NO_PROPERTY_MANAGER =
  'You must set up your property manager information before trying to pay with a check';

/** Where the member stands when they confirm an amount. */
export interface AmountEntry {
  isInNetwork: boolean;
  isPropertyManagerSetUp: boolean;
  /** The amount of a payment that is already being put together. */
  isEditing: boolean;
}

export type AfterAmount = { error: string } | { goTo: 'back' | 'check' | 'checkout' };

/** One entry serves a partner property, a mailed check and the change of an amount; each leads on to one place. */
export function confirmAmount(amount: number, limits: AmountLimits, entry: AmountEntry): AfterAmount {
  const error = amountError(amount, limits);
  if (error) return { error };
  if (entry.isEditing) return { goTo: 'back' };
  if (entry.isInNetwork) return { goTo: 'checkout' };
  return entry.isPropertyManagerSetUp ? { goTo: 'check' } : { error: NO_PROPERTY_MANAGER };
}
