import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { AirportOrAreaItem } from '@travel/flights/airports';

export interface NearbyAirport extends AirportOrAreaItem {
  /** Only in an answer for a position. */
  distanceInMiles?: number;
}

export interface AirportsRequest {
  query: string;
  limit?: number;
  lounges_only?: boolean;
  latitude?: number;
  longitude?: number;
}

interface AirportsResponse {
  airports?: NearbyAirport[];
}

const airportSchema = s.object<NearbyAirport>({ id: s.string, iataCode: s.string, name: s.string });

export const airportsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getAirports: build.query<AirportsResponse, AirportsRequest>({
      query: (request) => ({
        method: 'get',
        url: path`/public/airports/autocomplete`,
        params: { ...request },
        svc: Svc.Loyalty,
        operationId: 'getAirports',
        schema: s.object<AirportsResponse>({ airports: s.optional(s.array(airportSchema)) }),
      }),
    }),
    /** The lounge screens declare what they ask for and read. */
    getAirportLounges: build.query<unknown, object>({
      query: (params) => ({
        method: 'get',
        url: path`/public/airports/lounges`,
        params: { ...params },
        svc: Svc.Loyalty,
        operationId: 'getAirportLounges',
      }),
    }),
  }),
});

export const {
  useGetAirportsQuery,
  useLazyGetAirportsQuery,
  useGetAirportLoungesQuery,
  useLazyGetAirportLoungesQuery,
} = airportsApi;
