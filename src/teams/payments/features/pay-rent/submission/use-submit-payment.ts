/*
 * Turns what the member chose at checkout into the arguments of `executeV2Payment`, for a rent
 * quote or for a mailed check. Each hook gathers store or form values while rendering and returns
 * a function to call on the press. Both functions add the fields of the payment method through
 * `methodFields` and go through `pay`, whose promise carries the result or the error back to the
 * caller.
 */
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { deriveRentPaymentMethodArgs } from '@core/features/pay-rent/method-args';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectUnitUuid } from '@core/features/residence/selectors';
import type { RootState } from '@core/features/store/slices';
import { bankAccountsSelector } from '@core/features/wallet/selectors';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod, getVenmoFundingSourceForPayment } from '@core/features/wallet/venmo';
import { convertCentsToDollarTyped } from '@core/services/format/money';
import { useSelector } from 'react-redux';
import { type ExecutePaymentArguments, executeV2Payment } from './execute-payment';
import type { RentPaymentQuote } from './use-rent-payment-quote';

interface Options {
  /** Take it from `consumeForcePaymentInitiation`. */
  forcePaymentInitiation?: boolean;
}

/**
 * The first account marked as default wins; with none marked the id is undefined.
 */
const selectDefaultBankAccountId = (state: RootState) =>
  bankAccountsSelector(state).find(({ defaultAccount }) => defaultAccount)?.id;

/**
 * `chargedAmount` is the net amount in dollars, not the full rent: both callers pass the full sum
 * separately as `amount`. It matters only for Venmo, where the funding source is chosen by it.
 */
function methodFields(method: WalletAccount, chargedAmount: number, defaultBankAccountId?: number) {
  const args = deriveRentPaymentMethodArgs(method, defaultBankAccountId);
  return {
    ...(args as NonNullable<typeof args>),
    selectedPaymentMethod: method,
    isZelkCardV2Selected: args?.paymentMethodType === 'ZELK_MASTERCARD_V2',
    venmoFundingSource: checkIsVenmoPaymentMethod(method)
      ? getVenmoFundingSourceForPayment(method, chargedAmount)
      : undefined,
  };
}

/**
 * The fingerprint is read anew for each press, and nothing is sent until that reading resolves; if
 * it rejects, no payment is started.
 */
const pay = async (payment: ExecutePaymentArguments) =>
  executeV2Payment({ ...payment, seonFingerprint: await getSeonFingerprint() });

/** Pays the quote that was on screen when the member pressed pay. */
export function useSubmitRentPayment() {
  const defaultBankAccountId = useSelector(selectDefaultBankAccountId);
  // The amounts come from the quote passed in, so a later render can't change them. With 0 points,
  // `payWithPoints` is false and `usedPoints` is 0.
  return (quote: RentPaymentQuote, { forcePaymentInitiation }: Options = {}) =>
    pay({
      amount: quote.amount,
      payWithPoints: quote.points > 0,
      usedPoints: quote.points,
      zelkCashEnabled: quote.zelkCashEnabled,
      isRentCreditLeftOut: quote.isRentCreditLeftOut,
      desiredUnitUuid: quote.unitUuid,
      forcePaymentInitiation,
      ...methodFields(quote.method, quote.netPaymentAmount, defaultBankAccountId),
    });
}

/** Pays rent outside the network by a check that is mailed. */
export function useSubmitCheckPayment() {
  const form = usePaymentForm();
  const unitUuid = useSelector(selectUnitUuid);
  const defaultBankAccountId = useSelector(selectDefaultBankAccountId);
  // Unlike a quote, the form is the one from the render that made this function, so call the
  // latest one. The form counts in cents, but the payment takes dollars.
  return (method: WalletAccount, { forcePaymentInitiation }: Options = {}) =>
    pay({
      amount: convertCentsToDollarTyped(form.paymentAmountInCents),
      payWithPoints: form.payWithPoints > 0,
      usedPoints: form.payWithPoints,
      zelkCashEnabled: form.zelkCashEnabled,
      desiredUnitUuid: unitUuid,
      forcePaymentInitiation,
      ...methodFields(method, convertCentsToDollarTyped(form.netPaymentAmountInCents), defaultBankAccountId),
    });
}
