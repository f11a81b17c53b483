/*
 * Submits the one-time rent form as a V2 payment and decides who deals with the outcome. The form,
 * method and residence are read from the store at the moment of the call, while the net amount,
 * fee and balance for the review come from the last render. By default both outcomes are handled
 * here, by the confirmation screen or the common failure handling. A caller that skips navigation
 * gets the known failures thrown to it instead.
 */
import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import type { PaymentReceipt } from '@core/features/payment/state';
import { selectPaymentMethod, selectPaymentZelkCashEnabled } from '@core/features/payment-checkout/selectors';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { getStore } from '@core/features/store/current-store';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useFeeAmount, useNetPaymentAmount } from '../../fees/use-fee-amount';
import { isV2PaymentMayBeProcessingError } from './errors';
import { useRentPaymentV2 } from './execute-payment';
import { handlePaymentError } from './handle-payment-error';
import { useRentReceipt } from './leave-checkout';

/**
 * Reads the store directly, so a submit sees choices made since the last render. Points still held
 * in the form count as 0 while paying with points is off: 5000 held and switched off gives
 * `usedPoints` 0.
 */
function paymentInStore() {
  const state = getStore().getState();
  const form = selectOneTimePaymentForm(state);
  return {
    amount: form.amount,
    accountId: form.accountId,
    creditCardId: form.creditCardId,
    zelkCashEnabled: selectPaymentZelkCashEnabled(state),
    payWithPoints: form.payWithPoints,
    usedPoints: form.payWithPoints ? form.payWithPointsAmount : 0,
    paymentMethodType: form.paymentMethodType,
    isZelkCardV2Selected: form.paymentMethodType === 'ZELK_MASTERCARD_V2',
    selectedPaymentMethod: selectPaymentMethod(state),
    desiredUnitUuid: selectUnitUuid(state),
    isRentCreditLeftOut: state.paymentCheckout.isRentCreditLeftOut,
  };
}

/** The older checkout's way to pay what stands in the one-time form. */
export function useSubmitOneTimeRentPayment() {
  const { navigateTo, navigation } = useZelkNavigation();
  const { navigateAndResetToPaymentConfirmation } = useRentReceipt();
  const { netPaymentAmount } = useNetPaymentAmount();
  const { netFeeAmount: feeAmount = 0 } = useFeeAmount();
  const { totalBalanceValue: balanceDue } = usePaymentButtons();
  const { executeV2Payment } = useRentPaymentV2();

  /** With `skipNavigation` the caller shows the outcome, and gets every failure whose outcome is known. */
  async function submitOneTimeRentPayment({ skipNavigation = false } = {}): Promise<void> {
    const payment = paymentInStore();
    const { selectedPaymentMethod: method } = payment;
    // Thrown outside the `try`, so this one rejects whatever `skipNavigation` says.
    if (!method) throw new Error('No payment method is selected');
    let receipt: PaymentReceipt;
    try {
      // The method is set again after the spread because the check above narrows the constant
      // `method`, not the property inside `payment`.
      receipt = await executeV2Payment({
        ...payment,
        selectedPaymentMethod: method,
        seonFingerprint: await getSeonFingerprint(),
        review: { netPaymentAmount, feeAmount, balanceDue },
      });
    } catch (e) {
      // A payment that may still be processing is handled here even for a caller that skips
      // navigation, so a resolved promise doesn't prove that the rent was paid.
      if (skipNavigation && !isV2PaymentMayBeProcessingError(e)) throw e;
      // The account is passed on for bank accounts alone, and 0 points become undefined.
      handlePaymentError({
        e,
        amount: payment.amount,
        netPaymentAmount,
        isRentCreditLeftOut: payment.isRentCreditLeftOut,
        account: checkIsBankAccount(method) ? method : undefined,
        pointAmount: payment.usedPoints || undefined,
        navigateTo,
        navigation,
        dispatch: getStore().dispatch,
      });
      return;
    }
    if (!skipNavigation) navigateAndResetToPaymentConfirmation({ ...receipt, showV2: true });
  }

  return { submitOneTimeRentPayment };
}
