import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { getTravelRetryConfig } from '@core/services/errors/travel-retry';
import { path } from '@core/services/network/path';
import { sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import type { ApiRequestArgs } from '@core/services-query/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { isInactiveBookingStatus } from '@travel/bookings/status';
import type { FlightLookupRequest } from '@travel/itinerary/flight-lookup';
import { readTrip } from '@travel/trips/requests';
import type { TripFlightBooking, TripFlightSlice } from '@travel/trips/types';

type ImportRequest = Required<FlightLookupRequest> & { tripId: string };

function hasFlight({ status, slices }: TripFlightBooking, wanted: Omit<ImportRequest, 'tripId'>): boolean {
  const { airline, flightNumber, departureDate, origin, destination } = wanted;
  const isWanted = ({ segments, ...slice }: TripFlightSlice) =>
    slice.origin === origin &&
    slice.destination === destination &&
    segments[0]?.airlineCode === airline &&
    Number(segments[0].flightNumber) === Number(flightNumber) &&
    segments[0].departureTime?.slice(0, 10) === departureDate;
  return !isInactiveBookingStatus(status) && (slices ?? []).some(isWanted);
}

export const importApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['FlightBookings'] }).injectEndpoints({
  endpoints: (build) => ({
    /** Adds a flight that was booked elsewhere. Repeating the request adds no second one. */
    importFlight: build.mutation<unknown, ImportRequest>({
      queryFn({ tripId, ...body }, _api, _options, send) {
        const request: ApiRequestArgs = {
          svc: Svc.Travel,
          auth: true,
          method: 'post',
          url: path`/travel/trips/${tripId}/imported-flights`,
          body,
          ...getTravelRetryConfig({ retryCount: 2 }),
        };
        return sendChange<unknown>(send, request, async () => {
          const trip = await readTrip(send, tripId);
          return trip?.flightBookings?.some((booking) => hasFlight(booking, body)) && { data: null };
        });
      },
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
