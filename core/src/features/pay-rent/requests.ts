import { readHistory } from '@core/features/payment-history/read-history';
import type { PaymentHistoryAnswer, PaymentHistoryItem, PaymentRecord } from '@core/features/payment-history/types';
import { RequestPriority } from '@core/services/network/request-priority';
import { historyRequest, type PaymentHistoryQuestion } from '@core/services-query/payment-history';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { buildRentPaymentRequest } from './rent-payment-request';
import type { RentPaymentArguments, TenantLedger } from './types';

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
  }),
);

export const initiateRentPayment = createServiceAction<PaymentRecord, RentPaymentArguments>(
  `${Svc.Payment}/initiateRentPayment`,
  (payment) => ({
    method: 'post',
    url: '/payment/rent',
    auth: true,
    body: { ...buildRentPaymentRequest(payment) },
    // The service knows a payment again by its request id, so a try after a lost answer can't pay twice.
    extraHeaders: { 'Idempotency-Key': payment.requestId },
    svc: Svc.Payment,
    operationId: 'initiateRentPayment',
  }),
);

export const getPaymentHistory = createServiceAction<PaymentHistoryItem[], PaymentHistoryQuestion | undefined>(
  'payment/getPaymentHistory',
  (range, state) => historyRequest(range ?? {}, state),
  (data) => readHistory(data as PaymentHistoryAnswer).payments,
);
