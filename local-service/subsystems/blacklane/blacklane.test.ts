/** @jest-environment node */
import type { BlacklaneCheckoutData, BlacklaneRideStatusRecord } from '@travel/blacklane/types';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Method } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { balancesOf, booksOf } from '../books/balances.ts';
import { ADA_HOME, ADA_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import type { toDetails } from './bookings.ts';
import { chauffeurRoutes } from './routes.ts';

/**
 * Runs the chauffeur routes against a fresh world for each test, with the clock held in `now`.
 * `call` finds a route and invokes its handler directly, and small helpers such as `search`,
 * `book` and `cancel` build the requests on top of it. Since a ride's stage follows from the time,
 * the tests move a ride along by assigning `now` and reading the booking again. Money is checked
 * by comparing the member's balances and book entries before and after.
 */
type Booking = ReturnType<typeof toDetails>;

let now: number;
let world: World;
beforeEach(() => {
  now = Date.parse('2026-12-28T20:00:00Z');
  // The world gets a function that reads `now`, so a later assignment to `now` moves the clock of
  // a world that already exists.
  world = new World(() => new Date(now));
});

function call<Answer>(method: Method, path: string, exchange: Partial<Exchange> = {}): Answer {
  // The first route with this method whose path ends in `path` is used. If none matches, the
  // answer is undefined rather than an error, so a mistyped path shows up only in what the test
  // reads from it.
  const route = chauffeurRoutes.find((known) => known.method === method && known.path.endsWith(path));
  return route?.handle({
    world,
    memberId: ADA_ID,
    headers: {},
    query: new URLSearchParams(),
    ...exchange,
  } as unknown as Exchange<never>) as Answer;
}

const home = { address: ADA_HOME.street, latitude: ADA_HOME.latitude, longitude: ADA_HOME.longitude };
/**
 * Two hours after the starting clock, which leaves a transfer one hour in which canceling is free.
 */
const when = { serviceType: 'transfer', scheduledPickupTime: '2026-12-28T22:00:00Z' } as const;

/**
 * `ride` is spread last, so it replaces any default, and an explicit undefined takes a field out.
 */
const search = (ride: object = {}) =>
  call<BlacklaneCheckoutData>('POST', '/search', {
    body: {
      ...when,
      pickup: home,
      dropoff: { address: 'Airport', latitude: 0, longitude: 0, placeId: 'airport-JFK' },
      ...ride,
    },
  });

const cardUuid = () => accountsOf(world, ADA_ID).wallet.creditCards.find(({ isZelkCard }) => isZelkCard)?.uuid ?? '';

/** A car to the airport. `credits` are cents of Zelk Cash and points, one cent each. */
function book(paidCents?: number, { cash = 0, points = 0 } = {}) {
  // `paidCents` is the total that the member agrees to, not the card's share. Without it, the
  // current price is looked up first.
  const priceCents = paidCents ?? search().vehicleOptions[0]?.priceCents ?? 0;
  return call<Booking>('POST', '/bookings', {
    body: {
      ...when,
      rideType: 'business_class',
      passengerDetails: { title: 'unknown', firstName: 'Ada', lastName: 'Moreno', phoneNumber: '+12125550148' },
      pickupLocation: home,
      dropoffLocation: { airportIata: 'JFK' },
      bookingDetails: {},
      payment: {
        card: { cardUuid: cardUuid(), isZelkCard: true, amountCents: priceCents - cash - points },
        ...(cash > 0 && { zelkCash: { amountCents: cash } }),
        ...(points > 0 && { points: { points, amountCents: points } }),
      },
    },
  });
}

function sellOut() {
  // The price is read before the car sells out, so that the booking fails for the missing car and
  // not for lack of a price.
  const price = search().vehicleOptions[0]?.priceCents;
  call('POST', '/market', { body: { soldOut: ['business_class'] } });
  return price;
}

const at = ({ bookingId }: Booking) => ({ params: { bookingId } });
const followed = (booking: Booking) => call<BlacklaneRideStatusRecord>('GET', '/:bookingId/ride', at(booking));
const cancel = (booking: Booking, policyType: string) =>
  call<Booking>('POST', '/cancel', { ...at(booking), body: { policyType } });
/**
 * Gives the code of a refusal, the text of any other error, or undefined when nothing is thrown.
 */
const codeOf = (run: () => unknown) => {
  try {
    run();
  } catch (error) {
    return (error as { refusal?: { code: string } }).refusal?.code ?? String(error);
  }
  return undefined;
};

test('an airport is recognized, and a ride by the hour costs more the longer it is', () => {
  const { trip, vehicleOptions } = search();
  expect(trip).toMatchObject({
    isAirportTrip: true,
    pickupTimezone: 'America/New_York',
    dropoff: { airportIata: 'JFK' },
  });
  expect(vehicleOptions).toHaveLength(4);
  // The duration goes out in seconds, so 3 hours are 10800, and the default airport is removed.
  const priceFor = (hours: number) =>
    search({ serviceType: 'hourly', dropoff: undefined, duration: hours * 3600 }).vehicleOptions[0]?.priceCents ?? 0;
  expect(priceFor(6)).toBeGreaterThan(priceFor(3));
});

test('a booking charges the price that was shown, in the shares that were agreed to', () => {
  const before = balancesOf(world, ADA_ID);
  const { vehicleOptions } = search();
  const { payment, price } = book(undefined, { cash: 10_00, points: 500 });
  expect(price.confirmedCents).toBe(vehicleOptions[0]?.priceCents);
  // 1000 cents of Zelk Cash and 500 points at one cent each leave the card 1500 cents below the
  // price.
  expect(payment).toMatchObject({ cardCents: price.confirmedCents - 15_00, points: 500, zelkCashCents: 10_00 });
  expect(booksOf(world, ADA_ID).entries.at(-1)).toMatchObject({ totalCents: price.confirmedCents, category: 'TRAVEL' });
  expect(balancesOf(world, ADA_ID).zelkCashCents).toBe(before.zelkCashCents - 10_00);
});

// The calls are wrapped in functions because the table is built before `beforeEach` has made a
// world.
test.each([
  ['another price', () => book(50_00), 'PAYMENT_AMOUNT_MISMATCH'],
  ['a sold-out car', () => book(sellOut()), 'NO_CARS'],
  ['a pickup in ten minutes', () => search({ scheduledPickupTime: '2026-12-28T20:10:00Z' }), 'PICKUP_TIME_TOO_SOON'],
  ['a ride to its own pickup', () => search({ dropoff: home }), 'SAME_PLACE'],
])('%s is refused and charges nothing', (_, run, code) => {
  const entries = booksOf(world, ADA_ID).entries.length;
  expect(codeOf(run)).toBe(code);
  expect(booksOf(world, ADA_ID).entries).toHaveLength(entries);
});

test('the partner takes a moment to book a ride, and gives everything back when it can’t', () => {
  const before = balancesOf(world, ADA_ID);
  const booking = book(undefined, { cash: 10_00, points: 500 });
  const read = () => call<Booking>('GET', '/:bookingId', at(booking));
  // The waits add up to 0, 3 and 8 seconds after booking. The hold lasts 4 seconds and turns to
  // processing at its half, so 3 seconds is processing and 8 is booked.
  const statuses = [0, 3000, 5000].map((ms) => {
    now += ms;
    return read().bookingStatus;
  });
  expect([booking.bookingStatus, ...statuses]).toEqual(['pending', 'pending', 'processing', 'booked']);
  call('POST', '/dispatch', { body: { action: 'reject' } });
  expect(read()).toMatchObject({ bookingStatus: 'failed', cancellationPolicy: null, confirmedAt: null });
  expect(balancesOf(world, ADA_ID)).toEqual(before);
  // With this setting the ride is charged, refunded and marked as rejected within the booking call
  // itself.
  call('POST', '/market', { body: { rejectsRides: true } });
  expect(book().bookingStatus).toBe('failed');
});

test('a ride moves along by itself', () => {
  const booking = book();
  const pickupAt = Date.parse(booking.scheduledPickupTime);
  // The approach begins 35 minutes before the pickup, the ride 1 minute after it and the end 6
  // minutes after it, so each offset lands inside a different stage.
  const stages = [-90, -10, 0, 2, 10].map((minutes) => {
    now = pickupAt + minutes * MINUTE_MS;
    const { blacklaneRideStatus, driverLocation } = followed(booking);
    return [blacklaneRideStatus, driverLocation !== undefined];
  });
  expect(stages).toEqual([
    ['confirmed', false],
    ['before', true],
    ['pickup', true],
    ['during', true],
    ['finished', false],
  ]);
  // The clock still stands 10 minutes after the pickup, and a ride that is too late to cancel is
  // refused before its terms are compared.
  expect(codeOf(() => cancel(booking, 'refund_full'))).toBe('RIDE_ALREADY_BEGUN');
});

test.each([
  [-120, 'refund_full', 1],
  [-30, 'refund_partial', 0.5],
  [0, 'no_refund', 0],
])('canceled %i minutes from the pickup: %s', (minutes, type, share) => {
  const before = balancesOf(world, ADA_ID);
  const booking = book(undefined, { points: 500 });
  now = Date.parse(booking.scheduledPickupTime) + minutes * MINUTE_MS;
  // Wrong terms are refused before any money moves, so the same booking can still be canceled
  // below.
  expect(codeOf(() => cancel(booking, 'other'))).toBe('CANCELLATION_TERMS_CHANGED');
  const { payment, blacklaneRideStatus } = cancel(booking, type);
  expect(blacklaneRideStatus).toBe('canceled_by_passenger');
  // Each share is halved and rounded down on its own, so the half can fall short by a cent or so.
  expect(payment.refundedCents / booking.price.confirmedCents).toBeCloseTo(share, 2);
  if (share === 1) expect(balancesOf(world, ADA_ID)).toEqual(before);
  // Canceling again changes nothing.
  expect(cancel(booking, type).payment).toEqual(payment);
});
