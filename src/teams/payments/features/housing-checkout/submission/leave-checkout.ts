import { isCheckoutRoute } from '@app/start-up/checkout-routes';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { type PaymentReceipt, paymentConfirmed } from '@core/features/payment/state';
import { getStore } from '@core/features/store/current-store';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { CommonActions } from '@react-navigation/native';
import { SUBMITTED } from '../../../parts/use-return-to-rent';

/** Opens a screen in place of the checkout's own: nobody can go back to a payment that is over. */
export function replaceCheckoutBy(name: PlainRouteName) {
  if (!navigationRef.isReady()) return;
  const open = navigationRef.getRootState()?.routes ?? [];
  const first = open.findIndex((route) => isCheckoutRoute(route.name) || route.name === 'NoFunds');
  const below = first === -1 ? open : open.slice(0, first);
  const routes = [...(below.length > 0 ? below : [{ name: 'HomeTabs' }]), { name }] as { name: string }[];
  navigationRef.dispatch(CommonActions.reset({ index: routes.length - 1, routes }));
}

/** Every paid rent ends here. The confirmation reads the receipt from the store, never from its address. */
export function useRentReceipt() {
  const showReceipt = useReceipt();
  return {
    navigateAndResetToPaymentConfirmation(receipt: PaymentReceipt) {
      const { dispatch, getState } = getStore();
      // After a logout the next member must not see the receipt.
      if (!isAuthenticatedSelector(getState())) return;
      showReceipt(SUBMITTED, () => {
        dispatch(paymentConfirmed(receipt));
        replaceCheckoutBy('PaymentSuccess');
      });
    },
  };
}
