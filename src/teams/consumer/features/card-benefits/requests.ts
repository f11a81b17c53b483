/*
 * Adds the endpoints for benefit credits and the spend boost to the shared card servicing API and
 * exports their hooks. Reading the boost and starting it are tied together by the
 * 'cardAccountSettings' tag: a successful start has the boost read again, and showBoost edits the
 * cached status in the meantime.
 */
import type { CardBenefitCredit } from '@core/features/zelk-card/benefits';
import { type CardArgs, cardRequest, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { SpendBoostStatus } from '@core/features/zelk-card/types';
import { RedemptionStatus } from '@core/features/zelk-card/vocabulary';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { ZelkApiSliceTags } from '@core/services-query/tags';

/**
 * Shared by the read and the start, which differ in their method alone.
 */
const boostPath = (cardId: string) => path`/zelk-card/cards/${cardId}/account/spend-boost`;

const benefitsApi = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    getBenefitCredits: build.query<CardBenefitCredit[], CardArgs>({
      // An entry needs little more than its benefitId: a missing amount counts as 0 cents and a
      // missing isRedeemed as false.
      query: ({ cardId }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/account/benefit-credits`),
        schema: s.list(
          s.object<CardBenefitCredit>({
            benefitId: s.string,
            creditType: s.withDefault(s.string, ''),
            amountCents: s.withDefault(s.number, 0),
            isRedeemed: s.withDefault(s.boolean, false),
            currentPeriodEndDate: s.optional(s.dateString),
          }),
        ),
      }),
      // A booking spends them while the card's pages stay open beneath it.
      providesTags: [ZelkApiSliceTags.LOYALTY_CREDITS],
    }),
    getSpendBoost: build.query<SpendBoostStatus, CardArgs>({
      query: ({ cardId }) => ({ ...cardRequest('get', boostPath(cardId)), schema: s.object({}) }),
      providesTags: ['cardAccountSettings'],
    }),
    startSpendBoost: build.mutation<void, CardArgs>({
      query: ({ cardId }) => cardRequest('post', boostPath(cardId), {}),
      invalidatesTags: ['cardAccountSettings'],
      ...editOnSuccess(showBoost),
    }),
  }),
});

/** Until it has been read again, the member could turn on another one. */
function showBoost({ cardId }: CardArgs): CacheEdit {
  // The argument must match the one the query was made with, since it picks the cache entry;
  // without such an entry nothing is edited. benefitsApi is assigned after the endpoints are
  // built, so this can run no earlier than that.
  return benefitsApi.util.updateQueryData('getSpendBoost', { cardId }, (boost) => {
    boost.status = RedemptionStatus.ACTIVE;
  });
}

export const { useGetBenefitCreditsQuery, useGetSpendBoostQuery, useStartSpendBoostMutation } = benefitsApi;
