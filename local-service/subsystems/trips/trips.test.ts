/** @jest-environment node */
import type { FlightOffer, Segment } from '@travel/flights/types';
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { bookingsOf, type FlightBooking, tripOf } from '../flights/bookings/bookings.ts';
import { searchFlights } from '../flights/offers.ts';
import { findCitySearchId } from '../hotels/search.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import { advisorRoutes } from './advisor-routes.ts';
import { importFlight } from './import.ts';
import { tripRecordsOf } from './records.ts';
import { tripRoutes } from './routes.ts';
import { openTripsOf, tripFor } from './trips.ts';

/**
 * The clock stands still at 2026-02-01 because the demo trips are placed by days from today: Los
 * Angeles, 54 days ahead, falls on 2026-03-27. Each call makes a new world, so what one test books
 * is not there for the next.
 */
const setUp = () => new World(() => new Date('2026-02-01T12:00:00Z'));
const party = { adults: 1, children: 0, infants: 0 };

test('the demo has trips ahead, behind and canceled', () => {
  const trips = tripRecordsOf(setUp(), ADA_ID);
  // The order counts too. It is the one in which the demo makes its trips, not the order of their
  // dates, and a trip that is over stays ACTIVE.
  expect(trips.map(({ id, status, departureDate }) => [id, status, departureDate])).toEqual([
    ['trip-los-angeles', 'ACTIVE', '2026-03-27'],
    ['trip-paris', 'ACTIVE', '2026-07-19'],
    ['trip-chicago', 'ACTIVE', '2025-11-18'],
    ['trip-miami', 'CANCELLED', '2026-02-25'],
    ['trip-rome', 'ACTIVE', '2026-05-08'],
  ]);
  // The two dates are the trip's first and last day, 54 and 57 days after the clock's. The
  // itinerary may hold other items besides.
  expect(trips[0]?.itinerary?.items?.map(({ datetime }) => datetime.slice(0, 10))).toEqual(
    expect.arrayContaining(['2026-03-27', '2026-03-30']),
  );
});

test('what a member books for one visit becomes one trip', () => {
  const world = setUp();
  // Books nothing by itself: it takes the first offer found and returns the id of the trip that
  // tripOf picks for it. Spreading an undefined returnDate adds no key, so a one-way search has
  // none.
  const fly = (origin: string, destination: string, departureDate: string, returnDate?: string) => {
    const search = { origin, destination, departureDate, ...(returnDate && { returnDate }), ...party };
    return tripOf(world, BEN_ID, searchFlights(world, search, BEN_ID).offers[0] as FlightOffer);
  };
  const paris = { place: 'Paris', countryCode: 'FR' };
  const trip = fly('JFK', 'CDG', '2026-03-05');
  const travelers = { numAdults: 2, childrenAges: [7] };
  // The order matters, as each call may widen the trip that the next one has to match. The stay
  // starts a day after the flight out, which is still close enough, and moves the trip's end to
  // 2026-03-10, the day of the flight home.
  const sameTrip = [
    tripFor(world, BEN_ID, { ...paris, startDate: '2026-03-06', endDate: '2026-03-10', travelers }),
    // A ride to the airport in New York, and the flight home.
    tripFor(world, BEN_ID, { place: 'New York', countryCode: 'US', startDate: '2026-03-05', endDate: '2026-03-05' }),
    fly('CDG', 'JFK', '2026-03-10'),
  ];
  expect(sameTrip).toEqual([trip, trip, trip]);
  // A single trip is left, since toMatchObject also compares the length of an array. The stay's
  // party of three is larger than the one adult who flew, so it replaces that party, and the later
  // flight for one doesn't shrink it again.
  expect(openTripsOf(world, BEN_ID)).toMatchObject([
    { place: 'Paris', startDate: '2026-03-05', endDate: '2026-03-10', travelers },
  ]);

  // The same city in June is far beyond 2026-03-10 and the one day of grace, so another trip
  // begins.
  expect(tripFor(world, BEN_ID, { ...paris, startDate: '2026-06-01', endDate: '2026-06-03' })).not.toBe(trip);
  // A trip id counts only for its owner. With Ada's id in the request, Ben's stay falls back to
  // the match by place and days and lands in his own trip in March.
  const [someoneElses] = bookingsOf(world, ADA_ID);
  const stay = { ...paris, startDate: '2026-03-07', endDate: '2026-03-09' };
  expect(tripFor(world, BEN_ID, { ...stay, tripId: someoneElses?.tripId })).toBe(trip);
});

test('a ride on the day of a canceled trip to another city doesn’t bring that trip back', () => {
  const world = setUp();
  const find = (id: string) => tripRecordsOf(world, ADA_ID).find((trip) => trip.id === id);
  const [canceled, ahead] = [find('trip-miami'), find('trip-los-angeles')];
  const ride = (day = '') =>
    tripFor(world, ADA_ID, { place: 'New York', countryCode: 'US', startDate: day, endDate: day });
  // Miami begins on the day of this ride, 2026-02-25, but isOnTheWay passes over canceled trips,
  // so a trip to New York begins instead.
  expect(find(ride(canceled?.departureDate))?.destination?.name).toBe('New York');
  expect(ride(ahead?.departureDate)).toBe(ahead?.id);
  const [startDate, endDate] = [canceled?.departureDate ?? '', canceled?.returnDate ?? ''];
  // A match by place doesn't ask whether the trip is canceled, so a new booking for Miami itself
  // does go to the canceled trip.
  expect(tripFor(world, ADA_ID, { place: 'Miami', countryCode: 'US', startDate, endDate })).toBe(canceled?.id);
});

/**
 * Plans a trip for Ada by calling the route's handler directly, without a server, hence the cast
 * of a partial exchange. The party of three is larger than the demo's two, which later tests use
 * to tell a new plan from the old one.
 */
function plan(world: World, city: string, departureDate: string, returnDate: string) {
  const travelers = { numAdults: 3, childrenAges: [] };
  const days = { departureDate, returnDate };
  const body = { origin: 'JFK', destination: findCitySearchId(city), ...days, travelers, managedBy: 'MEMBER' };
  const route = advisorRoutes.find(({ method, path }) => method === 'POST' && path === '/travel/trips');
  route?.handle({ world, memberId: ADA_ID, body } as unknown as Exchange<never>);
}

// The canceled trip and the one that is merely planned move to the new days. The booked one still
// begins on 2026-03-27, since its bookings keep their days although the plan starts on 2026-03-29.
test.each([
  ['canceled', 'Miami', '2026-02-25', '2026-02-26', '2026-03-02', '2026-02-26'],
  ['planned', 'Rome', '2026-05-08', '2026-05-10', '2026-05-17', '2026-05-10'],
  ['booked', 'Los Angeles', '2026-03-27', '2026-03-29', '2026-04-05', '2026-03-27'],
])(
  'a %s trip to %s, from %s, that is planned again from %s to %s begins on %s',
  (_, city, former, departureDate, returnDate, begin) => {
    const world = setUp();
    // Filtering instead of finding the first shows that planning again changes the trip to this
    // city and adds no second one.
    const find = () => tripRecordsOf(world, ADA_ID).filter(({ destination }) => destination?.name === city);
    expect(find()).toMatchObject([{ departureDate: former }]);
    plan(world, city, departureDate, returnDate);
    expect(find()).toMatchObject([{ status: 'ACTIVE', departureDate: begin, returnDate }]);
  },
);

test('a trip has the days of its plan and its bookings, or of these alone once all are on other days', () => {
  const world = setUp();
  // Imports a flight into the Rome trip and returns its booking, which the test later cancels
  // through isCanceled. Number, airline and airports come from one segment of a search, so they
  // belong to the same flight.
  const book = (departureDate: string) => {
    const route = { origin: 'JFK', destination: 'FCO', departureDate };
    const [segment] = searchFlights(world, { ...route, ...party }, '').offers[0]?.slices[0].segments ?? [];
    const {
      origin,
      destination,
      marketingCarrier,
      marketingCarrierFlightNumber: flightNumber = '',
    } = segment as Segment;
    const airports = { origin: origin.iataCode, destination: destination.iataCode };
    const flight = { ...airports, departureDate, airline: marketingCarrier?.iataCode ?? '', flightNumber };
    const { bookingId } = importFlight(world, ADA_ID, 'trip-rome', flight);
    return bookingsOf(world, ADA_ID).find(({ id }) => id === bookingId) as FlightBooking;
  };
  const days = () => {
    const trip = tripRecordsOf(world, ADA_ID).find(({ id }) => id === 'trip-rome');
    return [trip?.departureDate, trip?.returnDate];
  };
  const planned = days();
  expect(planned).toEqual(['2026-05-08', '2026-05-15']);
  const first = book('2026-05-10');
  // 2026-05-10 lies within the plan's 8 to 15 May, so the days stay as they are.
  expect(days()).toEqual(planned);
  const second = book('2026-05-20');
  const [, landing] = days();
  // The second flight is past the plan's end and stretches the trip. The pattern leaves the day of
  // landing open, as it may be later than the departure.
  expect(days()).toEqual(['2026-05-08', expect.stringMatching('2026-05-2')]);
  first.isCanceled = true;
  // The one booking left is outside 8 to 15 May, so the plan's days no longer count and the trip
  // starts with that flight.
  expect(days()).toEqual(['2026-05-20', landing]);
  second.isCanceled = true;
  // With no booking standing, the plan's days return, so the bookings never overwrote them.
  expect(days()).toEqual(planned);
});

test('the advisor has new ideas for a new plan, and keeps them when it is sent again', () => {
  // An object, so that the test can move the time after the world has been made.
  const clock = { now: Date.parse('2026-02-01T12:00:00Z') };
  const world = new World(() => new Date(clock.now));
  const flights = () => tripRecordsOf(world, ADA_ID).find(({ id }) => id === 'trip-rome')?.flightRecommendations ?? [];
  const former = flights();
  // Without any ideas at the start, the comparison of lengths and the loop below would prove
  // nothing.
  expect(former).not.toEqual([]);
  const planAgain = () => plan(world, 'Rome', '2026-05-10', '2026-05-17');
  planAgain();
  clock.now += 10_000;
  planAgain();
  // The same number as before, so neither of the two plans added its ideas to the former ones.
  expect(flights()).toHaveLength(former.length);
  for (const { offerDetails } of flights()) {
    expect(offerDetails.passengers).toHaveLength(3);
    expect(offerDetails.slices[0].segments[0]?.departingAt).toMatch('2026-05-10');
  }
});

/**
 * Puts tripId into targetTripId through the route's handler. A refusal is thrown straight at the
 * caller, which is what toThrow needs.
 */
function merge(world: World, tripId: string, targetTripId: string) {
  const route = tripRoutes.find(({ path }) => path.endsWith('/merge'));
  const exchange = { world, memberId: ADA_ID, params: { tripId }, body: { targetTripId } };
  return route?.handle(exchange as unknown as Exchange<never>);
}

test('a trip that was already merged takes no other trip along', () => {
  const world = setUp();
  merge(world, 'trip-los-angeles', 'trip-rome');
  // Repeating a merge into the same target passes without an error; naming a different target is
  // what gets refused.
  merge(world, 'trip-los-angeles', 'trip-rome');
  expect(() => merge(world, 'trip-los-angeles', 'trip-paris')).toThrow('already part of your Rome trip');
  expect(openTripsOf(world, ADA_ID).map(({ id }) => id)).toEqual(expect.arrayContaining(['trip-paris', 'trip-rome']));
});

test('what is booked for a trip that became a part of another one joins it there', () => {
  const world = setUp();
  merge(world, 'trip-los-angeles', 'trip-paris');
  const stay = { place: 'Los Angeles', countryCode: 'US', startDate: '2026-03-28', endDate: '2026-03-29' };
  const flightHome = { place: 'New York', from: 'Los Angeles', countryCode: 'US', startDate: '2026-03-30' };
  // The merged trip still has its own place and days, so the stay matches it by city and the
  // flight home by the city it leaves. Both ids then lead on to Paris through mergedInto.
  const journeys = [stay, { ...flightHome, endDate: flightHome.startDate }];
  expect(journeys.map((journey) => tripFor(world, ADA_ID, journey))).toEqual(['trip-paris', 'trip-paris']);
  // Planning Los Angeles anew adds an open trip at the end of the list. Open trips are searched
  // before merged ones, so the same stay now goes there and no longer to Paris.
  plan(world, 'Los Angeles', stay.startDate, stay.endDate);
  expect(tripFor(world, ADA_ID, stay)).toBe(openTripsOf(world, ADA_ID).at(-1)?.id);
});

test('a trip that takes in another one counts its travelers', () => {
  const world = setUp();
  plan(world, 'Rome', '2026-05-10', '2026-05-17');
  merge(world, 'trip-rome', 'trip-paris');
  // The larger party wins and the two are not added up: three for Rome and two for Paris make
  // three.
  expect(tripRecordsOf(world, ADA_ID).find(({ id }) => id === 'trip-paris')?.travelers?.numAdults).toBe(3);
});

// Los Angeles starts before Rome's 2026-05-08 and pulls the beginning forward. Miami would start
// even earlier, but it is canceled, so Rome keeps its own first day.
test.each([
  ['trip-los-angeles', '2026-03-27'],
  ['trip-miami', '2026-05-08'],
])(
  'a trip that takes in %s begins on %s, as nothing happens on the days of a canceled one',
  (tripId, departureDate) => {
    const world = setUp();
    merge(world, tripId, 'trip-rome');
    expect(tripRecordsOf(world, ADA_ID).find(({ id }) => id === 'trip-rome')).toMatchObject({ departureDate });
  },
);
