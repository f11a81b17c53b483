/** @jest-environment node */
import type {
  BlacklaneBookingRecord,
  BlacklaneFareEstimate,
  BookingHandle,
  LyftFareEstimate,
  LyftRide,
  LyftUserBooking,
  RideShareOffer,
} from '@core/features/rides/types';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Method } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { booksOf } from '../books/balances.ts';
import { findOrder } from '../dining/orders.ts';
import { lyftAccountOf } from '../ride-accounts/lyft-account.ts';
import { ADA_HOME, ADA_ID } from '../start/members.ts';
import { getMerchant } from '../town/merchants.ts';
import { callCarsAfterMeals } from './bookings.ts';
import { discountedCents, singleRideOffers } from './offers.ts';
import { rideRoutes } from './routes.ts';

const lina = getMerchant('osteria-lina');
/**
 * The world's clock reads this variable on each call, so adding to it moves time for bookings,
 * quotes and offers alike.
 */
let now: number;
let world: World;
beforeEach(() => {
  now = Date.parse('2026-12-28T23:00:00Z');
  world = new World(() => new Date(now));
});

/**
 * Calls a handler directly, with the path pattern as the key and the params passed ready-made;
 * nothing here parses a URL or checks a body. A path without a route gives undefined instead of an
 * error.
 */
function call<Answer>(method: Method, path: string, exchange: Partial<Exchange> = {}): Answer {
  const route = rideRoutes.find((known) => known.method === method && known.path === path);
  return route?.handle({ world, headers: {}, params: {}, ...exchange } as unknown as Exchange<never>) as Answer;
}

/**
 * Each call asks for new fares from the restaurant, so it also stores new quotes with tokens of
 * their own.
 */
function faresTo({ latitude, longitude }: { latitude: number; longitude: number }, more = {}) {
  const query = new URLSearchParams({
    startLatitude: `${lina.latitude}`,
    startLongitude: `${lina.longitude}`,
    endLatitude: `${latitude}`,
    endLongitude: `${longitude}`,
    ...more,
  });
  return call<{ fareEstimates: LyftFareEstimate[] }>('GET', '/lyft/concierge/fare-estimates', { query }).fareEstimates;
}

/**
 * Without a fare the ride type and token are undefined, for the caller to fill in. Whatever is in
 * more comes last and replaces the defaults.
 */
const requestFor = (fare: LyftFareEstimate | undefined, more = {}) => ({
  rideType: fare?.rideType,
  costToken: fare?.costToken,
  pickupLocation: { latitude: lina.latitude, longitude: lina.longitude, address: lina.street },
  dropoffLocation: { latitude: ADA_HOME.latitude, longitude: ADA_HOME.longitude, address: ADA_HOME.street },
  passengerDetails: { firstName: 'Ada', lastName: 'Moreno', phoneNumber: '+12125550148' },
  bookingContext: { source: 'RIDESHARE' },
  ...more,
});

/**
 * An empty member id books as a guest through the public path; the default applies only when the
 * argument is left out.
 */
const book = (body: object, memberId = ADA_ID) =>
  call<BookingHandle>('POST', memberId ? '/lyft/concierge/bookings' : '/public/lyft/concierge/bookings', {
    memberId,
    body,
  });

/**
 * Gives both ids, so that one helper serves the ride and the booking routes. A ride's id is its
 * booking's id with a prefix.
 */
const access = ({ bookingId, bookingToken }: BookingHandle) => ({
  params: { bookingId, rideId: `ride-${bookingId}` },
  headers: { 'x-zelk-booking-token': bookingToken },
});
const rideOf = (handle: BookingHandle) => call<LyftRide>('GET', '/public/lyft/concierge/rides/:rideId', access(handle));
const cancel = (handle: BookingHandle) =>
  call('POST', '/public/lyft/concierge/bookings/:bookingId/cancel', access(handle));

test('a ride charges the price it was offered at, moves along by itself and can’t be canceled once it began', () => {
  const fare = faresTo(ADA_HOME)[0];
  const handle = book(requestFor(fare));
  expect(booksOf(world, ADA_ID).entries.at(-1)).toMatchObject({ category: 'RIDESHARE', totalCents: fare?.priceCents });
  const seen: string[] = [];
  // Steps of five seconds first meet the stages at 0, 10, 50, 65 and 120 seconds. The Set below
  // keeps the order of first sight, so the sequence is tested too.
  for (let second = 0; second < 130; second += 5, now += 5000) seen.push(rideOf(handle).status);
  expect([...new Set(seen)]).toEqual(['pending', 'accepted', 'arrived', 'pickedUp', 'droppedOff']);
  expect(() => cancel(handle)).toThrow('already begun');
  // A wrong token is answered like a ride that doesn't exist.
  expect(() => rideOf({ ...handle, bookingToken: 'guessed' })).toThrow('couldn’t find');
});

test.each([
  ['LINKED', 3],
  ['UNLINKED', 1],
] as const)('a ride of a cardholder whose Lyft account is %s earns %i points per dollar', (link, rate) => {
  // Set before booking, because the rate is chosen when the ride is charged.
  lyftAccountOf(world, ADA_ID).link = link;
  book(requestFor(faresTo(ADA_HOME)[0]));
  const { totalCents = 0, received } = booksOf(world, ADA_ID).entries.at(-1) ?? {};
  // No payment split is sent, so the card pays the full price and all of it earns. At 3 points per
  // dollar, 2375 cents would give 71 points.
  expect(received?.points).toBe(Math.floor((totalCents * rate) / 100));
});

test('canceling refunds the ride, and each car can be taken once', () => {
  // This type has a single car, so one booking is enough to use it up.
  const takeLast = () => book(requestFor(faresTo(ADA_HOME).find(({ rideType }) => rideType === 'lyft_luxsuv')));
  // Asked for before the car is taken. Its quote is still valid later, so the booking fails on the
  // missing car and not on the fare.
  const stale = faresTo(ADA_HOME).find(({ rideType }) => rideType === 'lyft_luxsuv');
  const handle = takeLast();
  expect(faresTo(ADA_HOME).map(({ rideType }) => rideType)).not.toContain('lyft_luxsuv');
  expect(() => book(requestFor(stale))).toThrow('just taken');
  cancel(handle);
  // The repeated call must pass silently and add no second refund.
  cancel(handle);
  const refunds = booksOf(world, ADA_ID).entries.filter(({ refundOf }) => refundOf);
  expect(refunds.filter(({ category }) => category === 'RIDESHARE')).toHaveLength(1);
  // Works only if the canceled ride no longer counts as active.
  expect(takeLast()).toBeTruthy();
});

// Each row gives a change to the request, a wait before booking and a part of the expected
// message. Six minutes outlast the five that a quote is good for; one cent of Zelk Cash can't add
// up to any fare, as the lowest is 750 cents.
test.each([
  ['an old fare', {}, 6 * MINUTE_MS, 'changed'],
  ['another destination', { dropoffLocation: { latitude: 40.65, longitude: -73.95, address: 'x' } }, 0, 'changed'],
  ['an unknown offer', { rideshareOfferCode: 'nothing' }, 0, 'couldn’t find'],
  ['a payment that doesn’t add up', { payment: { zelkCash: { amountCents: 1 } } }, 0, 'has changed'],
])('%s books and charges nothing', (_, change, wait, message) => {
  const request = requestFor(faresTo(ADA_HOME)[0], change);
  // Counted before the attempt, since the member's books needn't start out empty.
  const entries = booksOf(world, ADA_ID).entries.length;
  now += wait;
  expect(() => book(request)).toThrow(message);
  expect(booksOf(world, ADA_ID).entries).toHaveLength(entries);
  expect(
    call<{ bookings: LyftUserBooking[] }>('GET', '/lyft/concierge/bookings', { memberId: ADA_ID }).bookings,
  ).toEqual([]);
});

test('a chauffeur ride keeps the price that its member paid', () => {
  // Three hours ahead, far beyond the 25 minutes of notice a pickup needs.
  const when = {
    scheduledPickupTime: new Date(now + 180 * MINUTE_MS).toISOString(),
    pickupTimezone: 'America/New_York',
  };
  const trip = { ...when, serviceType: 'transfer', pickup: lina, dropoff: ADA_HOME };
  const { results } = call<{ results: BlacklaneFareEstimate[] }>('POST', '/blacklane/fare-estimates', { body: trip });
  const { rideType, costToken } = results[0] ?? {};
  // Only the places and the passenger come from requestFor; the type and token of the chauffeur
  // fare replace its undefined ones, and the booking context is taken out.
  const body = { ...requestFor(undefined), ...when, rideType, costToken, bookingContext: undefined };
  const handle = call<BookingHandle>('POST', '/blacklane/bookings', { memberId: ADA_ID, body });
  const found = call<BlacklaneBookingRecord>('GET', '/public/blacklane/bookings/:bookingId', access(handle));
  expect(found.bookingDetails.priceCents).toBe(booksOf(world, ADA_ID).entries.at(-1)?.totalCents);
});

test('no car drives across the ocean, and none can be ordered for a time that is too close', () => {
  // The start is served and the end is in Hawaii, so it is the limit of 120 km that leaves the
  // list empty, not the country.
  expect(faresTo({ latitude: 21.2793, longitude: -157.8292 })).toEqual([]);
  expect(() => faresTo(ADA_HOME, { pickupTimeMs: `${now + 5 * MINUTE_MS}` })).toThrow('too soon');
});

test('an invitation pays for one ride, and again after a cancellation', () => {
  // A full percentage without a maximum brings the price to 0, which is why the guest below can
  // book without signing in or having a meal.
  const offer: RideShareOffer = {
    provider: 'lyft',
    status: 'active',
    rideshareOfferCode: 'gala',
    expiresAt: new Date(now + 60 * MINUTE_MS).toISOString(),
    discount: { discountType: 'percentage', discountPercentage: 100 },
  };
  singleRideOffers(world).push(offer);
  const request = () => requestFor(faresTo(ADA_HOME)[0], { rideshareOfferCode: 'gala' });
  const handle = book(request(), '');
  // Booked as a member this time: the offer is used up for everyone, not just for the guest who
  // took it.
  expect(() => book(request())).toThrow('already been used');
  cancel(handle);
  now += 61 * MINUTE_MS;
  // The message shows that the cancellation gave the offer back: a redeemed offer would be refused
  // as used before its expiry mattered.
  expect(() => book(request())).toThrow('ended');
});

test('the car comes once the diner has paid, and a guest’s ride is paid with the check', () => {
  const order = findOrder(world, 'order-1042');
  const context = { bookingContext: { source: 'DINING', orderId: order.id } };
  // Both rides hang on the same check, but Ada's is charged now while the guest's stays unpaid.
  const guest = book(requestFor(faresTo(ADA_HOME)[0], context), '');
  const ada = book(requestFor(faresTo(ADA_HOME)[0], context));
  // Cars are called only when callCarsAfterMeals runs, so it has to run before the statuses are
  // read.
  const statuses = () => {
    callCarsAfterMeals(world);
    return [guest, ada].map((handle) => rideOf(handle).status);
  };
  now += MINUTE_MS;
  // A minute would bring a called car to the arrived stage; without a call, time doesn't move a
  // ride on.
  expect(statuses()).toEqual(['scheduled', 'scheduled']);
  // Her ride is paid already, so a payment of the check under her member id is enough to call the
  // car.
  order.payments.push({ requestId: 'one', memberId: ADA_ID, shareCents: 100, tipCents: 0 });
  expect(statuses()).toEqual(['scheduled', 'pending']);
  // A payment without a ride doesn't say which guest it is from, so the guest's car keeps waiting.
  order.payments.push({ requestId: 'of another guest', shareCents: 100, tipCents: 0 });
  expect(statuses()).toEqual(['scheduled', 'pending']);
  order.payments.push({
    requestId: 'two',
    shareCents: 100,
    tipCents: 0,
    ride: { id: guest.bookingId, priceCents: 900 },
  });
  expect(statuses()).toEqual(['pending', 'pending']);
  // The default context has no order id, so there is no check that the guest could pay the ride
  // with.
  expect(() => book(requestFor(faresTo(ADA_HOME)[0]), '')).toThrow('Sign in');
});

test('a guest who changed their ride gets one car, also if the first ride was never canceled', () => {
  const { id: orderId, payments } = findOrder(world, 'order-1042');
  const context = { bookingContext: { source: 'DINING', orderId } };
  // The second ride is booked a minute later because a replacement must have a later createdAt.
  // Same check, same phone number and no member make it replace the first.
  const rides = [0, 1].map((minute) => {
    now += minute * MINUTE_MS;
    return book(requestFor(faresTo(ADA_HOME)[0], context), '');
  });
  const paid = { id: rides[1]?.bookingId ?? '', priceCents: 900 };
  payments.push({ requestId: 'one', shareCents: 100, tipCents: 0, ride: paid });
  callCarsAfterMeals(world);
  // The payment names the second ride. That also settles the first, which is canceled because a
  // newer ride stands in for it.
  expect(rides.map((handle) => rideOf(handle).status)).toEqual(['canceled', 'pending']);
});

// 33.3 percent of 3000 is 999, leaving 2001. 15 percent of 999 is rounded down to 149 and then
// capped at 100, leaving 899. A fixed discount above the price leaves 0, not a negative amount.
test.each([
  [3000, { discountType: 'percentage', discountPercentage: 33.3 }, 2001],
  [999, { discountType: 'percentage', discountPercentage: 15, maxDiscountCents: 100 }, 899],
  [300, { discountType: 'fixed', discountCents: 500 }, 0],
  [300, { discountType: 'none' }, 300],
] as const)('%i cents with %j cost %i', (price, discount, expected) => {
  expect(discountedCents(price, discount as never)).toBe(expected);
});
