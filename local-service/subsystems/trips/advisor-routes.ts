/*
 * Maps requests under /travel/trips to the functions that plan trips, hold the chat and handle
 * reviews. Routes below a single trip resolve it through tripOf first, so requireTrip has its say
 * before anything else is read or changed. Planning has logic of its own: it checks destination,
 * airport and dates before it touches a trip, then reuses or creates one and may hand it to an
 * advisor. The strict zod objects define the bodies and, through z.infer, the types that the
 * handlers read.
 */
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { airportsOf } from '../airports/directory.ts';
import {
  adviseOnPlan,
  readChat,
  receiveMessage,
  refreshSavedItem,
  reviewActivity,
  reviewSavedItem,
} from './advisor.ts';
import { cityOfSearchId } from './advisor-options.ts';
import { tripRecordsOf } from './records.ts';
import { createTrip, findSameTrip, openTripsOf, requireTrip } from './trips.ts';

/**
 * The message for INVALID_DATES spells out this number, so change both together.
 */
const MAX_NIGHTS = 30;

const reviewBody = z.strictObject({
  state: z.enum(['USER_REVIEW', 'USER_ACCEPTED', 'USER_REJECTED']).optional(),
  userNote: z.string().max(1000).optional(),
});

/**
 * Trimming comes before the length check, so a message of spaces alone is refused.
 */
const messageBody = z.strictObject({ messageId: z.uuid(), text: z.string().trim().min(1) });

const planBody = z.strictObject({
  /** An airport's code. */
  origin: z.string(),
  /** The id of a destination suggestion. */
  destination: z.string(),
  departureDate: z.iso.date(),
  returnDate: z.iso.date(),
  travelers: z.strictObject({
    numAdults: z.number().int().min(1).max(9),
    childrenAges: z.array(z.number().int().min(0).max(17)).max(8),
  }),
  managedBy: z.enum(['ADVISOR', 'MEMBER']),
});

function planTrip({ world, memberId, body }: Exchange<z.infer<typeof planBody>>) {
  const { origin, destination, departureDate, returnDate, travelers, managedBy } = body;
  const city = cityOfSearchId(destination);
  if (!city) throw decline('DESTINATION_NOT_FOUND', 'We don’t know this destination yet.');
  if (airportsOf(origin).length === 0) throw decline('ORIGIN_NOT_FOUND', 'We don’t know this airport.');
  const nights = (Date.parse(returnDate) - Date.parse(departureDate)) / DAY_MS;
  // Allowing yesterday's UTC date keeps today open to members west of Greenwich, whose evening
  // already falls on the next UTC day.
  const yesterday = new Date(world.now().getTime() - DAY_MS).toISOString().slice(0, 10);
  if (nights < 1 || nights > MAX_NIGHTS || departureDate < yesterday) {
    throw decline('INVALID_DATES', 'Choose dates in the future, up to 30 nights apart.');
  }
  const plannedDays = { startDate: departureDate, endDate: returnDate };
  const journey = { place: city.name, countryCode: city.country.code, travelers, ...plannedDays };
  // Sending a matching plan again updates the open trip instead of adding a second one.
  const trip = findSameTrip(openTripsOf(world, memberId), journey) ?? createTrip(world, memberId, journey);
  // The plan takes the place of a former one.
  Object.assign(trip, { travelers, plannedDays });
  // What is booked stays a part of the trip, whose days are worked out when it is read.
  tripRecordsOf(world, memberId);
  // A trip that already has an advisor gets new advice even when the request says MEMBER.
  if ([managedBy, trip.managedBy].includes('ADVISOR')) adviseOnPlan(world, trip, origin);
  return { tripId: trip.id };
}

const tripOf = ({ world, memberId, params }: Exchange<never>) => requireTrip(world, memberId, params.tripId ?? '');

const api = { host: 'api' } as const;

/** Planning a trip, its proposal and the chat with its advisor. */
export const advisorRoutes: Route[] = [
  { ...api, method: 'POST', path: '/travel/trips', body: planBody, handle: planTrip },
  {
    ...api,
    method: 'GET',
    path: '/travel/trips/:tripId/messages',
    // A missing, zero or unreadable pageSize becomes 15, and other values are held between 1 and
    // 50: 200 gives 50, and -3 gives 1.
    handle: (exchange) =>
      readChat(exchange.world, tripOf(exchange), {
        pageSize: Math.min(50, Math.max(1, Number(exchange.query.get('pageSize')) || 15)),
        before: exchange.query.get('before') ?? undefined,
      }),
  },
  {
    ...api,
    method: 'POST',
    path: '/travel/trips/:tripId/messages',
    body: messageBody,
    handle: (exchange: Exchange<z.infer<typeof messageBody>>) =>
      receiveMessage(exchange.world, tripOf(exchange as never), exchange.body),
  },
  {
    ...api,
    method: 'GET',
    path: '/travel/trips/:tripId/saved-items/:savedItemId',
    handle: (exchange) => refreshSavedItem(exchange.world, tripOf(exchange), exchange.params.savedItemId ?? ''),
  },
  {
    ...api,
    method: 'POST',
    path: '/travel/trips/:tripId/saved-items/:savedItemId/review',
    body: reviewBody,
    handle: (exchange: Exchange<z.infer<typeof reviewBody>>) =>
      reviewSavedItem(exchange.world, tripOf(exchange as never), exchange.params.savedItemId ?? '', exchange.body),
  },
  {
    ...api,
    method: 'POST',
    path: '/travel/trips/:tripId/activities/:activityId/review',
    body: reviewBody,
    handle: (exchange: Exchange<z.infer<typeof reviewBody>>) =>
      reviewActivity(exchange.world, tripOf(exchange as never), exchange.params.activityId ?? '', exchange.body),
  },
];
