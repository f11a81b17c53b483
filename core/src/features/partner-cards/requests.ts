import type { PartnerId } from '@core/features/loyalty/types';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface PartnerCardIds {
  partnerId: PartnerId;
  /** The card's `uuid`. */
  cardId: string;
}

/** Each of these may arrive twice. */
const post = (action: string, { partnerId, ...body }: PartnerCardIds) =>
  ({
    method: 'post',
    ...retryOnce,
    url: path`/loyalty/partners/${partnerId}/${action}`,
    body,
    auth: true,
    svc: Svc.Loyalty,
  }) as const;

export const partnerCardsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    discoverPartnerLoyaltyId: build.mutation<{ found?: boolean; hasOptedOut?: boolean } | null, PartnerCardIds>({
      query: (card) => post('discover', card),
    }),
    linkPartnerLoyaltyId: build.mutation<{ success?: boolean } | null, PartnerCardIds & { loyaltyId: string }>({
      query: (link) => post('link', link),
    }),
    optOutPartnerLoyaltyId: build.mutation<void, PartnerCardIds>({ query: (card) => post('opt-out', card) }),
  }),
});

export const {
  useDiscoverPartnerLoyaltyIdMutation,
  useLinkPartnerLoyaltyIdMutation,
  useOptOutPartnerLoyaltyIdMutation,
} = partnerCardsApi;
