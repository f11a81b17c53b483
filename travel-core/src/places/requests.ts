import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { PlaceDetails, PublicPlaceSuggestion } from './types';

interface PlaceQuery {
  query: string;
  /** One token spans the searches of an entry and the details look-up that ends it. */
  sessionToken: string;
  includedPrimaryTypes?: string[];
}

const publicApi = { svc: Svc.Location, auth: false } as const;

/** The place search for trips and ground transport. It works without signing in. */
export const placesApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getPublicAddressAutocomplete: build.query<{ suggestions: PublicPlaceSuggestion[] }, PlaceQuery>({
      query: (body) => ({
        ...publicApi,
        method: 'post',
        url: path`/public/places/autocomplete`,
        body: { ...body },
        schema: s.object({ suggestions: s.withDefault(s.list(s.object<PublicPlaceSuggestion>({})), []) }),
      }),
    }),
    getPublicPlaceDetails: build.query<PlaceDetails, { placeId: string; sessionToken?: string }>({
      query: ({ placeId, sessionToken }) => ({
        ...publicApi,
        method: 'get',
        url: path`/public/places/details/${placeId}`,
        ...(sessionToken && { params: { sessionToken } }),
        schema: s.object<PlaceDetails>({ timeZoneId: s.dispensable(s.timeZone) }),
      }),
    }),
  }),
});

export const {
  useGetPublicAddressAutocompleteQuery,
  useLazyGetPublicAddressAutocompleteQuery,
  useLazyGetPublicPlaceDetailsQuery,
} = placesApi;
