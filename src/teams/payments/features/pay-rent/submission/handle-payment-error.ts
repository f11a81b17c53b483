import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { paymentRefusedForFunds } from '@core/features/payment/state';
import type { AppDispatch } from '@core/features/store/create-store';
import { getStore } from '@core/features/store/current-store';
import type { WalletAccount } from '@core/features/wallet/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { on } from '@core/services/events/event-bus';
import { navigate } from '@core/services/navigation/navigation-ref';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { toastPresenter } from '@kit/toasts/presenter';
import { isInsufficientFunds, isV2PaymentMayBeProcessingError, PaymentUnderWayError } from './errors';
import { replaceCheckoutBy } from './leave-checkout';

export const PAYMENT_UNKNOWN_TOAST = 'payment-unknown';
export const PAYMENT_UNKNOWN_TITLE = 'Your payment may still be going through';
export const PAYMENT_UNKNOWN_TEXT = 'Check your payment history before you pay again.';
export const PAYMENT_FAILED_TITLE = 'Your payment was not made';
export const PAYMENT_FAILED_TEXT = 'Nothing was charged. Please try again.';

export interface FailedPayment {
  /** What the payment failed with. */
  e: unknown;
  /** In dollars. */
  amount: number;
  /** The bank account that was to pay; none for any other method. */
  account?: Pick<WalletAccount, 'id'>;
  pointAmount?: number;
  /** What points and credit left for the account. */
  netPaymentAmount?: number;
  isRentCreditLeftOut?: boolean;
  navigateTo: (routeName: PlainRouteName) => void;
  navigation?: unknown;
  dispatch: AppDispatch;
  /** The no-funds screen takes the place of the checkout instead of standing on it. */
  resetNavigationForNoFunds?: boolean;
}

// It stays until it is read, but not for the next member.
on('onSessionEnded', () => toastPresenter.dismiss(PAYMENT_UNKNOWN_TOAST));

/** A failure in words. After a lost answer the words stay until the member has read them. */
export function showPaymentFailure(error: unknown): void {
  if (error instanceof PaymentUnderWayError) return;
  if (isV2PaymentMayBeProcessingError(error)) {
    toastPresenter.show(
      {
        type: 'warning',
        heading: PAYMENT_UNKNOWN_TITLE,
        title: PAYMENT_UNKNOWN_TEXT,
        showClose: true,
        onPress() {
          // It would lie over the newest payment, which is what the member goes there to see.
          toastPresenter.dismiss(PAYMENT_UNKNOWN_TOAST);
          navigate('PaymentHistory');
        },
      },
      { id: PAYMENT_UNKNOWN_TOAST, duration: Number.POSITIVE_INFINITY },
    );
    return;
  }
  toastPresenter.show({
    type: 'negative',
    heading: PAYMENT_FAILED_TITLE,
    title: getErrorMessage(error, PAYMENT_FAILED_TEXT),
  });
}

/** All that a member is told of a failed payment. A payment like a pending one is the caller's to ask about. */
export function handlePaymentError(failed: FailedPayment): void {
  const { e, amount, account, pointAmount: points = 0, navigateTo, dispatch, resetNavigationForNoFunds } = failed;
  if (!isInsufficientFunds(e) || !account) {
    showPaymentFailure(e);
    // What has become of it stands on the rent tab; a pay button here would ask for a second payment.
    if (isV2PaymentMayBeProcessingError(e)) navigateTo('RentHome');
    return;
  }
  // Signed out meanwhile: amount and account are for the member's eyes.
  if (!isAuthenticatedSelector(getStore().getState())) return;
  const { netPaymentAmount, isRentCreditLeftOut } = failed;
  dispatch(paymentRefusedForFunds({ amount, accountId: account.id, points, netPaymentAmount, isRentCreditLeftOut }));
  if (resetNavigationForNoFunds) replaceCheckoutBy('NoFunds');
  else navigateTo('NoFunds');
}
