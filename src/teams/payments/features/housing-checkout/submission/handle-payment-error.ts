import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { paymentRefusedForFunds } from '@core/features/payment/state';
import type { AppDispatch } from '@core/features/store/create-store';
import { getStore } from '@core/features/store/current-store';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { navigate } from '@core/services/navigation/navigation-ref';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { toastPresenter } from '@kit/toasts/presenter';
import {
  isInsufficientFunds,
  isV2PaymentMayBeProcessingError,
  PaymentErrors,
  PaymentMayBeProcessingError,
  PaymentNotSentError,
  PendingPaymentExistsError,
} from './errors';
import { replaceCheckoutBy } from './leave-checkout';

const PAYMENT_UNKNOWN_TOAST = 'payment-unknown';
const PAYMENT_FAILED_TOAST = 'payment-failed';
export const PAYMENT_UNKNOWN_TITLE = 'Your payment may still be going through';
export const PAYMENT_UNKNOWN_TEXT = 'Check your payment history before you pay again.';
export const PAYMENT_FAILED_TITLE = 'Your payment didn’t go through';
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
  /** Of the checkout. */
  navigation?: { isFocused(): boolean };
  dispatch: AppDispatch;
  /** The no-funds screen replaces the checkout screens instead of being stacked on them. */
  resetNavigationForNoFunds?: boolean;
}

/** For the start of the next payment: the last one's failure must not lie over its receipt. */
export const dismissPaymentFailure = () => toastPresenter.dismiss(PAYMENT_FAILED_TOAST);

/** For the end of an unknown outcome: the toast would go on saying that nobody knows. */
export const dismissPaymentUnknown = () => toastPresenter.dismiss(PAYMENT_UNKNOWN_TOAST);

/** Refusals that a sheet answers, with a question or with what is missing. */
const ANSWERED_BY_SHEET = [PaymentErrors.PENDING_PAYMENT_EXISTS, PaymentErrors.LEASE_VERIFICATION_NEEDED];

/** Why a payment failed, to stand at its button. Undefined where another message or question says more. */
export function getFailureReason(error: unknown): string | undefined {
  const isToldOtherwise =
    [PaymentNotSentError, PaymentMayBeProcessingError, PendingPaymentExistsError].some(
      (type) => error instanceof type,
    ) || ANSWERED_BY_SHEET.some((code) => checkIsSameErrorCode(error, code));
  return isToldOtherwise ? undefined : getErrorMessage(error, PAYMENT_FAILED_TEXT);
}

/** Shows a failure as a toast. The one for an unknown outcome stays until it is dismissed or the outcome known. */
export function showPaymentFailure(error: unknown): void {
  if (error instanceof PaymentNotSentError) return;
  if (isV2PaymentMayBeProcessingError(error)) {
    toastPresenter.show(
      {
        type: 'warning',
        heading: PAYMENT_UNKNOWN_TITLE,
        title: PAYMENT_UNKNOWN_TEXT,
        showClose: true,
        onPress() {
          // It would cover the newest payment in the list.
          dismissPaymentUnknown();
          navigate('PaymentHistory');
        },
      },
      { id: PAYMENT_UNKNOWN_TOAST, duration: Number.POSITIVE_INFINITY },
    );
    return;
  }
  toastPresenter.show(
    { type: 'negative', heading: PAYMENT_FAILED_TITLE, title: getErrorMessage(error, PAYMENT_FAILED_TEXT) },
    { id: PAYMENT_FAILED_TOAST },
  );
}

/** Presents every failed payment except a pending duplicate, which the caller handles first. */
export function handlePaymentError(failed: FailedPayment): void {
  const { e, amount, account, pointAmount: points = 0, navigateTo, dispatch, resetNavigationForNoFunds } = failed;
  // Whoever has left the checkout may be filling in another form.
  if (failed.navigation?.isFocused() === false) {
    showPaymentFailure(e);
    return;
  }
  if (isV2PaymentMayBeProcessingError(e)) {
    // The rent tab shows the open attempt and looks it up; a pay button here would invite a second payment.
    navigateTo('RentHome');
    return;
  }
  if (!isInsufficientFunds(e) || !account) {
    showPaymentFailure(e);
    return;
  }
  // After a logout the next member must not see the amount or the account.
  if (!isAuthenticatedSelector(getStore().getState())) return;
  const { netPaymentAmount, isRentCreditLeftOut } = failed;
  dispatch(paymentRefusedForFunds({ amount, accountId: account.id, points, netPaymentAmount, isRentCreditLeftOut }));
  if (resetNavigationForNoFunds) replaceCheckoutBy('NoFunds');
  else navigateTo('NoFunds');
}
