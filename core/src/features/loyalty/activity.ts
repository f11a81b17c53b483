import { repeatKeys } from '@core/services/network/repeat-keys';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { ActivitySource, RewardsActivityEntry } from './types';

export const entrySchema = s.object<RewardsActivityEntry>({
  title: s.string,
  datetime: s.dateString,
  categoryIcon: s.withDefault(s.string, 'receipt-regular'),
  categoryTheme: s.dispensable(s.object({ name: s.string })),
  transactionAmount: s.withDefault(s.number, 0),
  totalPoints: s.withDefault(s.number, 0),
  benefits: s.withDefault(s.list(s.object({ name: s.string, amount: s.optional(s.number) })), []),
});

export const { useGetPointsActivityQuery } = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getPointsActivity: build.query<{ entries: RewardsActivityEntry[] }, { activitySource: ActivitySource[] }>({
      query: (params) => ({
        method: 'get',
        url: '/loyalty/points/activity',
        auth: true,
        params,
        paramsSerializer: repeatKeys,
        svc: Svc.Loyalty,
        schema: s.object({ entries: s.withDefault(s.list(entrySchema), []) }),
      }),
      // Whatever changes a balance also adds an entry.
      providesTags: [
        ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
        ZelkApiSliceTags.LOYALTY_CREDITS,
        ZelkApiSliceTags.ZELK_CASH,
      ],
    }),
  }),
});
