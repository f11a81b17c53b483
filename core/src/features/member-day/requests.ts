import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { VelloraPeriod } from './types';

const periodSchema = s.object<VelloraPeriod>({
  velloraPeriodStart: s.optional(s.dateString),
  velloraPeriodEnd: s.optional(s.dateString),
});

export const memberDayApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getVelloraPeriod: build.query<VelloraPeriod, void>({
      query: () => ({
        method: 'get',
        url: '/public/vellora/period',
        auth: false,
        svc: Svc.Benefits,
        schema: periodSchema,
      }),
    }),
  }),
});

export const { useGetVelloraPeriodQuery } = memberDayApi;
