import { checkoutApi } from '@core/features/checkout/requests';
import { getAppliedCash } from '@core/features/checkout/use-applied-zelk-cash';
import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import { selectAppliedRentCredit } from '@core/features/rent-credits/state';
import type { RootState } from '@core/features/store/slices';
import { checkIsBankAccount, checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import { selectWallet } from '@core/features/wallet/selectors';
import type { WalletAccount } from '@core/features/wallet/types';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { readEligibleCash } from '@core/features/zelk-cash/use-zelk-cash';
import {
  asDollars,
  type Cents,
  convertDollarsToCentsTyped,
  ZERO_CENTS,
  ZERO_POINTS,
} from '@core/services/format/money';
import { createSelector } from '@reduxjs/toolkit';
import { mostZelkCash, splitPayment } from './net-payment';

const paymentCheckout = (state: RootState) => state.paymentCheckout;

export const selectPaymentAmountInCents = (state: RootState) => paymentCheckout(state).amountInCents;
/** Whether the member chose the amount, which was set for them otherwise. */
export const selectHasOwnAmount = (state: RootState) => paymentCheckout(state).ownAmountInCents > 0;
/** As the wallet holds it now: since it was chosen, an account may have been verified. Venmo isn't in the wallet. */
export const selectPaymentMethod = (state: RootState): WalletAccount | undefined => {
  const method = paymentCheckout(state).paymentMethod;
  if (!method) return undefined;
  const { bankAccounts, creditCards } = selectWallet(state);
  const items: WalletAccount[] = checkIsBankAccount(method) ? bankAccounts : creditCards;
  return items.find(({ id }) => id === method.id) ?? method;
};
export const selectSelectedBnplProvider = (state: RootState) => paymentCheckout(state).selectedBnplProvider;
export const selectZelkCashChoice = (state: RootState) => paymentCheckout(state).zelkCash;
/** The program's card earns on rent through the program's cash alone. */
const ON_UNTIL_CHOSEN = { isEnabled: true, amount: ZERO_CENTS };
/**
 * The program's cash pays beside the program's card alone, as much as the service last said; the choice stays while another
 * method is looked at.
 */
export const selectPaymentZelkCashAmountInCents = (state: RootState): Cents => {
  const choice = selectZelkCashChoice(state) ?? ON_UNTIL_CHOSEN;
  const method = selectPaymentMethod(state);
  if (!checkIsZelkCardV2(method)) return ZERO_CENTS;
  const amountCents = mostZelkCash(selectPaymentAmountInCents(state));
  const question = { useCase: ZelkCashUseCase.RENT, amountCents, creditCardId: method.id };
  const { data } = checkoutApi.endpoints.getZelkCash.select(question)(state);
  return getAppliedCash(choice, amountCents, readEligibleCash(data));
};
export const selectPaymentZelkCashEnabled = (state: RootState) => selectPaymentZelkCashAmountInCents(state) > 0;
export const selectPaymentMetadata = (state: RootState) => paymentCheckout(state).metadata;

/**
 * The points stand in the older form, which the points settings write as well. A partner's payment over time carries none;
 * the choice stays while the member looks at one.
 */
export const selectPayWithPoints = (state: RootState) => {
  const { payWithPoints, payWithPointsAmount } = selectOneTimePaymentForm(state);
  return payWithPoints && !selectSelectedBnplProvider(state) ? payWithPointsAmount : ZERO_POINTS;
};
export const selectPayWithPointsAmountInCents = (state: RootState) =>
  selectPayWithPoints(state) > 0
    ? convertDollarsToCentsTyped(selectOneTimePaymentForm(state).payWithPointsCashValue)
    : ZERO_CENTS;

export const selectPaymentRentCreditAmountInCents = (state: RootState) =>
  paymentCheckout(state).isRentCreditLeftOut
    ? ZERO_CENTS
    : convertDollarsToCentsTyped(asDollars(selectAppliedRentCredit(state)));

/** What each part pays of the amount, and what is left for the method. */
export const selectNetPayment = createSelector(
  [
    selectPaymentAmountInCents,
    selectPayWithPointsAmountInCents,
    selectPaymentRentCreditAmountInCents,
    selectPaymentZelkCashAmountInCents,
  ],
  (amountInCents, pointsValueInCents, rentCreditInCents, zelkCashInCents) =>
    splitPayment({ amountInCents, pointsValueInCents, rentCreditInCents, zelkCashInCents }),
);
