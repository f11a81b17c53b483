import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { CollectionRecord } from './types';

const collectionsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getCollections: build.query<{ collections: CollectionRecord[] }, { location: unknown }>({
      query: ({ location }) => ({
        method: 'get',
        url: '/listing/collections',
        params: { location: typeof location === 'string' ? location : JSON.stringify(location) },
        auth: true,
        svc: Svc.Listing,
        schema: s.object({ collections: s.list(s.object({})) }),
      }),
    }),
  }),
});

export const { useGetCollectionsQuery } = collectionsApi;
