import type { AutopayInput } from '@core/features/mortgage/autopay';
import { PAYMENT_WINDOW_DAYS } from '@core/features/mortgage/dates';
import { paymentWindow } from '@core/features/mortgage/eastern-time';
import { invalidateLoan, loanBalanceApi, mortgagePaymentsApi } from '@core/features/mortgage/requests';
import type { MortgagePaymentRecord } from '@core/features/mortgage/types';
import { recheckShownHome } from '@core/features/residence/recheck-home';
import { getStore } from '@core/features/store/current-store';
import { clearFormDraft, clearFormDrafts } from '@core/features/store/form-drafts';
import { isNotFound } from '@core/services/errors/error-checks';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions, OpenAttempt } from '@core/services/submission/types';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { MORTGAGE_PAYMENT_NAME } from '../housing-checkout/submission/rent-submission';
import { hasNoCharge, isAutopayAsSent, isCanceled } from './rules';

const { findMortgagePayments, getMortgagePaymentHistory, peekMortgageAutopay } = mortgagePaymentsApi.endpoints;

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
    return getOnlyRecord((await found.unwrap()).payments);
  };

/** A payment that is still to come; undefined if the service no longer lists it. */
export async function readUpcoming(loanId: string, paymentId: string): Promise<MortgagePaymentRecord | undefined> {
  const upcoming = { loanId, ...paymentWindow(0, PAYMENT_WINDOW_DAYS + 1) };
  const query = getMortgagePaymentHistory.initiate(upcoming, { forceRefetch: true, subscribe: false });
  const { payments } = await getStore().dispatch(query).unwrap();
  return payments.find(({ id }) => id === paymentId);
}

export function readAmountDue(loanId: string) {
  const query = loanBalanceApi.endpoints.getLoanBalanceDue.initiate(
    { loanId },
    { forceRefetch: true, subscribe: false },
  );
  return getStore().dispatch(query).unwrap();
}

export const peekAutopay = (loanId: string) => getStore().dispatch(peekMortgageAutopay.initiate({ loanId })).unwrap();

/**
 * For a `recheck`. With a home that was removed on another device, its loan and what was scheduled for it have gone. One that
 * was only switched there keeps its loan, which can be paid and canceled all the same.
 */
export const recheckLoanHome = (loanId: string) =>
  peekAutopay(loanId).then(
    () => undefined,
    (failure: unknown) => (isNotFound(failure) ? recheckShownHome() : undefined),
  );

/** Of what the member has entered for a payment that isn't made yet. */
export const keyOfNewPayment = (loanId: string) => `mortgage-payment:${loanId}:`;

export const paymentSubmission = (loanId: string): LookUpOptions<MortgagePaymentRecord> => ({
  name: `${MORTGAGE_PAYMENT_NAME}${loanId}`,
  readAnswer(payment) {
    if (isCanceled(payment)) return 'canceled';
    return hasNoCharge(payment) ? 'refused' : 'accepted';
  },
  lookUp: findPayment(loanId),
  onAccepted() {
    getStore().dispatch(clearFormDrafts(keyOfNewPayment(loanId)));
    refreshLoan();
  },
});

export const cancelPaymentSubmission = (loanId: string, paymentId: string): LookUpOptions<unknown> => ({
  name: `mortgage-cancel:${paymentId}`,
  readAnswer: acceptAnyAnswer,
  lookUp: findPayment(loanId),
  onAccepted: refreshLoan,
});

/** Of what the member has entered for an autopay that isn't on yet. */
export const keyOfNewAutopay = (loanId: string) => `mortgage-autopay:${loanId}`;

/** `send` pins the terms. */
export const autopaySubmission = (loanId: string): LookUpOptions<unknown> => ({
  name: `mortgage-autopay:${loanId}`,
  readAnswer: acceptAnyAnswer,
  async lookUp({ idempotencyKey, pinned }) {
    const { autopaymentConfig: saved } = await peekAutopay(loanId);
    if (!saved) return undefined;
    const { requestId } = saved;
    const isDone = requestId ? requestId === idempotencyKey : isAutopayAsSent(saved, pinned as AutopayInput);
    return isDone ? saved : undefined;
  },
  onAccepted() {
    getStore().dispatch(clearFormDraft({ formKey: keyOfNewAutopay(loanId) }));
    refreshLoan();
  },
});

/** Named after the autopay, so that an open attempt can't stand for turning off a later one. */
export const cancelAutopaySubmission = (autopayId: string): LookUpOptions<unknown> => ({
  name: `mortgage-autopay-cancel:${autopayId}`,
  readAnswer: acceptAnyAnswer,
  onAccepted: refreshLoan,
});
