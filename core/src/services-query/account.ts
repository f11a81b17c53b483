import type { ClosureSummary } from '@core/features/account/types';
import type { CxBusinessHour } from '@core/features/support/types';
import * as s from '@core/services/network/schema';
import { Svc } from './svc';
import { zelkApiSlice } from './zelk-api';

const supportHoursSchema = s.object<{ cxBusinessHour?: CxBusinessHour }>({
  cxBusinessHour: s.optional(
    s.object({ openTime: s.string, closeTime: s.string, availableContactMethods: s.optional(s.array(s.string)) }),
  ),
});

const closureSummarySchema = s.object<ClosureSummary>({
  statusBenefits: s.array(s.object({ benefitName: s.string })),
  declinedBenefits: s.array(s.object({ benefit: s.object({ title: s.string, ctaText: s.string }) })),
});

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
