import { invalidateLoan, mortgagePaymentsApi } from '@core/features/mortgage/requests';
import type { MortgageAutopay, MortgagePaymentRecord } from '@core/features/mortgage/types';
import { getStore } from '@core/features/store/current-store';
import type { LookUpOptions, OpenAttempt } from '@core/services/submission/types';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { hasNoCharge, isKnownStatus } from './rules';

const { findMortgagePayments, peekMortgageAutopay } = mortgagePaymentsApi.endpoints;

export function refreshLoan() {
  const { dispatch } = getStore();
  dispatch(invalidateLoan());
  dispatch(
    mortgagePaymentsApi.util.invalidateTags([ZelkApiSliceTags.ZELK_CASH, ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS]),
  );
}

const findPayment =
  (loanId: string) =>
  async ({ idempotencyKey: requestId }: OpenAttempt) => {
    const found = getStore().dispatch(findMortgagePayments.initiate({ loanId, requestId }));
    return (await found.unwrap()).payments[0];
  };

const peekAutopay = (loanId: string) => getStore().dispatch(peekMortgageAutopay.initiate({ loanId })).unwrap();

export const paymentSubmission = (loanId: string): LookUpOptions<MortgagePaymentRecord> => ({
  name: `mortgage-payment:${loanId}`,
  readAnswer(payment) {
    if (payment.paymentStatus.value === 'Cancellation Completed') return 'canceled';
    if (hasNoCharge(payment)) return 'refused';
    return isKnownStatus(payment.paymentStatus.value) ? 'accepted' : 'unknown';
  },
  lookUp: findPayment(loanId),
  onAccepted: refreshLoan,
});

export const cancelPaymentSubmission = (loanId: string, paymentId: string): LookUpOptions<MortgagePaymentRecord> => ({
  name: `mortgage-cancel:${paymentId}`,
  readAnswer: ({ paymentStatus }) => (paymentStatus.value.startsWith('Cancellation') ? 'accepted' : 'unknown'),
  lookUp: findPayment(loanId),
  onAccepted: refreshLoan,
});

export const autopaySubmission = (loanId: string): LookUpOptions<MortgageAutopay> => ({
  name: `mortgage-autopay:${loanId}`,
  readAnswer: ({ autopaymentConfig }) => (autopaymentConfig ? 'accepted' : 'unknown'),
  async lookUp({ idempotencyKey }) {
    const autopay = await peekAutopay(loanId);
    return autopay.autopaymentConfig?.requestId === idempotencyKey ? autopay : undefined;
  },
  onAccepted: refreshLoan,
});

/** Named after the autopay, so that an open attempt can't stand for turning off a later one. */
export const cancelAutopaySubmission = (autopayId: string): LookUpOptions<MortgageAutopay> => ({
  name: `mortgage-autopay-cancel:${autopayId}`,
  readAnswer: ({ autopaymentConfig }) => (autopaymentConfig ? 'unknown' : 'accepted'),
  onAccepted: refreshLoan,
});
