import { selectFeatureFlags } from '@core/features/flags/state';
import type { RootState } from '@core/features/store/slices';
import { RequestPriority } from '@core/services/network/request-priority';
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

export const initiateRentPayment = createServiceAction<unknown, RentPaymentArguments>(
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

interface HistoryRange {
  startDate?: string;
  endDate?: string;
}

export const getPaymentHistory = createServiceAction<unknown[], HistoryRange | undefined, RootState>(
  'payment/getPaymentHistory',
  (range, state) => ({
    method: 'get',
    url: selectFeatureFlags(state).webPaymentHistoryV3 ? '/payment/history/v3' : '/payment/history/v2',
    auth: true,
    params: Object.fromEntries(Object.entries(range ?? {}).filter(([, value]) => value)),
    svc: Svc.Payment,
    operationId: 'getPaymentHistory',
  }),
  (data) => (data as { payments?: unknown[] } | undefined)?.payments ?? [],
);
