/*
 * Defines the two requests that can end a failed payment: one collects it again from a chosen bank
 * account, the other reverses it. Both spread the same base and differ in address, body and
 * operation id, and only the retry names a step-up context.
 */
import { paymentReceiptSchema } from '@core/features/pay-rent/requests';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { path } from '@core/services/network/path';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';

/**
 * The headers come from the submission in useResolvePayment and are passed on unchanged as
 * extraHeaders.
 */
interface Resolution {
  paymentId: string;
  headers: Record<string, string>;
}

/**
 * "as const" keeps 'post' a literal type when the object is spread.
 */
const post = {
  method: 'post',
  auth: true,
  svc: Svc.Payment,
  schema: paymentReceiptSchema,
} as const;

/** The account becomes the member's default. */
export const retryFailedPayment = createServiceAction<Partial<PaymentRecord>, Resolution & { bankAccountId: number }>(
  'payment/retryFailedPayment',
  ({ paymentId, bankAccountId, headers }) => ({
    ...post,
    url: path`/payment/${paymentId}/retry`,
    body: { bankAccountId },
    extraHeaders: headers,
    stepUpContext: 'payment',
    operationId: 'retryFailedPayment',
  }),
);

/** The member's statement that the debit was not authorized. */
export const cancelFailedPayment = createServiceAction<Partial<PaymentRecord>, Resolution>(
  'payment/cancelFailedPayment',
  ({ paymentId, headers }) => ({
    ...post,
    url: path`/payment/${paymentId}/reversal`,
    body: {},
    extraHeaders: headers,
    operationId: 'cancelFailedPayment',
  }),
);
