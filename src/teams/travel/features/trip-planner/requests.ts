import { getTravelRetryConfig } from '@core/services/errors/travel-retry';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { tripsApi } from '@travel/trips/requests';
import type { ManagedBy, Trip } from '@travel/trips/types';

export interface TripPlan {
  /** An airport's code. */
  origin: string;
  /** The id of a destination suggestion. */
  destination: string;
  departureDate: string;
  returnDate: string;
  travelers: NonNullable<Trip['travelers']>;
  managedBy: ManagedBy;
}

const tripPlannerApi = tripsApi.injectEndpoints({
  endpoints: (build) => ({
    /** A plan for the same place and time leads to the same trip, so it can safely be sent again. */
    planTrip: build.mutation<{ tripId?: string }, TripPlan>({
      query: (body) => ({
        svc: Svc.Travel,
        auth: true,
        method: 'post',
        url: path`/travel/trips`,
        body: { ...body },
        schema: s.receipt({ tripId: s.string }),
        ...getTravelRetryConfig({ retryCount: 2 }),
      }),
      // Also after a failure: the response may have been lost on the way.
      invalidatesTags: [ZelkApiSliceTags.TRIPS],
    }),
  }),
});

export const { usePlanTripMutation } = tripPlannerApi;
