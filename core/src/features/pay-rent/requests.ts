/*
 * Defines the service calls for reading the rent ledger, paying rent and reading the payment
 * history. Each gives `createServiceAction` a function that describes the request, and a schema or
 * a reader for the answer. The payRent slice listens to the stages of the ledger call to fill its
 * state.
 */
import { readHistory } from '@core/features/payment-history/read-history';
import { historyRequest, type PaymentHistoryQuestion } from '@core/features/payment-history/requests';
import type { PaymentHistoryAnswer, PaymentHistoryItem, PaymentRecord } from '@core/features/payment-history/types';
import { RequestPriority } from '@core/services/network/request-priority';
import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { buildRentPaymentRequest } from './rent-payment-request';
import type { RentPaymentArguments, TenantLedger } from './types';

/**
 * Checks the fields one by one; the rule that ties `total` to `charges` needs the whole ledger and
 * is added by `ledgerSchema`.
 */
const ledgerFields = s.object<TenantLedger>({
  total: s.optional(s.number),
  charges: s.optional(
    s.array(
      s.object({ description: s.optional(s.string), amount: s.optional(s.number), date: s.optional(s.dateString) }),
    ),
  ),
  creditsTotal: s.optional(s.number),
  lastRetrievedAt: s.dispensable(s.dateString),
  minimumAmount: s.optional(s.number),
  pendingPayments: s.optional(s.array(s.object({ amount: s.optional(s.number) }))),
  pendingPaymentsTotal: s.optional(s.number),
  acceptablePaymentMethods: s.optional(s.array(s.string)),
});

/** A missing total reads as $0.00, which charges would contradict. */
const ledgerSchema: s.Schema<TenantLedger> = (value) => {
  const ledger = ledgerFields(value);
  // Called for its check alone, the result is dropped. Without charges the total may be missing,
  // and the slice then stores 0.
  if (ledger.charges?.length) s.number(ledger.total, '.total');
  return ledger;
};

/**
 * `forceLiveFetch: false` sends the same request as no options at all: the parameter is either the
 * string 'true' or absent.
 */
export const tenantLedgerGet = createServiceAction<TenantLedger, { forceLiveFetch?: boolean } | undefined>(
  'payment/tenantLedgerGet',
  (options) => ({
    method: 'get',
    url: '/payment/tenant-ledger',
    auth: true,
    priority: RequestPriority.CRITICAL,
    params: options?.forceLiveFetch ? { forceLiveFetch: 'true' } : undefined,
    svc: Svc.Payment,
    operationId: 'getTenantLedger',
    schema: ledgerSchema,
  }),
);

/** Of every way to pay for a home. */
export const paymentReceiptSchema = s.receipt<PaymentRecord>({
  id: s.string,
  status: s.string,
  amountCents: s.number,
  feeCents: s.number,
  chargedCents: s.number,
  time: s.dateString,
});

/**
 * `requestId` goes out both in the body and as the idempotency key. A retry has to reuse it, or
 * the service could take the retry for a second payment.
 */
export const initiateRentPayment = createServiceAction<Partial<PaymentRecord>, RentPaymentArguments>(
  `${Svc.Payment}/initiateRentPayment`,
  (payment) => ({
    method: 'post',
    url: '/payment/rent',
    auth: true,
    body: { ...buildRentPaymentRequest(payment) },
    schema: paymentReceiptSchema,
    extraHeaders: { 'Idempotency-Key': payment.requestId },
    stepUpContext: 'payment',
    svc: Svc.Payment,
    operationId: 'initiateRentPayment',
  }),
);

/**
 * Callers get the payments alone; whatever else `readHistory` returns is dropped here.
 */
export const getPaymentHistory = createServiceAction<PaymentHistoryItem[], PaymentHistoryQuestion | undefined>(
  'payment/getPaymentHistory',
  (range, state) => historyRequest(range ?? {}, state),
  (data) => readHistory(data as PaymentHistoryAnswer).payments,
);
