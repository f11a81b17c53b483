import { path } from '@core/services/network/path';
import { RequestPriority } from '@core/services/network/request-priority';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';

/** A scheduled flight. Its times are those on the clocks of its airports. */
export interface FlightImportRoute {
  /** The airline's code, as in "UA". */
  airline?: string;
  /** Without the airline's code. */
  flightNumber?: string;
  origin?: string;
  destination?: string;
  originCity?: string;
  destinationCity?: string;
  departureTime?: string;
  arrivalTime?: string;
}

export interface FlightLookupRequest {
  airline: string;
  flightNumber: string;
  /** In `FLIGHT_IMPORT_DATE_FORMAT`, on the calendar at the departure airport. */
  departureDate: string;
  origin?: string;
  destination?: string;
}

export const flightLookupApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** An unknown flight gives an empty list; a flight with several legs, or a shared number, gives several. */
    getFlightLookup: build.query<{ flights: FlightImportRoute[] }, FlightLookupRequest>({
      query: ({ airline, flightNumber, departureDate, origin, destination }) => ({
        svc: Svc.Travel,
        auth: true,
        method: 'get',
        url: path`/travel/flights/lookup`,
        params: {
          airline,
          flightNumber,
          departureDate,
          ...(origin && { origin }),
          ...(destination && { destination }),
        },
        priority: RequestPriority.HIGH,
        schema: s.object<{ flights: FlightImportRoute[] }>({ flights: s.withDefault(s.list(s.object({})), []) }),
      }),
      providesTags: [ZelkApiSliceTags.LOYALTY_FLIGHTS],
    }),
  }),
});

export const { useGetFlightLookupQuery, useLazyGetFlightLookupQuery } = flightLookupApi;
