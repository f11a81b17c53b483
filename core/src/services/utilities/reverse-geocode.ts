import { path } from '@core/services/network/path';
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

const reverseGeocodeApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getReverseGeocode: build.query<{ address?: GeocodedAddress }, ReverseGeocodeRequest>({
      query: ({ coordinates, type }) => ({
        method: 'get',
        url: path`/public/location/reverse-geocode`,
        params: { ...coordinates, type },
        auth: false,
        svc: Svc.Location,
      }),
    }),
  }),
});

export const { useGetReverseGeocodeQuery, useLazyGetReverseGeocodeQuery } = reverseGeocodeApi;
