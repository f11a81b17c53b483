import { getStore } from '@core/features/store/current-store';

const readPaymentNumber = () => getStore().getState().paymentCheckout.paymentNumber;

/**
 * For what is still being asked about a payment: makes a change only as long as the form holds that payment. All payments
 * share one, and the member may have begun another by the time the answer is there.
 */
export function followForm() {
  const own = readPaymentNumber();
  return (change: () => void) => {
    if (readPaymentNumber() === own) change();
  };
}
