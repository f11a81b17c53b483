/*
 * Checks the small rules around a helicopter booking with plain data and no rendering. They cover
 * the points a payment earns, the price of a seat in a fare class, the airline flights offered as
 * a connection, the wording for the car's address and the reading of a link.
 */
import { checkLinkParams } from '@core/services/navigation/link-params';
import { registerRoutes } from '@core/services/navigation/registered-routes';
import type { BladeLocation, BladeSearchResult } from '@travel/blade/types';
import type { BookedFlight } from '@travel/flights/booking-requests';
import { helicopterScreens } from './routes';
import { getCarAddressPrompt } from './search-params';
import { priceInFareClass } from './use-fare-choice';
import { getFlightsAt } from './use-flight-selector';
import { computePointsEarningBase } from './use-travel-points-earned';

// Cents are cut off, so 120.99 counts as 120. Half a dollar of Zelk Cash or some points end the
// eligibility but leave the amount as it is. A negative charge counts as zero.
test.each([
  [120.99, 0, 0, true, 120],
  [120.99, 0.5, 0, false, 120],
  [120.99, 0, 10, false, 120],
  [-5, 0, 0, true, 0],
])('$%d charged, $%d of Zelk Cash and $%d of points', (cash, zelkCash, points, isEligible, dollarAmount) => {
  const payment = { cashChargedDollars: cash, zelkCashApplied: zelkCash, pointsValueApplied: points };
  expect(computePointsEarningBase(payment)).toEqual({ isEligible, dollarAmount });
});

test.each([
  ['standard', 260, 26_000],
  ['saver', 220, 22_000],
  [undefined, 220, 22_000],
])('a seat for a booking in the fare %s costs $%d or %d points', (fareClassId, pricePerSeat, pointsPerSeat) => {
  // The points of a fare class are for the whole party. With three passengers, 78,000 points make
  // 26,000 a seat, and 66,000 make 22,000. The dollar increment is for one seat already: 220 and
  // 40 give 260.
  const fareClasses = [
    { id: 'saver', priceIncrementPerSeat: 0, totalPointsEquivalent: 66_000 },
    { id: 'standard', priceIncrementPerSeat: 40, totalPointsEquivalent: 78_000 },
  ];
  const result = { product: { pricePerSeat: 220, pointsPerSeat: 22_000 }, fareClasses } as BladeSearchResult;
  expect(priceInFareClass(result, 3, fareClassId)).toEqual({ pricePerSeat, pointsPerSeat });
});

test('the flights of every active booking that touches the airport are offered, in both directions', () => {
  // A slice with one segment. Without a carrier code no flight number can be made of it.
  const flight = (origin: string, destination: string, departingAt: string, iataCode?: string) => ({
    origin: { iataCode: origin },
    destination: { iataCode: destination },
    segments: [{ marketingCarrier: { iataCode }, marketingCarrierFlightNumber: '12', departingAt }],
  });
  // Both dates are far from now, so the result doesn't depend on the day the test runs.
  const [past, future] = ['2020-01-01T09:00:00', '2999-01-01T09:00:00'];
  // The first booking is offered whole, even its slice that has been flown and doesn't touch JFK,
  // because the other slice does and is still ahead. Each of the rest fails for one reason: no
  // carrier code, a cancelled status, a flight in the past, and no end at JFK.
  const bookings = [
    { status: 'CONFIRMED', slices: [flight('SFO', 'LAX', past, 'UA'), flight('LAX', 'JFK', future, 'UA')] },
    { status: 'CONFIRMED', slices: [flight('JFK', 'BOS', future)] },
    { status: 'CANCELLED', slices: [flight('JFK', 'LAX', future, 'UA')] },
    { status: 'CONFIRMED', slices: [flight('JFK', 'LAX', past, 'UA')] },
    { status: 'CONFIRMED', slices: [flight('SFO', 'SEA', future, 'UA')] },
  ] as unknown as BookedFlight[];
  expect(getFlightsAt(bookings, 'JFK').map(({ flightNumber, slice }) => [flightNumber, slice.origin.iataCode])).toEqual(
    [
      ['UA 12', 'SFO'],
      ['UA 12', 'LAX'],
    ],
  );
});

// At the end of the journey the last segment counts, since UA 34 is the plane that lands at JFK.
// At its start the first one does, since UA 12 is the plane that leaves LAX.
test.each([
  ['JFK', 'UA 34'],
  ['LAX', 'UA 12'],
])('of a journey with a change of planes, the flight at %s is offered', (airportCode, flightNumber) => {
  const segments = ['12', '34'].map((marketingCarrierFlightNumber) => ({
    marketingCarrier: { iataCode: 'UA' },
    marketingCarrierFlightNumber,
    departingAt: '2999-01-01T09:00:00',
  }));
  // The slice names only its outer ends. The place where planes are changed isn't in it.
  const slices = [{ origin: { iataCode: 'LAX' }, destination: { iataCode: 'JFK' }, segments }];
  const bookings = [{ status: 'CONFIRMED', slices }] as unknown as BookedFlight[];
  expect(getFlightsAt(bookings, airportCode)).toMatchObject([{ flightNumber }]);
});

// After a flight from the airport the car takes the passenger on, so a drop-off address is asked
// for. In the other direction no text is returned. Only JFK has an airport code here, which tells
// the two ends apart.
test.each([
  ['JFK', 'WEST30', 'Choose a drop-off address'],
  ['WEST30', 'JFK', undefined],
])(
  'from %s to %s, the car’s address is asked for as where it stops',
  (originStationCode, destinationStationCode, text) => {
    const locations = [{ stationCode: 'WEST30' }, { stationCode: 'JFK', airportCode: 'JFK' }] as BladeLocation[];
    expect(getCarAddressPrompt(locations, { originStationCode, destinationStationCode })).toBe(text);
  },
);

test('a link to flights may have been typed in lowercase', () => {
  // The params are checked by the name of the route, so the routes have to be registered first.
  registerRoutes(helicopterScreens);
  expect(checkLinkParams('BladeResults', { airport: 'jfk' })).toEqual({ airport: 'JFK' });
});
