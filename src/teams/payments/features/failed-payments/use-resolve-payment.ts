/*
 * Sends the member's choice for a failed payment and carries the outcome through the app. resolve
 * clears the old error, submits, refreshes balances and wallet, and then either reports a refusal
 * or updates the payment and opens its details. Callers get the busy flag and error text for their
 * sheet.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { showPaymentChange } from '@core/features/payment-history/requests';
import { recheckShownHome } from '@core/features/residence/recheck-home';
import { useAppDispatch } from '@core/features/store/hooks';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useSubmission } from '@core/services/submission/use-submission';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { refreshBalances } from '../housing-checkout/submission/rent-submission';
import { cancelFailedPayment, retryFailedPayment } from './requests';
import { readResolution } from './rules';

/**
 * Only a retry carries a bank account, and checking kind is what makes bankAccountId available.
 */
type Choice = { kind: 'retry'; bankAccountId: number } | { kind: 'cancel' };

const DONE = { retry: 'Your payment was retried', cancel: 'Your payment was canceled' };

/** Retries or cancels a failed payment, then shows the payment. Both share one submission, so only one can run. */
export function useResolvePayment(paymentId: string, errorToast: string, bankAccountId?: number) {
  const { error, setError } = useCheckoutError(undefined, { cardId: bankAccountId, details: undefined });
  const dispatch = useAppDispatch();
  const { refetchZelkWallet } = useWallet();
  const showConfirmation = useShowConfirmation();
  const { submit, isSubmitting } = useSubmission({
    name: `failed-payment:${paymentId}`,
    recheck: recheckShownHome,
    // The headers come from the submission and must reach either request.
    async send(choice: Choice, { headers }) {
      const request =
        choice.kind === 'retry'
          ? dispatch(retryFailedPayment({ paymentId, headers, bankAccountId: choice.bankAccountId }))
          : dispatch(cancelFailedPayment({ paymentId, headers }));
      // unwrap turns a failed action into a thrown error, so the submission sees the failure. The
      // kind travels along because readAnswer judges the same status differently: 'Reversed' is a
      // success for a cancel but a refusal for a retry.
      return { kind: choice.kind, payment: await request.unwrap() };
    },
    readAnswer: ({ kind, payment }) => readResolution(kind, payment),
    resends: 1,
    isOnceOnly: true,
    describe: ({ kind }) => (kind === 'retry' ? 'Payment retry' : 'Payment cancellation'),
  });

  async function resolve(choice: Choice) {
    setError(undefined);
    const outcome = await submit(choice);
    // These two end quietly, with no refresh, message or navigation. Other outcomes refresh the
    // balances and wallet, even a refusal.
    if (outcome.kind === 'busy' || outcome.kind === 'stopped') return;
    refreshBalances();
    void refetchZelkWallet();
    if (outcome.kind === 'refused') {
      const reason = getErrorMessage(outcome.error, errorToast);
      setError(reason);
      showErrorBanner(reason);
    }
    // An outcome that is neither refused nor accepted gets no message here.
    if (outcome.kind === 'accepted') {
      // The answer leaves out what no longer holds.
      const settled = { rawPaymentStatus: undefined, retryAt: undefined, statusMessage: undefined };
      // The cleared fields come first so that the answer can still override them. An answer of
      // just { status: 'Sent' } sets the status and removes the raw status and retry time; with no
      // answer at all, only the clearing remains.
      dispatch(showPaymentChange(paymentId, { ...settled, ...outcome.answer?.payment }));
      showToast({ type: 'positive', title: DONE[choice.kind] });
      showConfirmation('PaymentInformation', { paymentId });
    }
  }

  return {
    resolve,
    isSubmitting,
    error,
    /** For a sheet that closes. */
    forgetError: () => setError(undefined),
  };
}
