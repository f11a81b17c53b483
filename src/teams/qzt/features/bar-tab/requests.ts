import { diningApi } from '@core/features/dining/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import type { EXISTING_OPEN_TAB_CODE, NO_OPEN_TAB_CODE } from './errors';

/** What a bar's QR code says: which bar it is, and a token that runs out. */
export interface BarCode {
  revenueCenterId: string;
  token: string;
}

interface BarTab {
  code: typeof NO_OPEN_TAB_CODE | typeof EXISTING_OPEN_TAB_CODE;
  merchantName: string;
  /** Of the member's open tab. */
  orderId?: string;
}

interface OpenTabArgs extends BarCode {
  cardId: number;
  headers: Record<string, string>;
}

const barTabApi = diningApi.injectEndpoints({
  endpoints: (build) => ({
    getBarTab: build.query<BarTab, BarCode>({
      query: ({ revenueCenterId, token }) => ({
        method: 'get',
        url: path`/pos/revenue-centers/${revenueCenterId}/tab`,
        params: { token },
        auth: true,
        svc: Svc.Merchant,
        schema: s.object({ code: s.string, merchantName: s.string, orderId: s.optional(s.string) }),
      }),
      keepUnusedDataFor: 0,
    }),

    openBarTab: build.mutation<{ orderId?: string }, OpenTabArgs>({
      query: ({ revenueCenterId, headers, ...body }) => ({
        method: 'post',
        url: path`/pos/revenue-centers/${revenueCenterId}/tab`,
        body,
        extraHeaders: headers,
        auth: true,
        svc: Svc.Merchant,
        schema: s.receipt({ orderId: s.string }),
      }),
      invalidatesTags: (_, error) => (error ? [] : [{ type: 'Restaurants', id: 'visits' }]),
    }),
  }),
});

export const { useGetBarTabQuery, useOpenBarTabMutation } = barTabApi;
