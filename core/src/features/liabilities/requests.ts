import { registerQueryService } from '@core/features/store/registry';
import { path } from '@core/services/network/path';
import { repeatKeys } from '@core/services/network/repeat-keys';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { createApi } from '@core/services-query/create-api';
import { Svc } from '@core/services-query/svc';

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

export interface LiabilityPayment {
  accountId: string;
  correlationId: string;
  /** In dollars. */
  paymentAmount: number;
  createTime: string;
}

interface PayLiabilityRequest {
  accountId: string;
  /** In points. */
  amount: number;
  sourceType: 'POINTS';
  correlationId: string;
  headers?: Record<string, string>;
}

const paymentSchema = s.object<LiabilityPayment>({ paymentAmount: s.number });

const liabilitiesSchema = s.object<{ accounts: LiabilityAccount[] }>({
  accounts: s.withDefault(
    s.list(
      s.object({
        accountId: s.string,
        name: s.string,
        balanceCents: s.optional(s.number),
        paymentAmount: s.optional(s.number),
        createTime: s.dispensable(s.dateString),
      }),
    ),
    [],
  ),
});

export const liabilitiesApi = createApi({
  reducerPath: 'liabilities',
  baseQuery,
  tagTypes: ['OpenLiabilityPayments'],
  // A servicer confirms a payment days later, and the loan can take the next one.
  refetchOnMountOrArgChange: 30,
  refetchOnFocus: true,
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
      // A loan says whether it has an open payment, so it goes stale with them.
      providesTags: ['OpenLiabilityPayments'],
    }),

    getOpenLiabilityPayments: build.query<{ payments: LiabilityPayment[] }, { correlationId?: string }>({
      query: (params) => ({
        method: 'get',
        url: '/liabilities/payments/open',
        params,
        auth: true,
        svc: Svc.ZelkWallet,
        schema: s.object({ payments: s.withDefault(s.list(paymentSchema), []) }),
      }),
      providesTags: ['OpenLiabilityPayments'],
    }),

    payLiability: build.mutation<Partial<LiabilityPayment>, PayLiabilityRequest>({
      query: ({ accountId, headers, ...body }) => ({
        method: 'post',
        url: path`/wallet/liabilities/${accountId}/payments`,
        body,
        extraHeaders: headers,
        stepUpContext: 'payment',
        auth: true,
        svc: Svc.ZelkWallet,
        schema: s.orElse(paymentSchema, {}),
      }),
    }),
  }),
});

registerQueryService(liabilitiesApi);

export const { useGetLiabilitiesQuery, useGetOpenLiabilityPaymentsQuery, usePayLiabilityMutation } = liabilitiesApi;
