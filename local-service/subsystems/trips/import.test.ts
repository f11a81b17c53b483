import { World } from '../../kit/world.ts';
import { searchFlights } from '../flights/offers.ts';
import { lookUpFlights } from './import.ts';

const DAY = '2026-03-05';

test('every flight that the search sells is found by its number', () => {
  const world = new World(() => new Date('2026-02-01T12:00:00Z'));
  const search = { origin: 'BOS', destination: 'FRA', departureDate: DAY, adults: 1, children: 0, infants: 0 };
  const segments = searchFlights(world, search, '').offers.flatMap(({ slices: [{ segments: all }] }) => all);
  const unique = new Map(segments.map((segment) => [segment.id, segment]));
  expect(unique.size).toBeGreaterThan(5);
  for (const { origin, destination, departingAt, marketingCarrier, marketingCarrierFlightNumber } of unique.values()) {
    const [airline, flightNumber] = [marketingCarrier.iataCode, marketingCarrierFlightNumber ?? ''];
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
  expect(lookUpFlights({ airline: 'UA', flightNumber: '5999', departureDate: DAY })).toEqual([]);
  expect(lookUpFlights({ airline: 'ZZ', flightNumber: '1', departureDate: DAY })).toEqual([]);
});
