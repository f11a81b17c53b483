import type { CxBusinessHour } from '@core/features/support/types';
import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { ClosureSummary } from './types';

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

const supportHoursSchema = s.object<{ cxBusinessHour?: CxBusinessHour }>({
  cxBusinessHour: s.dispensable(
    s.object({
      openTime: s.dateString,
      closeTime: s.dateString,
      availableContactMethods: s.optional(s.array(s.string)),
    }),
  ),
});

/** Fails where no unused benefit can be read: the member would close the account as if there were none. */
const closureSummarySchema = s.counted(
  'declinedBenefits',
  s.object<ClosureSummary>({
    statusBenefits: s.withDefault(s.list(s.object({ benefitName: s.string })), []),
    declinedBenefits: s.list(s.object({ benefit: s.object({ title: s.string, ctaText: s.string }) })),
    requestedAt: s.optional(s.string),
  }),
);

const accountApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** Open to everybody: who can't sign in needs help most. */
    getCxBusinessHour: build.query<{ cxBusinessHour?: CxBusinessHour }, void>({
      query: () => ({
        method: 'get',
        url: '/public/customer-service/hours',
        auth: false,
        svc: Svc.User,
        schema: supportHoursSchema,
      }),
    }),

    /** What the member gives up with the account. */
    getClosureSummary: build.query<ClosureSummary, void>({
      query: () => ({
        method: 'get',
        url: '/user/account/closure',
        auth: true,
        svc: Svc.User,
        schema: closureSummarySchema,
      }),
      keepUnusedDataFor: 600,
    }),
  }),
});

export const { useGetCxBusinessHourQuery, useGetClosureSummaryQuery } = accountApi;
