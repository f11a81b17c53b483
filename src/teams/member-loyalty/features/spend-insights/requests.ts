import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';

/** All spend is in dollars. */
export interface SpendInsights {
  /** `month` is its first day. */
  history: { month?: string; spend: number; pointsEarned: number }[];
  categories: { category: string; percentage: number; spend?: number }[];
  merchants: { merchantName?: string; logoUrl?: string; spend?: number }[];
}

const amount = s.withDefault(s.number, 0);

/** A member who has spent nothing may have no list. */
const listOf = <Item>(item: s.Schema<Item>) => s.withDefault(s.list(item), []);

export const { useGetSpendInsightsQuery } = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getSpendInsights: build.query<SpendInsights, { months: number; includeHousing: boolean }>({
      query: (params) => ({
        method: 'get',
        url: '/loyalty/spend-insights',
        auth: true,
        params,
        svc: Svc.Loyalty,
        schema: s.object({
          // Added up, so none may be left out.
          history: s.withDefault(
            s.array(s.object({ month: s.dispensable(s.dateString), spend: amount, pointsEarned: amount })),
            [],
          ),
          categories: listOf(s.object({ category: s.string, percentage: amount, spend: s.optional(s.number) })),
          merchants: listOf(s.object({ spend: s.optional(s.number) })),
        }),
      }),
      providesTags: [ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS],
    }),
  }),
});
