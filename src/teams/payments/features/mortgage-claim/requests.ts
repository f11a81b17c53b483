import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { MortgageClaimStatus } from './types';

const claimApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['ClaimStatus'] }).injectEndpoints({
  endpoints: (build) => ({
    getClaimStatus: build.query<MortgageClaimStatus, void>({
      query: () => ({
        method: 'get',
        url: '/mortgage/claims/status',
        auth: true,
        svc: Svc.Mortgage,
        schema: s.object({ blocked: s.optional(s.boolean), nextEligibleDate: s.nullable(s.string) }),
      }),
      providesTags: ['ClaimStatus'],
    }),
  }),
});

export const { useGetClaimStatusQuery } = claimApi;
