import type { OneTimePaymentForm } from '@core/features/pay-rent/types';
import type { WalletAccount } from '@core/features/wallet/types';
import {
  type Cents,
  convertCentsToDollarTyped,
  convertDollarsToCentsTyped,
  type Dollars,
  type Points,
} from '@core/services/format/money';
import { createAction } from '@reduxjs/toolkit';
import type { BnplProvider, PaymentCheckoutState } from './types';

/**
 * A housing payment stands in two forms: the older one in `payRent`, in dollars, and this feature's, in cents.
 * What they share is changed by these actions alone, and both take them in, so they can't come apart.
 */

/** Returns the shared payment form to its first state: the member has left the checkout, or begins another payment. */
export const reset = createAction('paymentCheckout/reset');

/** The member is back from another payment, which was begun over this one. */
export const broughtBack = createAction<{ checkout: PaymentCheckoutState; form: OneTimePaymentForm }>(
  'paymentCheckout/broughtBack',
);

/** `isOwn`: chosen by the member, not set for them. */
export const amountChanged = createAction('paymentCheckout/amountChanged', (cents: Cents, isOwn: boolean) => ({
  payload: { cents, dollars: convertCentsToDollarTyped(cents), isOwn },
}));

export const setPaymentAmountInCents = (cents: Cents) => amountChanged(cents, true);
export const setPaymentAmount = (dollars: Dollars) => amountChanged(convertDollarsToCentsTyped(dollars), true);

export const methodChanged = createAction<WalletAccount | undefined>('paymentCheckout/methodChanged');
export const providerChanged = createAction<BnplProvider | undefined>('paymentCheckout/providerChanged');

/** Points and what they are worth always change together; none takes them away. */
export const pointsApplied = createAction<{ points: Points; cashValue: Dollars }>('paymentCheckout/pointsApplied');
