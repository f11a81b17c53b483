import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { MemberAutopay, RentReporting } from './types';

const rentReportingSchema = s.object<RentReporting>({
  isEnrolled: s.boolean,
  records: s.array(s.object({ streetAddress: s.optional(s.string), monthlyRent: s.optional(s.number) })),
});

const autopaySchema = s.object<MemberAutopay>({ status: s.string, amount: s.optional(s.number) });

export const getRentReportingRecords = createServiceAction<RentReporting>(
  'rentReporting/getRentReportingRecords',
  () => ({
    method: 'get',
    url: '/rent-credit-reporting/enrollments',
    auth: true,
    svc: Svc.CreditReport,
    operationId: 'getRentReportingRecords',
    schema: rentReportingSchema,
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
    schema: s.either(autopaySchema, s.array(autopaySchema)),
  }),
  (data) => [data as MemberAutopay | MemberAutopay[]].flat(),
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
