import type { DisputeFlow } from '@app/shared/activity/requests';
import {
  type CardArgs,
  cardRequest,
  moneySchema,
  optionalParams,
  PURCHASE_TAG,
  zelkCardServicingApi,
} from '@core/features/zelk-card/requests';
import type { CardTransaction, TransactionBenefit } from '@core/features/zelk-card/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { getDeviceZone } from '@core/services/time/zone-offset';

interface TransactionPage {
  transactions: CardTransaction[];
  nextCursor?: string;
}

interface ListArgs extends CardArgs {
  /** Local clock times; see `TransactionDateRange`. */
  start?: string;
  end?: string;
  limit?: number;
}

export interface TransactionArgs extends CardArgs {
  transactionId: string;
}

const transactionSchema = s.object<CardTransaction>({
  transactionId: s.string,
  status: s.string,
  amount: moneySchema,
  description: s.withDefault(s.string, 'Card transaction'),
  createdAt: s.dateString,
  benefits: s.optional(s.list(s.object<TransactionBenefit>({ name: s.string, amount: s.dispensable(s.number) }))),
});

const transactionsApi = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    getCardTransactions: build.infiniteQuery<TransactionPage, ListArgs, string>({
      infiniteQueryOptions: { initialPageParam: '', getNextPageParam: ({ nextCursor }) => nextCursor || undefined },
      query: ({ queryArg: { cardId, ...period }, pageParam }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/transactions`),
        ...optionalParams({ ...period, after: pageParam, timeZone: getDeviceZone() }),
        schema: s.counted(
          'transactions',
          s.object<TransactionPage>({ transactions: s.withDefault(s.list(transactionSchema), []) }),
        ),
      }),
      providesTags: ['cardTransactions', PURCHASE_TAG],
    }),

    getCardTransaction: build.query<CardTransaction, TransactionArgs>({
      query: ({ cardId, transactionId }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/transactions/${transactionId}`),
        schema: transactionSchema,
      }),
      providesTags: ['cardTransactions'],
    }),

    reportTransactionProblem: build.mutation<DisputeFlow, TransactionArgs>({
      query: ({ cardId, transactionId }) => ({
        ...cardRequest('post', path`/zelk-card/cards/${cardId}/transactions/${transactionId}/problem`, {}),
        schema: s.object<DisputeFlow>({ disputeFlowType: s.string, disputeFlowData: s.object({}) }),
      }),
    }),
  }),
});

export const { useGetCardTransactionsInfiniteQuery, useGetCardTransactionQuery, useReportTransactionProblemMutation } =
  transactionsApi;
