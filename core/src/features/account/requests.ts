import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { MemberAutopay, RentReporting } from './types';

export const getRentReportingRecords = createServiceAction<RentReporting>(
  'rentReporting/getRentReportingRecords',
  () => ({
    method: 'get',
    url: '/rent-credit-reporting/enrollments',
    auth: true,
    svc: Svc.CreditReport,
    operationId: 'getRentReportingRecords',
  }),
);

/** Where the partner property runs the autopay, the answer is one record and no list. */
export const findAutopaymentsByUser = createServiceAction<MemberAutopay[]>(
  'autopay/findAutopaymentsByUser',
  () => ({
    method: 'get',
    url: '/payment/autopay',
    auth: true,
    svc: Svc.Payment,
    operationId: 'findAutopaymentsByUser',
  }),
  (data) => [data as MemberAutopay | MemberAutopay[]].flat().filter(Boolean),
);

/** Ends everything that the account does, autopay and rent reporting first. */
export const closeAccount = createServiceAction<{ requestedAt: string }, { headers: Record<string, string> }>(
  'user/closeAccount',
  ({ headers }) => ({
    method: 'post',
    url: '/user/account/closure',
    auth: true,
    svc: Svc.User,
    operationId: 'closeAccount',
    extraHeaders: headers,
    body: {},
  }),
);
