/** @jest-environment node */
import { formatIncludedServicesForBooking } from '@travel/flights/included-services';
import { World } from '../../kit/world.ts';
import { bookingsOf, toRecord } from '../flights/bookings/bookings.ts';
import { searchFlights } from '../flights/offers.ts';
import { ADA_ID } from '../start/members.ts';
import { importFlight, lookUpFlights } from './import.ts';
import { tripRecordsOf } from './records.ts';

/**
 * The world's clock stands still 32 days before this day, so results don't depend on when the test
 * runs.
 */
const DAY = '2026-03-05';
const world = new World(() => new Date('2026-02-01T12:00:00Z'));

test('every flight that the search sells is found by its number', () => {
  const search = { origin: 'BOS', destination: 'FRA', departureDate: DAY, adults: 1, children: 0, infants: 0 };
  // The search is one way, so the first slice of each offer holds all its segments.
  const segments = searchFlights(world, search, '').offers.flatMap(({ slices: [{ segments: all }] }) => all);
  // One segment can be part of several offers; keyed by id, each is looked up once.
  const unique = new Map(segments.map((segment) => [segment.id, segment]));
  // Without this, a search that found nothing would let the loop below pass without checking
  // anything.
  expect(unique.size).toBeGreaterThan(5);
  for (const { origin, destination, departingAt, marketingCarrier, marketingCarrierFlightNumber } of unique.values()) {
    const [airline, flightNumber] = [marketingCarrier?.iataCode ?? '', marketingCarrierFlightNumber ?? ''];
    // Taken from the segment and not from DAY, because a connection may leave after midnight:
    // '2026-03-06T00:30:00' has to be looked up under '2026-03-06'.
    const departureDate = departingAt.slice(0, 10);
    expect(lookUpFlights({ airline, flightNumber, departureDate })).toContainEqual(
      expect.objectContaining({
        airline,
        flightNumber,
        origin: origin.iataCode,
        destination: destination.iataCode,
        departureTime: departingAt,
      }),
    );
  }
});

test('an unknown number gives no flights', () => {
  // Called directly, so the query's patterns play no part here: a number or an airline that leads
  // nowhere gives an empty list and not an error.
  expect(lookUpFlights({ airline: 'UA', flightNumber: '5999', departureDate: DAY })).toEqual([]);
  expect(lookUpFlights({ airline: 'ZZ', flightNumber: '1', departureDate: DAY })).toEqual([]);
});

test('an imported flight joins its trip once', () => {
  // A function, because records are built anew on each read: `before` keeps the state ahead of the
  // import, and a later call shows its effect.
  const trip = () => tripRecordsOf(world, ADA_ID).find(({ id }) => id === 'trip-los-angeles');
  const before = trip();
  const search = { origin: 'SFO', destination: 'LAX', departureDate: before?.departureDate ?? '' };
  const party = { adults: 1, children: 0, infants: 0 };
  const segment = searchFlights(world, { ...search, ...party }, '').offers[0]?.slices[0].segments[0];
  const body = {
    ...search,
    airline: segment?.marketingCarrier?.iataCode ?? '',
    flightNumber: segment?.marketingCarrierFlightNumber ?? '',
  };
  const { bookingId } = importFlight(world, ADA_ID, 'trip-los-angeles', body);
  // The repeated request has to answer with the first booking's id, and the count below grows by
  // one, not two.
  expect(importFlight(world, ADA_ID, 'trip-los-angeles', body)).toEqual({ bookingId });
  expect(trip()?.flightBookings).toHaveLength((before?.flightBookings?.length ?? 0) + 1);
  const booking = bookingsOf(world, ADA_ID).find(({ id }) => id === bookingId);
  const record = booking && toRecord(world, booking);
  expect(record?.status).toBe('IMPORTED');
  // Its number doesn't tell whether it can be refunded, or in which cabin the member sits.
  expect(record && formatIncludedServicesForBooking(record, true)).toMatchObject({
    conditions: { refundBeforeDeparture: null, changeBeforeDeparture: null },
    baggages: [],
    advanceSeatSelection: null,
  });
  // Searches the whole text of the slices, so a cabin that slips in at any depth fails the test.
  expect(JSON.stringify(record?.slices)).not.toMatch(/economy/i);
  // With only the number changed, the trip is still found, and it is the flight that can't be.
  expect(() => importFlight(world, ADA_ID, 'trip-los-angeles', { ...body, flightNumber: '5999' })).toThrow();
});
