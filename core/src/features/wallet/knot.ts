import { registerQueryService } from '@core/features/store/registry';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { createApi } from '@core/services-query/create-api';
import { Svc } from '@core/services-query/svc';
import { type CardIssuerEnum, MerchantStatusEnum } from './vocabulary';

/** A merchant at which the program's card can be the stored one. */
export interface SwitchableMerchant {
  id: number;
  name: string;
  logoUrl?: string;
  status: (typeof MerchantStatusEnum)[keyof typeof MerchantStatusEnum];
  offers?: { type: string; multiplier?: number }[];
}

export interface CardSwitchingSession {
  cardType: (typeof CardIssuerEnum)[keyof typeof CardIssuerEnum];
  /** The card's `uuid`. */
  cardId: string;
  merchantId: number | string;
  zelkDeviceInformation: { seonFingerprint?: string };
}

const merchantSchema = s.object<SwitchableMerchant>({
  id: s.number,
  name: s.string,
  status: s.withDefault(s.openEnum(...Object.values(MerchantStatusEnum)), MerchantStatusEnum.UNLINKED),
  offers: s.optional(s.list(s.object({ type: s.string }))),
});

/** The service behind the card-switching kit. */
export const knotApi = createApi({
  reducerPath: 'knotApi',
  baseQuery,
  tagTypes: ['MerchantList'],
  endpoints: (build) => ({
    getMerchantList: build.query<SwitchableMerchant[], { cardId?: string }>({
      query: (body) => ({
        method: 'post',
        url: '/knot/fetch/merchant-list',
        body,
        auth: true,
        svc: Svc.Knot,
        schema: s.withDefault(s.list(merchantSchema), []),
      }),
      providesTags: ['MerchantList'],
    }),
    getSession: build.mutation<{ sessionId: string }, CardSwitchingSession>({
      query: (body) => ({ method: 'post', url: '/knot/session', body: { ...body }, auth: true, svc: Svc.Knot }),
    }),
  }),
});

registerQueryService(knotApi);

export const { useGetMerchantListQuery, useGetSessionMutation } = knotApi;
