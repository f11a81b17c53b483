import {
  type CardArgs,
  cardRequest,
  moneySchema,
  PURCHASE_TAG,
  zelkCardServicingApi,
} from '@core/features/zelk-card/requests';
import type { CardMoney } from '@core/features/zelk-card/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import type {
  BalanceTransfer,
  BalanceTransferHistory,
  BalanceTransferOffer,
  BalanceTransferPreview,
  BalanceTransferSummary,
} from './types';

export interface TransferTerms extends CardArgs {
  plan?: string;
  amount: CardMoney;
}

const transfersPath = (cardId: string) => path`/zelk-card/cards/${cardId}/balance-transfers`;

/** Posted to through the vault. */
export const lookupInstitutionPath = (cardId: string) => `${transfersPath(cardId)}/lookup-institution`;

/** An amount or a rate that can't be read counts as unknown. */
const optionalMoney = s.dispensable(moneySchema);
const rate = s.dispensable(s.number);
const date = s.dispensable(s.dateString);
const goToRates = { goToAprPct: rate, goToAprMargin: rate };
const offerSchema = s.object<BalanceTransferOffer>({
  aprPct: rate,
  feePct: rate,
  durationMonths: rate,
  goToAprPct: rate,
  createdAt: date,
  expiresAt: date,
});
const transferSchema = s.object<BalanceTransfer>({ amount: optionalMoney, createdAt: date });

export const {
  useGetBalanceTransferSummaryQuery,
  useGetBalanceTransferHistoryQuery,
  useLazyGetBalanceTransferHistoryQuery,
  usePreviewBalanceTransferQuery,
  useCreateBalanceTransferMutation,
  useReportInstitutionMissMutation,
} = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    // Eligibility and limits follow the account, which every transfer and purchase changes.
    getBalanceTransferSummary: build.query<BalanceTransferSummary, CardArgs>({
      query: ({ cardId }) => ({
        ...cardRequest('get', `${transfersPath(cardId)}/summary`),
        schema: s.object<BalanceTransferSummary>({
          ...goToRates,
          offers: s.optional(s.list(offerSchema)),
          minAmount: optionalMoney,
          maxAmount: optionalMoney,
        }),
      }),
      providesTags: ['cardAccount', PURCHASE_TAG],
    }),

    getBalanceTransferHistory: build.query<BalanceTransferHistory, CardArgs>({
      query: ({ cardId }) => ({
        ...cardRequest('get', transfersPath(cardId)),
        schema: s.object<BalanceTransferHistory>({ transfers: s.optional(s.list(transferSchema)) }),
      }),
      providesTags: ['cardAccount'],
    }),

    previewBalanceTransfer: build.query<BalanceTransferPreview, TransferTerms>({
      query: ({ cardId, ...body }) => ({
        ...cardRequest('post', `${transfersPath(cardId)}/preview`, body),
        schema: s.object<BalanceTransferPreview>({
          ...goToRates,
          feePct: s.optional(s.number),
          planDetails: s.optional(s.object({ feePct: rate, promoAprPct: rate, promoDurationMonths: rate })),
        }),
      }),
    }),

    createBalanceTransfer: build.mutation<
      BalanceTransfer,
      TransferTerms & { institutionId: string; idempotencyKey: string }
    >({
      query: ({ cardId, ...body }) => ({
        ...cardRequest('post', transfersPath(cardId), body),
        schema: s.receipt<BalanceTransfer>({ status: s.string, amount: moneySchema }),
      }),
    }),

    reportInstitutionMiss: build.mutation<void, CardArgs & { institutionName: string }>({
      query: ({ cardId, ...body }) => cardRequest('post', `${lookupInstitutionPath(cardId)}/reported-misses`, body),
    }),
  }),
});
