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
  }),
});

export const { useGetReverseGeocodeQuery, useLazyGetReverseGeocodeQuery } = reverseGeocodeApi;
