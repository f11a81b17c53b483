/*
 * Connects HTTP requests for chauffeur rides to the functions that price, book, cancel and
 * describe them. Routes on the 'api' host serve the member, and those with a booking id in the
 * path look the booking up by member first. The two 'partner' routes are marked testOnly and
 * change the rides or the market that pricing reads. Handlers hold no state of their own: they
 * work on the world that comes with each exchange.
 */
import type { BlacklaneCheckoutData } from '@travel/blacklane/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { requirePickupTime } from '../rides/book.ts';
import {
  advance,
  blacklaneBookingsOf,
  bookChauffeur,
  cancelByDriver,
  cancelChauffeur,
  cancellationFor,
  chauffeurBookings,
  rejectRide,
  requireBooking,
  toDetails,
} from './bookings.ts';
import { toRideStatus } from './chauffeurs.ts';
import { market, priceRide, type RideEnd } from './fares.ts';
import { type BookingBody, bookingBody, marketBody, type SearchBody, searchBody } from './schemas.ts';

/**
 * Leaves out the city, which pricing needs but the response does not carry, and omits the optional
 * keys instead of sending them empty.
 */
const toRideEnd = ({ airportIata, address, latitude, longitude, placeId }: RideEnd) => ({
  ...(airportIata && { airportIata }),
  address,
  latitude,
  longitude,
  ...(placeId && { placeId }),
});

function search({ world, body }: Exchange<SearchBody>): BlacklaneCheckoutData {
  // The schema asks for an offset in the time, so this instant does not depend on the server's
  // time zone.
  const pickupAt = Date.parse(body.scheduledPickupTime);
  requirePickupTime(world, pickupAt);
  const { pickup, dropoff, vehicleOptions, vatLookup } = priceRide(world, body);
  // The body is spread first so that the resolved ends and time zone replace the raw ones from the
  // request.
  return {
    trip: {
      ...body,
      pickupTimezone: body.pickupTimezone ?? pickup.city?.timeZone,
      pickup: toRideEnd(pickup),
      dropoff: dropoff && toRideEnd(dropoff),
      isAirportTrip: Boolean(pickup.airportIata || dropoff?.airportIata),
    },
    vehicleOptions,
    vatLookup,
    cancellationPolicy: cancellationFor(body.serviceType, pickupAt, world.now().getTime()),
  };
}

/** With a key: what became of a booking whose response was lost. */
function listBookings({ world, memberId, query }: Exchange) {
  const key = query.get('idempotencyKey');
  if (!key) return blacklaneBookingsOf(world, memberId);
  // The key is matched together with the member, so the same key from someone else finds nothing.
  // An empty list means that no booking of this member carries it.
  return chauffeurBookings(world)
    .filter((booking) => booking.memberId === memberId && booking.key === key)
    .map((booking) => toDetails(world, booking));
}

const bookingOf = ({ world, memberId, params }: Exchange) => requireBooking(world, memberId, params.bookingId ?? '');

/**
 * The keys double as the action names that the dispatch route accepts, so a new entry here also
 * widens its schema.
 */
const DISPATCH = { advance, cancel: cancelByDriver, reject: rejectRide };
type DispatchAction = keyof typeof DISPATCH;

const BOOKINGS = '/travel/blacklane/bookings';

export const chauffeurRoutes: Route[] = [
  { host: 'api', method: 'POST', path: '/travel/blacklane/search', body: searchBody, handle: search },
  { host: 'api', method: 'GET', path: BOOKINGS, handle: listBookings },
  {
    host: 'api',
    method: 'POST',
    path: BOOKINGS,
    body: bookingBody,
    handle: ({ world, memberId, headers, body }: Exchange<BookingBody>) =>
      bookChauffeur(world, memberId, idempotencyKeyOf(headers, body), body),
  },
  {
    host: 'api',
    method: 'GET',
    path: `${BOOKINGS}/:bookingId`,
    handle: (exchange) => toDetails(exchange.world, bookingOf(exchange)),
  },
  {
    host: 'api',
    method: 'GET',
    path: `${BOOKINGS}/:bookingId/ride`,
    handle: (exchange) => toRideStatus(exchange.world, bookingOf(exchange)),
  },
  {
    host: 'api',
    method: 'POST',
    path: `${BOOKINGS}/:bookingId/cancel`,
    body: z.strictObject({ policyType: z.string() }),
    handle: (exchange: Exchange<{ policyType: string }>) => {
      // The booking is looked up once, and the details are built from that object after the
      // cancellation has run.
      const booking = bookingOf(exchange);
      cancelChauffeur(exchange.world, booking, exchange.body.policyType);
      return toDetails(exchange.world, booking);
    },
  },
  {
    // The partner's dispatch desk: how a test moves the latest ride on, has its chauffeur cancel, or lets its booking fail.
    host: 'partner',
    method: 'POST',
    path: '/chauffeurs/dispatch',
    testOnly: true,
    body: z.strictObject({ action: z.enum(Object.keys(DISPATCH) as DispatchAction[]) }),
    handle: ({ world, body }: Exchange<{ action: DispatchAction }>) => {
      // Takes the last booking in the list, whoever it belongs to. On an empty list at(-1) gives
      // undefined, which becomes the 404 below.
      const latest = chauffeurBookings(world).at(-1);
      if (!latest) throw refuse({ status: 404, code: 'NO_RIDE' });
      DISPATCH[body.action](world, latest);
    },
  },
  {
    host: 'partner',
    method: 'POST',
    path: '/chauffeurs/market',
    testOnly: true,
    body: marketBody,
    handle: ({ world, body }: Exchange<z.infer<typeof marketBody>>) => {
      // Only the fields that were sent are overwritten: { percent: 120 } leaves soldOut and
      // rejectsRides as they were. A new soldOut list replaces the old one and is not merged with
      // it.
      Object.assign(market(world), body);
    },
  },
];
