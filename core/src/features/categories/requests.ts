import type { Point } from '@core/features/location/distance';
import type { ZelkCategory } from '@core/features/placements/types';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { MerchantAiSummary, SearchInterpretation } from './types';

export interface InterpretationRequest {
  query: string;
  /** Without it, the service works out which category the text is about. */
  category?: ZelkCategory;
  coordinates?: Point;
  /** For words such as "tonight", where `coordinates` don't say whose evening is meant. */
  timeZone: string;
}

export interface MerchantSummariesRequest {
  merchantIds: string[];
  /** The search that the summaries should speak to. */
  query: string;
}

const post = { auth: true, method: 'post', svc: Svc.MemberMarketplace } as const;
const interpretation = s.object({ filters: s.object({}) });

export const { useSearchInterpretationMutation, useOmnisearchInterpretationMutation, useMerchantSummariesMutation } =
  zelkApiSlice.injectEndpoints({
    endpoints: (build) => ({
      searchInterpretation: build.mutation<SearchInterpretation, InterpretationRequest>({
        query: (body) => ({
          ...post,
          url: '/interpretation/search',
          operationId: 'searchInterpretation',
          body: { ...body },
          schema: interpretation,
        }),
      }),

      omnisearchInterpretation: build.mutation<SearchInterpretation, InterpretationRequest>({
        query: (body) => ({
          ...post,
          svc: Svc.Omnisearch,
          url: '/omnisearch/interpretation/search',
          operationId: 'omnisearchInterpretation',
          body: { ...body },
          schema: interpretation,
        }),
      }),

      merchantSummaries: build.mutation<{ summaries: Record<string, MerchantAiSummary> }, MerchantSummariesRequest>({
        query: (body) => ({
          ...post,
          url: '/ai/merchant-summaries',
          operationId: 'merchantSummaries',
          body: { ...body },
          schema: s.object({ summaries: s.object({}) }),
        }),
      }),
    }),
  });
