import { useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { recheckShownHome } from '@core/features/residence/recheck-home';
import { useAppDispatch } from '@core/features/store/hooks';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { Attempt, Verdict } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { fetchPaymentHistory, refreshBalances } from '../housing-checkout/submission/rent-submission';
import { cancelFailedPayment, retryFailedPayment } from './requests';
import { findResolution, type Resolution, readResolution } from './rules';

type Choice = { kind: 'retry'; bankAccountId: number } | { kind: 'cancel' };

interface PinnedChoice {
  kind: Resolution;
}

const DONE = { retry: 'Your payment was retried', cancel: 'Your payment was canceled' };

/** Retries or cancels a failed payment, then shows the payment. Both share one submission, so only one can run. */
export function useResolvePayment(paymentId: string, errorToast: string) {
  const dispatch = useAppDispatch();
  const { refetchZelkWallet } = useWallet();
  const showConfirmation = useShowConfirmation();

  async function send(choice: Choice, { headers, pin }: Attempt): Promise<Verdict> {
    const { kind } = pin<PinnedChoice>({ kind: choice.kind });
    const request =
      choice.kind === 'retry'
        ? dispatch(retryFailedPayment({ paymentId, headers, bankAccountId: choice.bankAccountId }))
        : dispatch(cancelFailedPayment({ paymentId, headers }));
    return readResolution(kind, await request.unwrap());
  }

  const { submit, isSubmitting } = useSubmission({
    name: `failed-payment:${paymentId}`,
    recheck: recheckShownHome,
    send,
    readAnswer: (verdict) => verdict,
    // A payment is resolved only once, so one that still waits proves that nothing was done.
    async lookUp({ pinned }) {
      const { payments } = await fetchPaymentHistory().unwrap();
      const payment = payments.find(({ id }) => id === paymentId);
      return payment && findResolution((pinned as PinnedChoice).kind, payment);
    },
    resends: 1,
    describe: ({ kind }) => (kind === 'retry' ? 'Payment retry' : 'Payment cancellation'),
  });

  async function resolve(choice: Choice) {
    const outcome = await submit(choice);
    if (outcome.kind === 'busy' || outcome.kind === 'stopped') return;
    refreshBalances();
    void refetchZelkWallet();
    if (outcome.kind === 'refused') showErrorBanner(getErrorMessage(outcome.error, errorToast));
    if (outcome.kind === 'accepted') {
      showToast({ type: 'positive', title: DONE[choice.kind] });
      showConfirmation('PaymentInformation', { paymentId });
    }
  }

  return { resolve, isSubmitting };
}
