import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { RentReporting } from './types';

const rentReportingSchema = s.object<RentReporting>({
  isEnrolled: s.boolean,
  records: s.array(s.object({ streetAddress: s.optional(s.string), monthlyRent: s.optional(s.number) })),
});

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
