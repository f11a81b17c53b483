import { displayMethod } from '@app/shared/wallet/method-display';
import { initiateRentPayment } from '@core/features/pay-rent/requests';
import type { RentPaymentArguments } from '@core/features/pay-rent/types';
import type { PaymentReceipt } from '@core/features/payment/state';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { recheckHome } from '@core/features/residence/recheck-home';
import { getStore } from '@core/features/store/current-store';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { toCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { submit } from '@core/services/submission/submission';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { followPaymentForm } from '../../payment-method/follow-payment-form';
import { notSent, PaymentErrors, PaymentMayBeProcessingError, PendingPaymentExistsError } from './errors';
import { type PricedPayment, type RentPrice, type RentReview, recheckRent, totalOf } from './recheck';
import { getRentSubmission } from './rent-submission';

/** The payment as it stood when the member pressed pay. Amounts are dollars. */
export interface ExecutePaymentArguments extends PricedPayment {
  payWithPoints: boolean;
  seonFingerprint?: string;
  paymentMethodType: RentPaymentArguments['paymentMethodType'];
  accountId?: number | string;
  creditCardId?: number | string;
  desiredUnitUuid?: string;
  isZelkCardV2Selected?: boolean;
  venmoFundingSource?: string;
  /** The member confirmed the service's duplicate-payment warning. */
  forcePaymentInitiation?: boolean;
  review: RentReview;
}

export interface ExecuteOptions {
  /** Wraps the request alone, so that no progress shows while the member is still being asked something. */
  withProgress?: (request: () => Promise<Partial<PaymentRecord>>) => Promise<Partial<PaymentRecord>>;
  /** The price is no longer the reviewed one: update whatever the screen doesn't load by itself. */
  onPriceChange?: (price: RentPrice) => void;
  /** For a mailed check: its shipping fee in dollars, and what has changed about its delivery since the review. */
  delivery?: { fee: number; recheck: () => Promise<string | undefined> };
}

/** What makes two presses the same payment. */
const contentOf = (payment: ExecutePaymentArguments) => ({
  amount: payment.amount,
  desiredUnitUuid: payment.desiredUnitUuid,
  payWithPoints: payment.payWithPoints,
  payWithPointsAmount: payment.usedPoints,
  paymentMethodType: payment.paymentMethodType,
  accountId: payment.accountId,
  // The Zelk Card also sends an `accountId`, for the account that pays it off.
  isDirectAch: payment.paymentMethodType === 'BANK_ACCOUNT' || undefined,
  creditCardId: payment.creditCardId,
  zelkCashEnabled: payment.zelkCashEnabled,
  venmoFundingSource: payment.venmoFundingSource,
  isRentCreditLeftOut: payment.isRentCreditLeftOut || undefined,
});

/** An outage here doesn't stop a payment: the service refuses one for a home that it no longer holds. */
const recheckHomeOf = async ({ desiredUnitUuid }: ExecutePaymentArguments) =>
  desiredUnitUuid ? recheckHome(desiredUnitUuid).catch(() => undefined) : undefined;

/** The service's figures come first; the review fills in what its answer leaves out. */
function receiptOf(
  { amount, review, selectedPaymentMethod }: ExecutePaymentArguments,
  answer?: Partial<PaymentRecord>,
  deliveryFee = 0,
): PaymentReceipt {
  const { id, amountCents, feeCents, chargedCents, time } = answer ?? {};
  const feeAmount = feeCents === undefined ? review.feeAmount + deliveryFee : feeCents / 100;
  const netPaymentAmount =
    chargedCents === undefined ? review.netPaymentAmount : (chargedCents - toCents(feeAmount)) / 100;
  return {
    paymentId: id,
    paymentAmount: amountCents === undefined ? amount : amountCents / 100,
    netPaymentAmount,
    feeAmount,
    // Points and credits may leave nothing for it to pay.
    paidWith: netPaymentAmount + feeAmount > 0 ? displayMethod(selectedPaymentMethod).title : undefined,
    paidAt: time ?? new Date(getCurrentTimestamp()).toISOString(),
  };
}

/**
 * Pays rent and resolves with the receipt. Rejects with `PendingPaymentExistsError`, `PaymentMayBeProcessingError`,
 * `PaymentNotSentError` or the service's error record.
 */
export async function executeV2Payment(
  payment: ExecutePaymentArguments,
  { withProgress = (request) => request(), onPriceChange, delivery }: ExecuteOptions = {},
): Promise<PaymentReceipt> {
  const { review, selectedPaymentMethod, seonFingerprint, forcePaymentInitiation } = payment;
  const inForm = followPaymentForm();
  const outcome = await submit(
    {
      ...getRentSubmission(),
      describe: () =>
        `${toCurrencyString(totalOf(review) + (delivery?.fee ?? 0))} with ${displayMethod(selectedPaymentMethod).title}`,
      recheck: async () =>
        (await recheckHomeOf(payment)) ??
        (await recheckRent(payment, review, { inForm, onPriceChange })) ??
        delivery?.recheck(),
      send(content, { idempotencyKey: requestId, pin }) {
        const request = { ...content, ...pin({ seonFingerprint, forcePaymentInitiation }), requestId };
        return withProgress(() => getStore().dispatch(initiateRentPayment(request)).unwrap());
      },
      hasOwnUnknownMessage: true,
    },
    contentOf(payment),
  );

  if (outcome.kind === 'accepted') return receiptOf(payment, outcome.answer, delivery?.fee);
  if (outcome.kind === 'unknown') throw new PaymentMayBeProcessingError(outcome.error);
  if (outcome.kind !== 'refused') throw notSent(outcome);
  if (checkIsSameErrorCode(outcome.error, PaymentErrors.PENDING_PAYMENT_EXISTS)) {
    throw new PendingPaymentExistsError(getErrorMessage(outcome.error));
  }
  throw outcome.error;
}

export const useRentPaymentV2 = () => ({ executeV2Payment });
