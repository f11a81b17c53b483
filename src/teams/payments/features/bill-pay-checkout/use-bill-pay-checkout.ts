import { SUBMITTED, useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { selectZelkCashChoice } from '@core/features/payment-checkout/selectors';
import { getStore } from '@core/features/store/current-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useHousingCheckout } from '../housing-checkout/engine/HousingCheckoutProvider';
import { useRentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { type BillPayReceipt, billPaid } from './state';

/**
 * What every bill pay checkout shares: the quote on screen, and the way to the receipt. `isStarting` covers work that a
 * press does before the checkout's own steps.
 */
export function useBillPayCheckout(isStarting = false) {
  const dispatch = useAppDispatch();
  const showConfirmation = useShowConfirmation();
  const { submitPayment, isBusy: isRunning, error } = useHousingCheckout();
  const isBusy = isStarting || isRunning;
  const pricing = useRentPaymentQuote();
  const [movingPointsValue, setMovingPointsValue] = useState<number>();
  const isCashOff = useSelector(selectZelkCashChoice)?.isEnabled === false;

  const quote = movingPointsValue === undefined ? pricing.quote : undefined;
  // Points turn into rent credit while the payment runs; the screen keeps showing what the member agreed to.
  const [shownQuote, setShownQuote] = useState(pricing.quote);
  if (!isBusy && JSON.stringify(shownQuote) !== JSON.stringify(pricing.quote)) setShownQuote(pricing.quote);

  return {
    /** Absent while any part of the price is unknown. */
    quote,
    shownQuote,
    /**
     * For the virtual account that the payment goes through. Undefined leaves its own setting as it is: without any Zelk
     * Cash to use, the payment says nothing of what the member wants.
     */
    accountZelkCash: isCashOff ? false : quote?.zelkCashEnabled || undefined,
    pricing,
    movingPointsValue,
    setMovingPointsValue,
    submitPayment,
    isBusy,
    error,
    showReceipt(receipt: BillPayReceipt) {
      // After a logout the next member must not see it.
      if (!isAuthenticatedSelector(getStore().getState())) return;
      dispatch(billPaid(receipt));
      showConfirmation(receipt.screen, undefined, SUBMITTED);
    },
  };
}

export type BillPayCheckout = ReturnType<typeof useBillPayCheckout>;
