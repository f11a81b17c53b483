import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { ApiRequestArgs } from '@core/services-query/types';
import type { HistoryEntry, RentReporting, RentReportingForm, RentReportingRecord } from './types';

const ENROLLMENTS_PATH = '/rent-credit-reporting/enrollments';

const shared = { auth: true, svc: Svc.CreditReport };

/** Whatever the service doesn't know about a lease is the member's to fill in. */
export const leaseFields = {
  streetAddress: s.withDefault(s.string, ''),
  leaseStartDate: s.withDefault(s.string, ''),
  leaseEndDate: s.optional(s.string),
  monthlyRent: s.withDefault(s.number, 0),
  dueDate: s.withDefault(s.number, 0),
};

/** Fails without a readable record where there are some: the member would be asked to enroll again. */
const rentReportingSchema = s.counted(
  'records',
  s.object<RentReporting>({
    isEnrolled: s.boolean,
    records: s.withDefault(s.list(s.object({ id: s.string, ...leaseFields })), []),
  }),
);

const entriesSchema = s.list(s.object<HistoryEntry>({ dueOn: s.dateString, amount: s.number, status: s.string }));

/** Newest first, whatever the service's order: some screens show only the latest payments. */
const historySchema = s.object({
  history: s.optional((value, at) => [...entriesSchema(value, at)].sort((a, b) => b.dueOn.localeCompare(a.dueOn))),
});

export const getRentReportingRecords = createServiceAction<RentReporting>(
  'rentReporting/getRentReportingRecords',
  () => ({
    method: 'get',
    url: ENROLLMENTS_PATH,
    operationId: 'getRentReportingRecords',
    schema: rentReportingSchema,
    ...shared,
  }),
);

export const submitRentReportingForm = createServiceAction<Partial<RentReportingRecord>, RentReportingForm>(
  'rentReporting/submitRentReportingForm',
  (form) => ({
    method: 'post',
    url: ENROLLMENTS_PATH,
    forHomeOnScreen: true,
    body: { ...form },
    operationId: 'submitRentReportingForm',
    // The state fills in the rest from the form.
    schema: s.receipt({ id: s.string }),
    ...shared,
  }),
);

export const updateRentReportingRecord = createServiceAction<unknown, RentReportingRecord>(
  'rentReporting/updateRentReportingRecord',
  (record) => ({
    method: 'put',
    url: path`/rent-credit-reporting/enrollments/${record.id}`,
    body: { ...record },
    operationId: 'updateRentReportingRecord',
    ...shared,
  }),
);

/** Cancels the enrollment and asks the bureaus to remove its payments. */
export const removeRentReportingRecord = createServiceAction<unknown, string>(
  'rentReporting/removeRentReportingRecord',
  (id) => ({
    method: 'delete',
    url: path`/rent-credit-reporting/enrollments/${id}`,
    operationId: 'removeRentReportingRecord',
    ...shared,
  }),
);

/** Pages read it again once the member comes back from confirming a payment, and would go on asking for that. */
export const historyRequest = (enrollmentId: string): ApiRequestArgs => ({
  ...retryOptions,
  method: 'get',
  url: path`/rent-credit-reporting/enrollments/${enrollmentId}/history`,
  operationId: 'getRentReportingHistory',
  schema: historySchema,
  ...shared,
});

export const getRentReportingHistory = createServiceAction<{ history?: HistoryEntry[] }, string>(
  'rentReporting/getRentReportingHistory',
  historyRequest,
);
