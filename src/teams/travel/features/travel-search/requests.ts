import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { AirportOrAreaItem } from '@travel/flights/airports';
import type { AirportLounges, AirportLoungesRequest, Lounge, OpeningHours } from '@travel/lounges/types';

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

const airportFields = s.object<NearbyAirport>({ iataCode: s.string, name: s.string });

/** The airport of some lounges may come without an id. */
const airportSchema: s.Schema<NearbyAirport> = (value, path) => {
  const airport = airportFields(value, path);
  return { ...airport, id: airport.id ?? airport.iataCode };
};

const loungeSchema = s.object<Lounge>({
  name: s.string,
  openingHours: s.withDefault(s.list(s.object<OpeningHours>({ days: s.string, hours: s.string })), []),
  facilities: s.withDefault(s.array(s.string), []),
  images: s.withDefault(s.list(s.object<{ url: string }>({ url: s.string })), []),
});

export const airportsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getAirports: build.query<AirportsResponse, AirportsRequest>({
      query: (request) => ({
        method: 'get',
        url: path`/public/airports/autocomplete`,
        params: { ...request },
        svc: Svc.Loyalty,
        operationId: 'getAirports',
        schema: s.object<AirportsResponse>({ airports: s.optional(s.list(airportSchema)) }),
      }),
    }),
    getAirportLounges: build.query<AirportLounges, AirportLoungesRequest>({
      query: (params) => ({
        method: 'get',
        url: path`/public/airports/lounges`,
        params: { ...params },
        svc: Svc.Loyalty,
        operationId: 'getAirportLounges',
        schema: s.counted(
          'lounges',
          s.object<AirportLounges>({
            airport: s.dispensable(airportSchema),
            lounges: s.withDefault(s.list(loungeSchema), []),
          }),
        ),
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
