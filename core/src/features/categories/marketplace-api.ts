import type { ZelkCategory } from '@core/features/placements/types';
import { registerQueryService } from '@core/features/store/registry';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { createApi } from '@core/services-query/create-api';
import { Svc } from '@core/services-query/svc';

interface HeadlineRequest {
  category: ZelkCategory;
  neighborhood?: string;
  timeZone: string;
}

const post = { auth: true, method: 'post', svc: Svc.MemberMarketplace } as const;

export const marketplaceApi = createApi({
  reducerPath: 'marketplaceApi',
  baseQuery,
  endpoints: (build) => ({
    getAiHeadline: build.query<{ headline: string }, HeadlineRequest>({
      query: (body) => ({ ...post, url: '/ai/headline', body: { ...body }, schema: s.object({ headline: s.string }) }),
    }),
    /** A screen as the service describes it. */
    getSduiScreen: build.query<unknown, { screenId: string }>({
      query: (body) => ({ ...post, url: '/sdui/screens', body }),
    }),
  }),
});

registerQueryService(marketplaceApi);

export const { useGetAiHeadlineQuery, useLazyGetAiHeadlineQuery, useGetSduiScreenQuery, useLazyGetSduiScreenQuery } =
  marketplaceApi;
