import type { ClosureSummary } from '@core/features/account/types';
import type { CxBusinessHour } from '@core/features/support/types';
import { Svc } from './svc';
import { zelkApiSlice } from './zelk-api';

const accountApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** Open to everybody: who can't sign in needs help most. */
    getCxBusinessHour: build.query<{ cxBusinessHour?: CxBusinessHour }, void>({
      query: () => ({ method: 'get', url: '/public/customer-service/hours', auth: false, svc: Svc.User }),
    }),

    /** What the member gives up with the account. */
    getClosureSummary: build.query<ClosureSummary, void>({
      query: () => ({ method: 'get', url: '/user/account/closure', auth: true, svc: Svc.User }),
      keepUnusedDataFor: 600,
    }),
  }),
});

export const { useGetCxBusinessHourQuery, useGetClosureSummaryQuery } = accountApi;
