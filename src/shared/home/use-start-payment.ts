import { resetPaymentForm, setOriginalPaymentAmount } from '@core/features/pay-rent/state';
import { setPaymentAmount } from '@core/features/payment-checkout/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { asDollars } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { PaymentButtonState } from './payment-button-state';

/** Opens the checkout for all that is left to pay, or asks for an amount when nothing is. */
export function useStartPayment() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  return ({
    shouldOpenEditAmountSheet,
    totalBalanceValue,
  }: Pick<PaymentButtonState, 'shouldOpenEditAmountSheet' | 'totalBalanceValue'>) => {
    dispatch(resetPaymentForm());
    if (shouldOpenEditAmountSheet) {
      navigateTo('EnterRent');
      return;
    }
    const amount = asDollars(totalBalanceValue);
    dispatch(setPaymentAmount(amount));
    dispatch(setOriginalPaymentAmount(amount));
    navigateTo('PaymentSummary');
  };
}
