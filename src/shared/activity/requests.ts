import { entrySchema } from '@core/features/loyalty/activity';
import type { ActivitySource, RewardsActivityEntry } from '@core/features/loyalty/types';
import { path } from '@core/services/network/path';
import { repeatKeys } from '@core/services/network/repeat-keys';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';

interface FeedRequest {
  activitySource: ActivitySource[];
  limit: number;
  from?: string;
  to?: string;
}

interface FeedPage {
  entries: RewardsActivityEntry[];
  /** Absent on the last page. */
  nextCursor?: string;
}

export interface ActivityDetails extends RewardsActivityEntry {
  isDisputed?: boolean;
}

export interface DisputeFlow {
  /** One of `DisputeFlowType`, or a kind that the app doesn't know yet. */
  disputeFlowType: string;
  disputeFlowData: { prefilledMessage?: string; webviewUrl?: string };
}

const providesTags = [
  ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
  ZelkApiSliceTags.LOYALTY_CREDITS,
  ZelkApiSliceTags.ZELK_CASH,
];

export const {
  useGetActivityFeedInfiniteQuery,
  useGetActivityEntryQuery,
  useGetCardTransactionDisputeFlowMutation,
  useGetDisputeWebViewTokenMutation,
} = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['cardTransactions'] }).injectEndpoints({
  endpoints: (build) => ({
    getActivityFeed: build.infiniteQuery<FeedPage, FeedRequest, string>({
      infiniteQueryOptions: { initialPageParam: '', getNextPageParam: ({ nextCursor }) => nextCursor || undefined },
      query: ({ queryArg, pageParam }) => ({
        method: 'get',
        url: '/loyalty/activity',
        auth: true,
        params: { ...queryArg, ...(pageParam ? { after: pageParam } : {}) },
        paramsSerializer: repeatKeys,
        svc: Svc.Loyalty,
        schema: s.counted('entries', s.object<FeedPage>({ entries: s.withDefault(s.list(entrySchema), []) })),
      }),
      providesTags,
    }),

    getActivityEntry: build.query<ActivityDetails, string>({
      query: (id) => ({
        method: 'get',
        url: path`/loyalty/activity/${id}`,
        auth: true,
        svc: Svc.Loyalty,
        schema: entrySchema,
      }),
      // Of a card's transaction it says whether that is in dispute.
      providesTags: [...providesTags, 'cardTransactions'],
    }),

    getCardTransactionDisputeFlow: build.mutation<DisputeFlow, { cardId: number; transactionId: string }>({
      query: ({ cardId, transactionId }) => ({
        method: 'get',
        url: path`/card/${cardId}/transactions/${transactionId}/dispute-flow`,
        auth: true,
        svc: Svc.Card,
      }),
    }),

    getDisputeWebViewToken: build.mutation<{ accessToken: string }, void>({
      query: () => ({
        method: 'post',
        url: '/card/disputes/token',
        ...retryOnce,
        auth: true,
        svc: Svc.Card,
        schema: s.object({ accessToken: s.string }),
      }),
    }),
  }),
});
