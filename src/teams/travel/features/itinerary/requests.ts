import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { getTravelRetryConfig } from '@core/services/errors/travel-retry';
import { path } from '@core/services/network/path';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { FlightLookupRequest } from '@travel/itinerary/flight-lookup';

type ImportRequest = Required<FlightLookupRequest> & { tripId: string };

const importApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['FlightBookings'] }).injectEndpoints({
  endpoints: (build) => ({
    /** Adds a flight that was booked elsewhere. Repeating the request adds no second one. */
    importFlight: build.mutation<void, ImportRequest>({
      query: ({ tripId, ...body }) => ({
        svc: Svc.Travel,
        auth: true,
        method: 'post',
        url: path`/travel/trips/${tripId}/imported-flights`,
        body,
        ...getTravelRetryConfig({ retryCount: 2 }),
      }),
      invalidatesTags: [ZelkApiSliceTags.TRIPS, 'FlightBookings'],
    }),
  }),
});

export const { useImportFlightMutation } = importApi;

interface FlightImportConfig {
  flightImages?: { url: string | null }[] | null;
}

const TRIP_CONFIG_FLIGHT_IMPORT_QUERY = graphql<{ tripsConfiguration: FlightImportConfig | null }>(`
  query TripConfigFlightImport { tripsConfiguration { flightImages { url } } }
`);

export function useFlightImportConfig({ skip = false } = {}) {
  const { data, loading, error } = useContentQuery(TRIP_CONFIG_FLIGHT_IMPORT_QUERY, { useCache: true, skip });
  return { flightImportConfig: data?.tripsConfiguration ?? undefined, isLoading: loading, error };
}
