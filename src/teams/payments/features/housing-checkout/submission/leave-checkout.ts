import { isCheckoutRoute } from '@app/start-up/checkout-routes';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { type PaymentReceipt, paymentConfirmed } from '@core/features/payment/state';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { getStore } from '@core/features/store/current-store';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { showToast } from '@kit/toasts/show-toast';
import { useSelector } from 'react-redux';
import { SUBMITTED } from '../../../parts/use-return-to-rent';

/** Opens a screen in place of the checkout's own: nobody can go back to a payment that is over. */
export function replaceCheckoutBy(name: PlainRouteName) {
  const open = (navigationRef.isReady() && navigationRef.getRootState()?.routes) || [];
  const first = open.findIndex((route) => isCheckoutRoute(route.name) || route.name === 'NoFunds');
  replaceScreens((_, place) => first !== -1 && place >= first, { name });
}

/** Every paid rent ends here. The confirmation reads the receipt from the store, never from its address. */
export function useRentReceipt() {
  const showReceipt = useReceipt();
  const unitUuid = useSelector(selectUnitUuid);
  return {
    navigateAndResetToPaymentConfirmation(receipt: PaymentReceipt) {
      const { dispatch, getState } = getStore();
      // After a logout the next member must not see the receipt.
      if (!isAuthenticatedSelector(getState())) return;
      // Whoever returns with another home finds that one's checkout, which isn't paid.
      const isAtHome = () => selectUnitUuid(getState()) === unitUuid;
      if (!isAtHome()) return showToast({ title: SUBMITTED, type: 'positive' });
      showReceipt(SUBMITTED, () => {
        if (!isAtHome()) return;
        dispatch(paymentConfirmed(receipt));
        replaceCheckoutBy('PaymentSuccess');
      });
    },
  };
}
