import {
  CARD_BALANCE_TAGS,
  type CardArgs,
  cardRequest,
  moneySchema,
  zelkCardServicingApi,
} from '@core/features/zelk-card/requests';
import type { CardMoney } from '@core/features/zelk-card/types';
import type { CardDesign, CardReplacementReason, ShippingSpeed } from '@core/features/zelk-card/vocabulary';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';

export interface ReplacementOrder extends CardArgs {
  reason: CardReplacementReason;
  cardDesign: CardDesign;
  shippingSpeed?: ShippingSpeed;
}

export interface Replacement {
  newCardId?: string;
  fee?: CardMoney;
  businessDays?: number;
}

/** What a replacement changes. */
export const REPLACEMENT_TAGS = ['cards', 'cardDetails', 'Wallet', ...CARD_BALANCE_TAGS] as const;

const replacePath = (cardId: string) => path`/zelk-card/cards/${cardId}/replace`;
const replacementSchema = s.receipt<Replacement>({ newCardId: s.string, fee: moneySchema, businessDays: s.number });

export const { useReplaceCardMutation, useLazyFindReplacementsQuery, useGetCardShippingAddressQuery } =
  zelkCardServicingApi.injectEndpoints({
    endpoints: (build) => ({
      replaceCard: build.mutation<Replacement, ReplacementOrder & { idempotencyKey: string }>({
        query: ({ cardId, ...body }) => ({
          ...cardRequest('post', replacePath(cardId), body),
          schema: replacementSchema,
        }),
        invalidatesTags: [...REPLACEMENT_TAGS],
      }),
      findReplacements: build.query<Replacement[], CardArgs & { idempotencyKey: string }>({
        query: ({ cardId, idempotencyKey }) => ({
          ...cardRequest('get', replacePath(cardId)),
          params: { idempotencyKey },
          schema: s.array(replacementSchema),
        }),
      }),
      getCardShippingAddress: build.query<{ lines: string[] }, CardArgs>({
        query: ({ cardId }) => ({
          ...cardRequest('get', path`/zelk-card/cards/${cardId}/shipping-address`),
          schema: s.object({ lines: s.withDefault(s.array(s.string), []) }),
        }),
      }),
    }),
  });
