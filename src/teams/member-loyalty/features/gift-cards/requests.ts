import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { Attempt } from '@core/services/submission/types';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import type { ApiRequestArgs } from '@core/services-query/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { toWholeDollars } from './rules';
import type { GiftCardBrandRecord, GiftCardOrder, GiftCardRecord, OwnedGiftCardRecord } from './types';

const cardFields = {
  cardId: s.string,
  brandName: s.string,
  // A card without its instructions or its picture can still be spent.
  brandId: s.withDefault(s.string, ''),
  brandFaceplateUrl: s.withDefault(s.string, ''),
  valueDollars: s.number,
  status: s.withDefault(s.string, ''),
  isSent: s.withDefault(s.boolean, false),
};

const brandFields = {
  id: s.string,
  name: s.string,
  faceplateUrl: s.withDefault(s.string, ''),
  incrementDollars: s.optional(s.number),
  fixedLoadAmountsDollars: s.optional(s.array(s.number)),
};

const rangeBrandSchema = s.object<GiftCardBrandRecord>({
  ...brandFields,
  variableRedeemMinDollars: s.number,
  variableRedeemMaxDollars: s.number,
});

function readRangeBrand(value: unknown, place?: string): GiftCardBrandRecord {
  const brand = rangeBrandSchema(value, place);
  const [lowest, highest] = toWholeDollars(brand.variableRedeemMinDollars, brand.variableRedeemMaxDollars);
  return { ...brand, variableRedeemMinDollars: lowest, variableRedeemMaxDollars: highest };
}

/** A brand that sells fixed amounts only may come without a range. */
const brandSchema: s.Schema<GiftCardBrandRecord> = (value, place) => {
  const brand = s.object<GiftCardBrandRecord>(brandFields)(value, place);
  const { fixedLoadAmountsDollars: fixed = [] } = brand;
  if (fixed.length === 0) return readRangeBrand(value, place);
  return { ...brand, variableRedeemMinDollars: Math.min(...fixed), variableRedeemMaxDollars: Math.max(...fixed) };
};

const request = (method: ApiRequestArgs['method'], url: string, rest?: Partial<ApiRequestArgs>): ApiRequestArgs => ({
  method,
  url,
  auth: true,
  svc: Svc.Loyalty,
  ...rest,
});

const TAG = 'GiftCards';

interface RedeemArgs extends GiftCardOrder {
  zelkDeviceInformation: { seonFingerprint?: string };
  headers: Attempt['headers'];
}

/** The service's path whose answer the secure labels show. */
export const secretsPath = (cardId: string) => path`/gift-cards/cards/${cardId}/secrets`;

export const giftCardsApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: [TAG] }).injectEndpoints({
  endpoints: (build) => ({
    getGiftCardBrands: build.query<{ brands: GiftCardBrandRecord[] }, void>({
      query: () =>
        request('get', '/gift-cards/brands', { schema: s.object({ brands: s.withDefault(s.list(brandSchema), []) }) }),
      providesTags: [TAG],
    }),

    // biome-ignore lint/suspicious/noConfusingVoidType: `void` is how RTK Query marks an argument as optional.
    getCards: build.query<{ cards: GiftCardRecord[] }, { purchaseKey: string } | void>({
      query: (params) =>
        request('get', '/gift-cards/cards', {
          params: { ...params },
          schema: s.object({ cards: s.withDefault(s.list(s.object<GiftCardRecord>(cardFields)), []) }),
        }),
      providesTags: [TAG],
    }),

    getGiftCard: build.query<OwnedGiftCardRecord, string>({
      query: (cardId) =>
        request('get', path`/gift-cards/cards/${cardId}`, {
          schema: s.object<OwnedGiftCardRecord>({
            ...cardFields,
            issuedAt: s.optional(s.dateString),
            paid: s.optional(s.object({ points: s.number, credits: s.number })),
          }),
        }),
      providesTags: [TAG],
    }),

    getGiftCardCredit: build.query<{ totalValue?: number }, void>({
      query: () => request('get', '/gift-cards/credit', { schema: s.object({ totalValue: s.optional(s.number) }) }),
      providesTags: [TAG, ZelkApiSliceTags.LOYALTY_CREDITS],
    }),

    redeemGiftCard: build.mutation<{ cardId: string }, RedeemArgs>({
      query: ({ headers, ...body }) =>
        request('post', '/gift-cards/cards', {
          body,
          extraHeaders: headers,
          stepUpContext: 'payment',
          schema: s.object({ cardId: s.string }),
        }),
      // Also after a failure: a purchase whose answer was lost has happened.
      invalidatesTags: [TAG, ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS, ZelkApiSliceTags.LOYALTY_CREDITS],
    }),

    markGiftCardAsSpent: build.mutation<void, string>({
      query: (cardId) => request('post', path`/gift-cards/cards/${cardId}/spent`, retryOptions),
      invalidatesTags: [TAG],
      ...editOnSuccess((cardId: string) => showChange(cardId, { status: 'SPENT' })),
    }),

    claimGiftCard: build.mutation<void, string>({
      query: (cardId) => request('post', path`/gift-cards/cards/${cardId}/claim`, retryOptions),
      invalidatesTags: [TAG],
      ...editOnSuccess((cardId: string) => showChange(cardId, { isSent: false })),
    }),
  }),
});

/** On the card's own page and in the list behind it. */
function showChange(cardId: string, change: Partial<GiftCardRecord>): CacheEdit {
  const { updateQueryData } = giftCardsApi.util;
  return (dispatch) => {
    dispatch(updateQueryData('getGiftCard', cardId, (card) => void Object.assign(card, change)));
    dispatch(
      updateQueryData('getCards', undefined, ({ cards }) => {
        for (const card of cards) if (card.cardId === cardId) Object.assign(card, change);
      }),
    );
  };
}

export const {
  useGetGiftCardBrandsQuery,
  useGetCardsQuery,
  useGetGiftCardQuery,
  useGetGiftCardCreditQuery,
  useRedeemGiftCardMutation,
  useMarkGiftCardAsSpentMutation,
  useClaimGiftCardMutation,
} = giftCardsApi;
