/*
 * Connects HTTP calls about helicopter flights, bookings, changes and cancellations to the sibling
 * modules that do the work. Bodies are described by zod schemas attached to the routes, while
 * query values are parsed inside a handler or passed on as strings. A handler takes the world and,
 * where it matters, the member's id from the exchange and hands them on with the rest. The market
 * route alone writes state directly here: it edits the object that `helicopters` returns.
 */
import type { BladeBookingRequest, BladeChangeRequest } from '@travel/blade/types';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { parse } from '../loyalty/routes.ts';
import {
  bookBlade,
  cancelBlade,
  changeBlade,
  findByKey,
  quoteCancellation,
  quoteChange,
  requireBooking,
  toDetails,
} from './bookings.ts';
import { faresOf, quoteOf } from './fares.ts';
import { findFlight, helicopters, searchFlights } from './network.ts';
import { freeFlightsOf } from './payments.ts';

/**
 * Coerced because query values are strings. A missing count fails as well: null from `query.get`
 * becomes 0, below the minimum, and undefined becomes NaN.
 */
const seats = z.coerce.number().int().min(1).max(6);

/**
 * Strict, so a query parameter that isn't listed is an error instead of being ignored. The time
 * may have a one-digit hour: both 9:05 and 09:05 match.
 */
const searchQuery = z.strictObject({
  regionName: z.string().min(1),
  airport: z.string().length(3),
  direction: z.enum(['CITY', 'AIRPORT']),
  date: z.iso.date(),
  time: z.string().regex(/^\d{1,2}:\d{2}$/),
  passengers: seats,
});

/** The pilot balances the aircraft, so a weight of 0 is a mistake. */
const passenger = z.strictObject({
  name: z.string().min(1),
  title: z.string().optional(),
  firstName: z.string().min(1),
  middleName: z.string().optional(),
  lastName: z.string().min(1),
  birthday: z.iso.date().optional(),
  gender: z.enum(['male', 'female']).optional(),
  weight: z.number().positive(),
  weightUnit: z.enum(['POUNDS', 'KILOGRAMS']),
  phone: z.string(),
  email: z.string(),
  hasAllergies: z.boolean().optional(),
  allergyNotes: z.string().optional(),
});
/**
 * The list sits inside an object with a key of the same name, so the first traveler in a booking
 * body is `passengers.passengers[0]`.
 */
const passengers = z.strictObject({ passengers: z.array(passenger).min(1) });

/**
 * Zero is refused here and for points: a tender that isn't used must be left out of the body, not
 * sent as 0.
 */
const amount = z.number().positive();
const points = z.number().int().positive();

/**
 * The total may be 0 although no tender may. `rodedizaCreditUsed` is either true or absent; an
 * explicit false fails.
 */
const bookingBody = z.strictObject({
  publishedFareId: z.string(),
  fareClassId: z.string(),
  quantity: z.number().int().min(1),
  amountInUSD: z.number().nonnegative(),
  cardId: z.string().optional(),
  passengers,
  selectedUpgrades: z.array(z.strictObject({ upgradeId: z.string(), quantity: z.number().int().positive() })),
  points: points.optional(),
  zelkCashUsed: amount.optional(),
  rodedizaCreditUsed: z.literal(true).optional(),
  rodedizaCreditInstanceId: z.string().optional(),
  bladeCreditAmount: amount.optional(),
  tripId: z.string().optional(),
  address: z.string().optional(),
  luggagePolicy: z.string(),
  airline: z.string().optional(),
  flightNumber: z.string().optional(),
});

/**
 * Optional in itself, so both bodies that use it accept a request without a choice and pass
 * undefined on.
 */
const refundMethod = z.enum(['ORIGINAL_PAYMENT', 'BLADE_CREDIT']).optional();

const changeBody = z.strictObject({
  orderId: z.string(),
  newPublishedFareId: z.string(),
  idempotencyKey: z.string(),
  fareClassId: z.string().optional(),
  refundMethod,
  cardId: z.string().optional(),
  points: points.optional(),
  bladeCreditAmount: amount.optional(),
  passengers: passengers.optional(),
});

const marketBody = z.strictObject({
  /** Percent on top of all fares. */
  fareChange: z.number().optional(),
  soldOutFlightId: z.string().optional(),
});

/**
 * A plain object, since the strict schema checks its keys. If a parameter is repeated, its last
 * value counts.
 */
const queryOf = ({ query }: Exchange) => Object.fromEntries(query);

export const bladeRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/travel/blade/flights',
    // Each flight found is priced for the whole party, with the same passenger count that the
    // search used.
    handle(exchange) {
      const search = parse(searchQuery, queryOf(exchange));
      return searchFlights(exchange.world, search).map((product) => ({
        product,
        fareClasses: faresOf(product, search.passengers),
      }));
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/blade/flights/:publishedFareId',
    handle({ world, memberId, params, query }) {
      const flight = findFlight(world, params.publishedFareId ?? '');
      const count = parse(seats, query.get('passengers'));
      // Too few seats gets the same answer as an unknown id: with 3 seats left, a party of 3 gets
      // a quote and a party of 4 gets the 404.
      if (!flight || flight.seatsLeft < count) {
        throw decline('FLIGHT_UNAVAILABLE', 'This flight is no longer available. Please choose another.', 404);
      }
      return quoteOf(
        flight,
        count,
        freeFlightsOf(world, memberId).map(({ id }) => id),
      );
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/blade/bookings',
    body: bookingBody,
    handle: ({ world, memberId, headers, body }: Exchange<BladeBookingRequest>) =>
      bookBlade(world, memberId, idempotencyKeyOf(headers, body), body),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/blade/bookings',
    handle: ({ world, memberId, query }) => findByKey(world, memberId, query.get('idempotencyKey') ?? ''),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/blade/bookings/:orderId',
    // The lookup takes the member's id along with the order's, and its result is what gets turned
    // into details.
    handle: ({ world, memberId, params }) => toDetails(world, requireBooking(world, memberId, params.orderId ?? '')),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/blade/bookings/:orderId/change-quote',
    handle({ world, memberId, params, query }) {
      // `get` returns null for a missing parameter; the quote takes undefined for no fare class.
      const fareClassId = query.get('fareClassId') ?? undefined;
      return quoteChange(world, memberId, params.orderId ?? '', query.get('newPublishedFareId') ?? '', fareClassId);
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/blade/changes',
    body: changeBody,
    handle: ({ world, memberId, body }: Exchange<BladeChangeRequest>) => changeBlade(world, memberId, body),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/blade/bookings/:orderId/cancellation-quote',
    handle: ({ world, memberId, params }) => quoteCancellation(world, memberId, params.orderId ?? ''),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/travel/blade/bookings/:orderId/cancellation',
    body: z.strictObject({ refundMethod }),
    handle: ({ world, memberId, params, body }: Exchange<{ refundMethod?: z.infer<typeof refundMethod> }>) =>
      cancelBlade(world, memberId, params.orderId ?? '', body.refundMethod),
  },
  {
    host: 'partner',
    method: 'POST',
    path: '/helicopters/market',
    testOnly: true,
    body: marketBody,
    handle({ world, body }: Exchange<z.infer<typeof marketBody>>) {
      const state = helicopters(world);
      // Compared with undefined so that 0 can take an earlier change back. The value replaces the
      // last one: 10 and then 5 leaves 5.
      if (body.fareChange !== undefined) state.fareChange = body.fareChange;
      // Ids add up over several calls, a repeated one changes nothing, and this route removes
      // none.
      if (body.soldOutFlightId) state.soldOutFlightIds.add(body.soldOutFlightId);
    },
  },
];
