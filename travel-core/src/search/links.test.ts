import {
  buildSegmentQueryParam,
  constructBladeSearchUrl,
  constructZelkFlightSearchQueryParams,
  constructZelkHotelDrillinQueryParams,
  constructZelkHotelSearchQueryParams,
  generateDefaultHotelSearchParams,
} from './links';

const flight = {
  from: { iataCode: 'JFK' },
  to: { iataCode: 'LHR' },
  departDate: new Date(2026, 2, 5),
  numAdults: 2,
  numChildren: 0,
  numInfants: 1,
};
const stay = { checkInDate: '2026-03-07', checkOutDate: '2026-03-09', numGuestAdults: 2, numRooms: 1 };

test('the queries keep their names and order', () => {
  const oneWay = 'origin=JFK&destination=LHR&departureDate=2026-03-05&adults=2&children=0&infants=1';
  expect(constructZelkFlightSearchQueryParams({ ...flight, tripId: '' })).toBe(oneWay);
  expect(constructZelkFlightSearchQueryParams({ ...flight, returnDate: '2026-03-12', tripId: 't 1' })).toBe(
    `${oneWay}&returnDate=2026-03-12&tripId=t+1`,
  );
  expect(constructZelkHotelSearchQueryParams(stay)).toBe(
    'checkInDate=2026-03-07&checkOutDate=2026-03-09&numGuestAdults=2&childrenAges=&numRooms=1&searchId=&destinationName=&minRating=1',
  );
  expect(constructZelkHotelDrillinQueryParams({ ...stay, childrenAges: '4,7', showFees: true })).toBe(
    'checkInDate=2026-03-07&checkOutDate=2026-03-09&numGuestAdults=2&childrenAges=4%2C7&numRooms=1&showFees=true',
  );
  expect([buildSegmentQueryParam('a b'), buildSegmentQueryParam('')]).toEqual(['&segmentId=a%20b', '']);
});

test('the default stay is two weeks ahead', () => {
  const { checkInDate, checkOutDate } = generateDefaultHotelSearchParams(new Date(2026, 0, 31));
  expect([checkInDate, checkOutDate]).toEqual(['2026-02-14', '2026-02-15']);
});

test('a helicopter link names the direction in lower case', () => {
  const search = { airportCode: 'JFK', date: '2026-03-05', time: '9:05', flightType: 'airport', numberOfAdults: 1 };
  expect(constructBladeSearchUrl({ ...search, direction: 'CITY' })).toMatch(
    /\/partner_booking\/flight_search\?airport=JFK&direction=city&date=2026-03-05&time=9%3A05&flight_type=airport&adults=1$/,
  );
});
