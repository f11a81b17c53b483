import type { CorvantaAutopayConfig, CorvantaAutopayRequest } from '@core/features/autopay/types';
import { registerQueryService } from '@core/features/store/registry';
import * as s from '@core/services/network/schema';
import { createApi } from '@reduxjs/toolkit/query/react';
import { baseQuery } from '../base-query';
import { Svc } from '../svc';

const configSchema = s.object<CorvantaAutopayConfig>({
  id: s.string,
  zelkMemberId: s.string,
  paymentDayOfMonth: s.nullable(s.number),
  amount: s.nullable(s.number),
  percentageOfBalance: s.nullable(s.number),
  status: s.nullable(s.string),
});

const request = { url: '/property/rentals/autopay', auth: true, svc: Svc.CorvantaProperty };

/** The Corvanta autopay service, which keeps one autopay for each member of a household. */
export const autopayApi = createApi({
  reducerPath: 'autopayApi',
  baseQuery,
  tagTypes: ['AutopayConfigs'],
  endpoints: (build) => ({
    listAutopayConfigs: build.query<CorvantaAutopayConfig[], { leaseId: string }>({
      query: (params) => ({ ...request, method: 'get', params, schema: s.array(configSchema) }),
      providesTags: ['AutopayConfigs'],
    }),
    createAutopayConfig: build.mutation<CorvantaAutopayConfig, CorvantaAutopayRequest>({
      query: (body) => ({ ...request, method: 'post', body: { ...body }, schema: configSchema }),
      // Also after a refusal: a roommate may have taken the share in the meantime.
      invalidatesTags: ['AutopayConfigs'],
    }),
  }),
});

registerQueryService(autopayApi);

export const { useListAutopayConfigsQuery } = autopayApi;
