/*
 * Lets a member list trips, merge one into another and hand one to an advisor. The two changes are
 * made on the stored trips in place and answer with an empty object; the next listing works out
 * the records from them. A merged trip's id still leads to the trip it became part of, which the
 * merge has to tell apart from a direct match.
 */
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { tripRecordsOf } from './records.ts';
import { includeTravelers, joinDays, requireTrip } from './trips.ts';

const mergeBody = z.strictObject({ targetTripId: z.string() });

export const tripRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/travel/trips',
    handle: ({ world, memberId }) => ({ trips: tripRecordsOf(world, memberId) }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/trips/:tripId/merge',
    body: mergeBody,
    handle({ world, memberId, params, body }: Exchange<z.infer<typeof mergeBody>>) {
      const source = requireTrip(world, memberId, params.tripId ?? '');
      const target = requireTrip(world, memberId, body.targetTripId);
      // With A already merged into B, A into B finds B twice and is answered as done, whereas B
      // into B is refused.
      if (source === target) {
        // Sent again after its answer was lost.
        if (params.tripId !== target.id) return {};
        throw refuse({ status: 422, code: 'SAME_TRIP', message: 'Choose another trip to merge into.' });
      }
      // Without this, the trip that it became a part of would go along.
      if (source.id !== params.tripId) {
        const message = `This trip is already part of your ${source.place} trip.`;
        throw refuse({ status: 409, code: 'TRIP_ALREADY_MERGED', message });
      }
      // Building the records also brings the stored days of the member's open trips up to date, so
      // this has to run before the days are joined.
      const { status } = tripRecordsOf(world, memberId).find(({ id }) => id === source.id) ?? {};
      // On the days of a canceled trip nothing happens.
      if (status !== 'CANCELLED') {
        const days = joinDays(target, source);
        // Joined days count as planned if either trip had a plan; otherwise the last part is falsy
        // and `Object.assign` skips it.
        Object.assign(target, days, (target.plannedDays || source.plannedDays) && { plannedDays: days });
        includeTravelers(target, source.travelers);
      }
      if (source.managedBy === 'ADVISOR') {
        target.managedBy = 'ADVISOR';
        target.advisorSince ??= source.advisorSince;
      }
      // Bookings keep their old `tripId`; this link alone makes them count for the target.
      source.mergedInto = target.id;
      return {};
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/trips/:tripId/advisor',
    body: z.strictObject({}),
    handle({ world, memberId, params }) {
      const trip = requireTrip(world, memberId, params.tripId ?? '');
      trip.managedBy = 'ADVISOR';
      // Keeps the first time, so a repeated request doesn't start the advisor's work anew.
      trip.advisorSince ??= world.now().getTime();
      return {};
    },
  },
];
