import { getTravelRetryConfig } from '@core/services/errors/travel-retry';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import type { ApiRequestArgs } from '@core/services-query/types';
import { readTrips, tripsApi } from '@travel/trips/requests';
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

/** A plan may have joined a trip to the same place at that time, which then lasts longer or already has an advisor. */
const includesPlan = ({ destination, departureDate, returnDate, managedBy, status }: Trip, plan: TripPlan) =>
  destination?.searchId === plan.destination &&
  departureDate <= plan.departureDate &&
  returnDate >= plan.returnDate &&
  (plan.managedBy === 'MEMBER' || managedBy === plan.managedBy) &&
  status !== 'CANCELLED';

export const tripPlannerApi = tripsApi.injectEndpoints({
  endpoints: (build) => ({
    /** A plan for the same place and time leads to the same trip, so it can safely be sent again. */
    planTrip: build.mutation<{ tripId?: string }, TripPlan>({
      queryFn(plan, { getState }, _options, send) {
        const { data: known } = tripsApi.endpoints.getTrips.select()(getState() as never);
        // A trip that had these days before can’t tell whether it was changed, such as for more travelers.
        const isPlannedAgain = known?.trips.some((trip) => includesPlan(trip, plan));
        const request: ApiRequestArgs = {
          svc: Svc.Travel,
          auth: true,
          method: 'post',
          url: path`/travel/trips`,
          body: { ...plan },
          schema: s.receipt({ tripId: s.string }),
          ...getTravelRetryConfig({ retryCount: 2 }),
        };
        return sendChange<{ tripId?: string }>(send, request, async () => {
          const trip = !isPlannedAgain && (await readTrips(send)).find((each) => includesPlan(each, plan));
          return trip && { data: { tripId: trip.id } };
        });
      },
      // Also after a failure: the response may have been lost on the way.
      invalidatesTags: [ZelkApiSliceTags.TRIPS],
    }),
  }),
});

export const { usePlanTripMutation } = tripPlannerApi;
