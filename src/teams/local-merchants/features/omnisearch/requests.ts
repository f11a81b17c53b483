import type { OmnisearchMerchantResult } from '@core/features/placements/omnisearch-merchant';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface SearchLocation {
  lat: number;
  lng: number;
}

export interface OmnisearchRequest {
  query: string;
  location: SearchLocation;
  pageSize?: number;
  searchId?: string;
}

export interface OmnisearchResponse {
  results?: { merchants?: OmnisearchMerchantResult[] };
  /** What the service searched around. */
  searchLocationAnchor?: { type?: string };
}

/** Tells the service which result was picked, so that it can rank better. */
export interface SearchEvent {
  eventType: 'result-click';
  searchId?: string;
  merchantId: string;
  position: number;
}

const DEFAULT_PAGE_SIZE = 3;

const merchants = s.list(s.object({ id: s.string, category: s.optional(s.string) }));

const post = { auth: true, method: 'post', svc: Svc.Omnisearch } as const;

export const { useOmnisearchQuery, useLazyOmnisearchQuery, useLogVAISEventMutation } = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    omnisearch: build.query<OmnisearchResponse, OmnisearchRequest>({
      query: ({ query, location, pageSize = DEFAULT_PAGE_SIZE, searchId }) => ({
        ...post,
        url: '/omnisearch',
        body: { query, location, pageSize, ...(searchId && { searchId }) },
        schema: s.object({ results: s.optional(s.object({ merchants: s.optional(merchants) })) }),
      }),
      // The id only labels a search; it doesn't change the results.
      serializeQueryArgs: ({ endpointName, queryArgs: { query, location, pageSize = DEFAULT_PAGE_SIZE } }) =>
        `${endpointName}(${JSON.stringify({ query, location, pageSize })})`,
      keepUnusedDataFor: 300,
    }),

    logVAISEvent: build.mutation<unknown, SearchEvent>({
      query: (event) => ({ ...post, url: '/v1/vais-events', body: { ...event } }),
    }),
  }),
});
