import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { ScheduledPayment } from './types';

const scheduledPaymentSchema = s.object<ScheduledPayment>({
  id: s.string,
  title: s.string,
  payee: s.optional(s.string),
  unitUuid: s.optional(s.string),
  amountCents: s.optional(s.number),
  date: s.dispensable(s.dateString),
  bankAccountId: s.optional(s.number),
  cardId: s.optional(s.number),
  paidCardId: s.optional(s.number),
});

const paymentScheduleApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** For every home and card, not only the current ones. */
    getScheduledPayments: build.query<ScheduledPayment[], void>({
      query: () => ({
        method: 'get',
        url: '/payment/scheduled',
        auth: true,
        svc: Svc.Payment,
        schema: s.object({ payments: s.array(scheduledPaymentSchema) }),
      }),
      transformResponse: ({ payments }: { payments: ScheduledPayment[] }) => payments,
    }),
  }),
});

/** Read anew for each decision that depends on it. */
export const fetchScheduledPayments = () =>
  paymentScheduleApi.endpoints.getScheduledPayments.initiate(undefined, { forceRefetch: true, subscribe: false });
