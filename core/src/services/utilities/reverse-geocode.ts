import type { PlaceSuggestion } from '@core/features/places/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface GeocodedAddress {
  fullAddress?: string;
  streetAddress?: { name?: string };
  neighborhood?: { name?: string };
}

interface ReverseGeocodeRequest {
  coordinates: { latitude: number; longitude: number };
  type: 'place';
}

interface AddressAutocompleteRequest {
  query: string;
  sessionToken: string;
  limit: number;
  /** Place types, separated by commas. */
  types?: string;
  /** A two-letter code. */
  country?: string;
  /** "longitude,latitude": nearer places come first. */
  proximity?: string;
}

export interface LocationDetails {
  neighborhood?: string;
  city?: string;
  stateCode?: string;
  timeZone?: string;
}

const namedSchema = s.optional(s.object<{ name?: string }>({ name: s.optional(s.string) }));

const geocodeSchema = s.object<{ address?: GeocodedAddress }>({
  address: s.optional(
    s.object({ fullAddress: s.optional(s.string), streetAddress: namedSchema, neighborhood: namedSchema }),
  ),
});

const reverseGeocodeApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getReverseGeocode: build.query<{ address?: GeocodedAddress }, ReverseGeocodeRequest>({
      query: ({ coordinates, type }) => ({
        method: 'get',
        url: path`/public/location/reverse-geocode`,
        params: { ...coordinates, type },
        auth: false,
        svc: Svc.Location,
        schema: geocodeSchema,
      }),
    }),
    getSearchAddressAutocomplete: build.query<{ suggestions: PlaceSuggestion[] }, AddressAutocompleteRequest>({
      query: (request) => ({
        method: 'get',
        url: path`/public/location/autocomplete`,
        params: { ...request },
        auth: false,
        svc: Svc.Location,
        schema: s.object({ suggestions: s.withDefault(s.array(s.object({ name: s.string })), []) }),
      }),
    }),
    getLocationDetails: build.query<LocationDetails, Pick<ReverseGeocodeRequest, 'coordinates'>>({
      query: ({ coordinates }) => ({
        method: 'get',
        url: path`/public/location/details`,
        params: { ...coordinates },
        auth: false,
        svc: Svc.Location,
      }),
    }),
  }),
});

export const {
  useGetReverseGeocodeQuery,
  useLazyGetReverseGeocodeQuery,
  useGetSearchAddressAutocompleteQuery,
  useGetLocationDetailsQuery,
} = reverseGeocodeApi;
