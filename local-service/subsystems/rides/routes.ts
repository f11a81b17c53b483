import type { BookingHandle } from '@core/features/rides/types';
import { z } from 'zod';
import { answer, decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Method, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { parseQuery } from '../town/query.ts';
import { bookRide, cancelRide, deleteRide, requirePickupTime } from './book.ts';
import { advance, type RideBooking, rideBookings } from './bookings.ts';
import { estimateBlacklane, estimateLyft } from './fares.ts';
import { findOffer } from './offers.ts';
import { blacklaneBooking, blacklaneFares, lyftBooking, lyftFareQuery, offerQuery, type RideOrder } from './schemas.ts';
import { pictureOfCar, toBlacklaneRecord, toBookingStatus, toLyftRide, toUserBooking } from './views.ts';

/** The token alone gives access, so a wrong one looks like no booking at all. */
function requireBooking({ world, params, headers }: Exchange): RideBooking {
  const id = (params.bookingId ?? params.rideId ?? '').replace(/^ride-/, '');
  const booking = rideBookings(world).find((known) => known.id === id && !known.isDeleted);
  if (!booking || booking.token !== headers['x-zelk-booking-token']) {
    throw decline('NOT_FOUND', 'We couldn’t find this ride.', 404);
  }
  return booking;
}

const withToken = (method: Method, path: string, answer: (world: World, booking: RideBooking) => unknown): Route => ({
  host: 'api',
  method,
  path,
  auth: false,
  handle: (exchange) => answer(exchange.world, requireBooking(exchange)),
});

/** A used invitation leads its member to the ride. */
function bookingWith(world: World, memberId: string, code: string): BookingHandle | undefined {
  const own = rideBookings(world).find(
    (ride) => ride.memberId === memberId && ride.offerCode === code && !ride.canceledBy,
  );
  return own && { bookingId: own.id, bookingToken: own.token };
}

function getOffer({ world, query, memberId }: Exchange) {
  const { rideshareOfferCode: code, merchantId } = parseQuery(offerQuery, query);
  const offer = findOffer(world, { code, merchantId });
  if (!offer && !merchantId) throw decline('OFFER_NOT_FOUND', 'We couldn’t find this ride offer.', 404);
  if (offer?.status !== 'redeemed' || !memberId) return offer ?? null;
  return { ...offer, booking: bookingWith(world, memberId, offer.rideshareOfferCode) };
}

function getLyftFares({ world, query }: Exchange) {
  const asked = parseQuery(lyftFareQuery, query);
  requirePickupTime(world, asked.pickupTimeMs);
  const fareEstimates = estimateLyft(world, {
    from: { latitude: asked.startLatitude, longitude: asked.startLongitude },
    to: { latitude: asked.endLatitude, longitude: asked.endLongitude },
    pickupTimeMs: asked.pickupTimeMs,
  });
  return { fareEstimates };
}

function getBlacklaneFares({ world, body }: Exchange<z.infer<typeof blacklaneFares>>) {
  const pickupTimeMs = Date.parse(body.scheduledPickupTime);
  requirePickupTime(world, pickupTimeMs);
  return { results: estimateBlacklane(world, { from: body.pickup, to: body.dropoff, pickupTimeMs }) };
}

function bookBlacklane(exchange: Exchange<z.infer<typeof blacklaneBooking>>) {
  const { scheduledPickupTime, pickupTimezone: _, bookingDetails: __, ...order } = exchange.body;
  const body = { ...order, pickupTimeMs: Date.parse(scheduledPickupTime) };
  return bookRide({ ...exchange, body } as Exchange<RideOrder>, 'blacklane');
}

/** Each exists for members and, below `/public`, for guests. */
const routesFor = (prefix: string, auth: boolean): Route[] => [
  { host: 'api', method: 'GET', path: `${prefix}/rideshare/offer`, auth, handle: getOffer },
  { host: 'api', method: 'GET', path: `${prefix}/lyft/concierge/fare-estimates`, auth, handle: getLyftFares },
  {
    host: 'api',
    method: 'POST',
    path: `${prefix}/blacklane/fare-estimates`,
    auth,
    body: blacklaneFares,
    handle: getBlacklaneFares,
  },
  {
    host: 'api',
    method: 'POST',
    path: `${prefix}/lyft/concierge/bookings`,
    auth,
    body: lyftBooking,
    handle: (exchange: Exchange<RideOrder>) => bookRide(exchange, 'lyft'),
  },
  {
    host: 'api',
    method: 'POST',
    path: `${prefix}/blacklane/bookings`,
    auth,
    body: blacklaneBooking,
    handle: bookBlacklane,
  },
];

const LYFT_BOOKING = '/public/lyft/concierge/bookings/:bookingId';
const BLACKLANE_BOOKING = '/public/blacklane/bookings/:bookingId';

export const rideRoutes: Route[] = [
  ...routesFor('', true),
  ...routesFor('/public', false),
  { host: 'api', method: 'GET', path: '/public/web/rideshare/offer', auth: false, handle: getOffer },
  {
    // What became of a booking whose response was lost.
    host: 'api',
    method: 'GET',
    path: '/public/rides/booking',
    auth: false,
    handle: ({ world, headers }) => {
      const key = headers['x-zelk-booking-key'];
      const booking = rideBookings(world).find((known) => key && known.key === key);
      if (!booking) return null;
      const { id: bookingId, token: bookingToken, canceledBy } = booking;
      return { bookingId, bookingToken, ...(canceledBy && { isCanceled: true }) };
    },
  },
  withToken('GET', LYFT_BOOKING, toBookingStatus),
  withToken('GET', '/public/lyft/concierge/rides/:rideId', toLyftRide),
  withToken('DELETE', LYFT_BOOKING, deleteRide),
  withToken('POST', `${LYFT_BOOKING}/cancel`, (world, booking) => cancelRide(world, booking)),
  withToken('GET', BLACKLANE_BOOKING, toBlacklaneRecord),
  withToken('DELETE', BLACKLANE_BOOKING, (world, booking) => cancelRide(world, booking)),
  {
    host: 'api',
    method: 'PATCH',
    path: LYFT_BOOKING,
    auth: false,
    body: z.strictObject({ visible: z.boolean() }),
    handle: (exchange: Exchange<{ visible: boolean }>) => {
      requireBooking(exchange).isHidden = !exchange.body.visible;
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/lyft/concierge/bookings',
    handle: ({ world, memberId }) => ({
      bookings: rideBookings(world)
        .filter((booking) => booking.memberId === memberId && booking.quote.provider === 'lyft' && !booking.isHidden)
        .map((booking) => toUserBooking(world, booking)),
    }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/lyft/concierge/preferences',
    handle: ({ world, memberId }) => {
      const { phoneNumber, home } = members(world).find(({ id }) => id === memberId) ?? {};
      return {
        phone: phoneNumber,
        ...(home && {
          homeAddress: {
            street: home.street,
            formatted: `${home.street}, ${home.city}, ${home.state} ${home.zipCode}`,
            latitude: home.latitude,
            longitude: home.longitude,
          },
        }),
      };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/blacklane/assets',
    handle: () => ({
      meetAndGreet: {
        full: 'At an airport, your chauffeur waits in the arrivals hall with a sign that has your name on it. Anywhere else, look for the car at your pickup.',
      },
    }),
  },
  {
    host: 'static',
    method: 'GET',
    path: '/content/cars/:name',
    auth: false,
    handle: ({ params }) => answer({ status: 302, headers: { location: pictureOfCar(params.name ?? '') } }),
  },
  {
    host: 'static',
    method: 'GET',
    path: '/content/maps/placeholder/:scheme',
    auth: false,
    handle({ params }) {
      const { scheme = '' } = params;
      if (!['light', 'dark'].includes(scheme)) throw refuse({ status: 404, code: 'NOT_FOUND' });
      return answer({ status: 302, headers: { location: `/-/static/tiles/${scheme}/15/9649/12322.svg` } });
    },
  },
  {
    // The partner's dispatch desk: how a test moves a ride on or has its driver cancel.
    host: 'partner',
    method: 'POST',
    path: '/rides/dispatch',
    testOnly: true,
    body: z.strictObject({ action: z.enum(['advance', 'cancel']) }),
    handle: ({ world, body }: Exchange<{ action: 'advance' | 'cancel' }>) => {
      const latest = rideBookings(world).at(-1);
      if (!latest) throw refuse({ status: 404, code: 'NO_RIDE' });
      if (body.action === 'advance') advance(world, latest);
      else cancelRide(world, latest, 'driver');
    },
  },
];
