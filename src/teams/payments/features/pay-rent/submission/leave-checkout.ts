import { isCheckoutRoute } from '@app/start-up/checkout-routes';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { type PaymentReceipt, paymentConfirmed } from '@core/features/payment/state';
import { getStore } from '@core/features/store/current-store';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { CommonActions } from '@react-navigation/native';
import type { ExecutedPayment } from './execute-payment';

/** Opens a screen in place of the checkout's own: nobody can go back to a payment that is over. */
export function replaceCheckoutBy(name: PlainRouteName) {
  if (!navigationRef.isReady()) return;
  const open = navigationRef.getRootState()?.routes ?? [];
  const first = open.findIndex((route) => isCheckoutRoute(route.name) || route.name === 'NoFunds');
  const below = first === -1 ? open : open.slice(0, first);
  const routes = [...(below.length > 0 ? below : [{ name: 'HomeTabs' }]), { name }] as { name: string }[];
  navigationRef.dispatch(CommonActions.reset({ index: routes.length - 1, routes }));
}

/** What was really paid: an earlier press may have gone through after all, for another amount. */
export const receiptOf = (
  receipt: PaymentReceipt & { paymentAmount: number },
  { payment, amount, isEarlier }: ExecutedPayment,
): PaymentReceipt => ({
  ...(isEarlier && amount !== receipt.paymentAmount ? { netPaymentAmount: amount, paymentAmount: amount } : receipt),
  // A service that takes a payment without a word has taken it all the same.
  paymentId: payment?.id,
});

/** Every paid rent ends here. The confirmation reads the receipt from the store, never from its address. */
export function navigateAndResetToPaymentConfirmation(receipt: PaymentReceipt) {
  const { dispatch, getState } = getStore();
  // Signed out meanwhile: a receipt is for the member's eyes.
  if (!isAuthenticatedSelector(getState())) return;
  dispatch(paymentConfirmed(receipt));
  replaceCheckoutBy('PaymentSuccess');
}
