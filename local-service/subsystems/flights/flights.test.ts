/*
 * Runs searches against generated schedules and checks that places are reachable, clock times are
 * consistent, round trips fit together and offers expire. The first test asks the schedule
 * directly; the others go through searchFlights in a new world each, so that a changed fare or a
 * sold-out offer doesn't reach another test. Time stands still unless a test moves its clock.
 */
import { parseInTimezone } from '@core/services/time/date-time';
import { MINUTE_MS } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { AIRPORTS, findAirport } from '../airports/directory.ts';
import { type FlightSearch, findOffer, flights, searchFlights } from './offers.ts';
import { findJourneys } from './schedule.ts';

/**
 * Lies 32 days before the usual departure date, so flights are on sale and none is about to leave.
 */
const NOW = Date.parse('2026-02-01T12:00:00Z');

const createWorld = () => {
  // The world reads this object at each call, so assigning clock.now moves its time.
  const clock = { now: NOW };
  return { clock, world: new World(() => new Date(clock.now)) };
};

const search = (overrides: Partial<FlightSearch> = {}): FlightSearch => ({
  origin: 'JFK',
  destination: 'LAX',
  departureDate: '2026-03-05',
  adults: 1,
  children: 0,
  infants: 0,
  ...overrides,
});

test.each(['JFK', 'BNA', 'BER', 'HNL', 'CPT'])('%s has flights to every city that is not next door', (code) => {
  const from = findAirport(code);
  if (!from) throw new Error(code);
  const isFar = (city: string) => !['New York', 'Newark', from.city].includes(city);
  // Keeps the airports themselves, so that a failure lists the codes that can't be reached.
  const unreachable = AIRPORTS.filter(({ city }) => isFar(city)).filter(
    (to) => findJourneys({ from: [from], to: [to], day: '2026-03-05' }).length === 0,
  );
  expect(unreachable.map((airport) => airport.code)).toEqual([]);
});

test.each([
  ['JFK', 'HND', '2026-03-05'],
  ['LAX', 'SYD', '2026-03-05'],
  ['BER', 'JFK', '2026-03-05'],
  // The clocks in America went forward on the day before.
  ['JFK', 'LHR', '2026-03-09'],
])('from %s to %s, the clock times at both airports agree with the time in the air', (origin, destination, day) => {
  const { offers } = searchFlights(createWorld().world, search({ origin, destination, departureDate: day }), '');
  expect(offers.length).toBeGreaterThan(10);
  for (const { segments } of offers.flatMap(({ slices }) => slices)) {
    for (const { departingAt, arrivingAt, duration, ...flight } of segments) {
      // Each clock time is read in its own airport's zone; the difference of the two instants must
      // equal the stated duration.
      const departure = parseInTimezone(departingAt, flight.origin.timeZone ?? '').getTime();
      const arrival = parseInTimezone(arrivingAt ?? '', flight.destination.timeZone ?? '').getTime();
      // The day part is missing below 24 hours and counts as 0 then. P1DT2H5M gives 1440 + 120 + 5
      // = 1565 minutes.
      const [, days = 0, hours, minutes] = /^P(?:(\d+)D)?T(\d+)H(\d+)M$/.exec(duration ?? '') ?? [];
      expect((arrival - departure) / MINUTE_MS).toBe(Number(days) * 1440 + Number(hours) * 60 + Number(minutes));
    }
  }
});

test('a round trip is sold on one fare and ends after it began', () => {
  // Returning on the day of departure is the tightest case for the order of the two slices.
  const { offers } = searchFlights(createWorld().world, search({ returnDate: '2026-03-05' }), '');
  expect(offers.length).toBeGreaterThan(0);
  for (const { slices } of offers) {
    const [outbound, inbound] = slices;
    expect(inbound?.fareBrandName).toBe(outbound.fareBrandName);
    // Both are clock times at the destination, so comparing them as text compares the times.
    expect((inbound?.segments[0]?.departingAt ?? '') > (outbound.segments.at(-1)?.arrivingAt ?? '')).toBe(true);
  }
});

test('an offer keeps its price for 20 minutes unless the airline changes it or sells out', () => {
  const { clock, world } = createWorld();
  const { offers } = searchFlights(world, search({ returnDate: '2026-03-12', adults: 2, infants: 1 }), '');
  // Any offer would do; one far down the list also checks that its index leads back to the same
  // draft.
  const offer = offers[40];
  if (!offer) throw new Error('Too few offers');
  // One minute short of the limit. The last step of this test adds that minute and lands exactly
  // on it.
  clock.now += 19 * MINUTE_MS;
  expect(findOffer(world, offer.id)).toEqual(offer);

  flights(world).fareChange = 10;
  expect(Number(findOffer(world, offer.id).totalAmount)).toBeGreaterThan(Number(offer.totalAmount));

  flights(world).soldOutOfferIds.add(offer.id);
  expect(() => findOffer(world, offer.id)).toThrow('NO_LONGER_AVAILABLE');
  // The offer is still marked as sold out, but findOffer checks the age first, so the error
  // changes.
  clock.now += MINUTE_MS;
  expect(() => findOffer(world, offer.id)).toThrow('EXPIRED_OFFER_REQUEST');
});
