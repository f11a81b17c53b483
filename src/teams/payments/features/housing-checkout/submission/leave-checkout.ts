import { isCheckoutRoute } from '@app/start-up/checkout-routes';
import { useHomeReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { type PaymentReceipt, paymentConfirmed } from '@core/features/payment/state';
import { getStore } from '@core/features/store/current-store';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { SUBMITTED } from '../../../parts/use-return-to-rent';

/** Opens a screen in place of the checkout's own: nobody can go back to a payment that is over. */
export function replaceCheckoutBy(name: PlainRouteName) {
  const open = (navigationRef.isReady() && navigationRef.getRootState()?.routes) || [];
  const first = open.findIndex((route) => isCheckoutRoute(route.name) || route.name === 'NoFunds');
  replaceScreens((_, place) => first !== -1 && place >= first, { name });
}

/** Every paid rent ends here. The confirmation reads the receipt from the store, never from its address. */
export function useRentReceipt() {
  const showReceipt = useHomeReceipt();
  return {
    navigateAndResetToPaymentConfirmation(receipt: PaymentReceipt) {
      const { dispatch, getState } = getStore();
      // After a logout the next member must not see the receipt.
      if (!isAuthenticatedSelector(getState())) return;
      const notice = receipt.flexPaymentCompleted === false ? 'You’re signed up for Flex' : SUBMITTED;
      showReceipt(notice, () => {
        dispatch(paymentConfirmed(receipt));
        replaceCheckoutBy('PaymentSuccess');
      });
    },
  };
}
