import { registerQueryService } from '@core/features/store/registry';
import { repeatKeys } from '@core/services/network/repeat-keys';
import * as s from '@core/services/network/schema';
import { createApi } from '@reduxjs/toolkit/query/react';
import { baseQuery } from './base-query';
import { Svc } from './svc';

/** One of the member's loans with other lenders. */
export interface LiabilityAccount {
  accountId: string;
  name: string;
  balanceCents?: number;
  /** The loan's servicer takes payments made with points. */
  paymentsSupported: boolean;
  /** A payment with points is on its way and not yet confirmed. */
  isPending?: boolean;
  /** Of that payment, in dollars. */
  paymentAmount?: number;
  createTime?: string;
}

const liabilitiesSchema = s.object<{ accounts: LiabilityAccount[] }>({
  accounts: s.array(
    s.object({ name: s.string, balanceCents: s.optional(s.number), paymentAmount: s.optional(s.number) }),
  ),
});

export const liabilitiesApi = createApi({
  reducerPath: 'liabilities',
  baseQuery,
  tagTypes: ['OpenLiabilityPayments'],
  endpoints: (build) => ({
    getLiabilities: build.query<{ accounts: LiabilityAccount[] }, { types: string[] }>({
      query: (params) => ({
        method: 'get',
        url: '/liabilities',
        params,
        paramsSerializer: repeatKeys,
        auth: true,
        svc: Svc.ZelkWallet,
        schema: liabilitiesSchema,
      }),
    }),
  }),
});

registerQueryService(liabilitiesApi);

export const { useGetLiabilitiesQuery } = liabilitiesApi;
