import type { CalendarDate } from '@core/services/time/calendar-date';
import { timeService } from '@core/services/time/time-service';
import type { HotelBookingRecord } from '../hotels/types';
import {
  getBookingLabelText,
  getHotelRefundDetails,
  getUpcomingAndPastBookings,
  isFlightBookingInPast,
} from './bookings';
import { getFlightSliceDetailsFromBooking, getInitialTab, getStayDates, groupTrips, tabsToShow } from './rules';
import type { Trip, TripFlightBooking } from './types';

// Late in the evening on the device, when UTC is already a day ahead of New York.
beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 2, 10, 22) }));
afterAll(() => jest.useRealTimers());

const trip = (id: string, departureDate: string, returnDate: string, rest: Partial<Trip> = {}) =>
  ({ id, departureDate, returnDate, ...rest }) as Trip;
const ids = (list: { id: string }[]) => list.map(({ id }) => id).join(' ');

test('a trip that returns today is still ahead, and canceled trips come last', () => {
  const groups = groupTrips([
    trip('next-month', '2026-04-08', '2026-04-15'),
    trip('today', '2026-03-01', '2026-03-10', { status: null }),
    trip('yesterday', '2026-03-02', '2026-03-09'),
    trip('last-year', '2025-03-02', '2025-03-09'),
    ...['2026-05-01', '2026-05-05', '2025-01-01'].map((day) => trip(day, day, day, { status: 'CANCELLED' })),
  ]);
  expect(ids(groups.activeUpcomingTrips)).toBe('today next-month');
  expect(ids(groups.activePastTrips)).toBe('yesterday last-year');
  expect(ids(groups.cancelledTrips)).toBe('2026-05-05 2026-05-01 2025-01-01');
});

const stay = (status = 'CONFIRMED', rest = {}) => ({ quoteId: 's', status, ...rest }) as HotelBookingRecord;
const flight = { id: 'f', status: 'CONFIRMED' } as TripFlightBooking;
const ride = { bookingId: 'r' } as never;
const [builder, none] = [{ itineraryBuilderEnabled: true }, {}];

test.each([
  ['a stay', { hotelBookings: [stay()] }, none, 'hotels flights', 'hotels'],
  [
    'an advisor',
    { managedBy: 'ADVISOR', itinerary: { items: [{}] } },
    none,
    'hotels flights advisor itinerary',
    'itinerary',
  ],
  ['an advisor without items', { managedBy: 'ADVISOR' }, none, 'hotels flights advisor', 'flights'],
  ['a ride', { blacklaneBookings: [ride] }, none, 'itinerary hotels flights', 'itinerary'],
  ['a ride and the builder', { blacklaneBookings: [ride] }, builder, 'hotels flights itinerary', 'itinerary'],
  ['a curated stay', { hotelBookings: [stay('IMPORTED', { isDvra: true })] }, none, 'hotels flights advisor', 'hotels'],
  ['a canceled one', { hotelBookings: [stay('CANCELLED', { isDvra: true })] }, none, 'hotels flights', 'hotels'],
  ['stays that are only counted', { activeHotelBookingCount: 2 }, none, 'hotels flights', 'hotels'],
  ['nothing', {}, builder, 'hotels flights itinerary', 'flights'],
  ['the past with a flight', { flightBookings: [flight], returnDate: '2026-03-09' }, none, 'flights', 'flights'],
  ['the past with nothing', { returnDate: '2026-03-09' }, none, '', 'flights'],
])('the tabs of a trip with %s', (_, rest, options, tabs, initial) => {
  const one = trip('t', '2026-03-01', '2026-03-10', rest as Partial<Trip>);
  expect([tabsToShow(one, options).tabs.join(' '), getInitialTab(one, options)]).toEqual([tabs, initial]);
});

const leg = (departureTime: string, arrivalTime = departureTime, duration = 'PT2H10M') => ({
  id: departureTime,
  departureTime,
  arrivalTime,
  duration,
});
const booking = (id: string, status: string, ...departures: string[]) =>
  ({ id, status, slices: departures.map((time) => ({ segments: [leg(time)] })) }) as unknown as TripFlightBooking;

test.each([
  ['no flight', [], ['2026-04-09', '2026-04-16']],
  [
    'overnight flights',
    [leg('2026-04-09T21:00:00', '2026-04-10T09:00:00'), leg('2026-04-15T22:00:00', '2026-04-16T06:00:00')],
    ['2026-04-10', '2026-04-15'],
  ],
  ['a landing after midnight', [leg('2026-04-09T21:00:00', '2026-04-10T00:40:00')], ['2026-04-09', '2026-04-16']],
  ['flights by day', [leg('2026-04-09T09:00:00'), leg('2026-04-16T18:00:00')], ['2026-04-09', '2026-04-16']],
  ['one night on the plane alone', [leg('2026-04-09T21:00:00', '2026-04-16T09:00:00')], undefined],
])('a trip with %s needs a hotel for the nights on the ground', (_, legs, nights) => {
  const flightBookings = [{ ...flight, slices: legs.map((segment) => ({ segments: [segment] })) }] as never;
  const dates = getStayDates(trip('t', '2026-04-09', '2026-04-16', { flightBookings }));
  expect(dates && [dates.checkInDate, dates.checkOutDate]).toEqual(nights);
});

test('bookings stand by their start, without the failed ones', () => {
  const hotel = (quoteId: string, checkInDate: string, checkOutDate: string, status = 'CONFIRMED') =>
    ({ id: quoteId, quoteId, checkInDate, checkOutDate, status }) as never;
  const lists = getUpcomingAndPastBookings(
    [
      hotel('checkout-today', '2026-03-07', '2026-03-10'),
      hotel('checked-out', '2026-03-02', '2026-03-09'),
      hotel('failed', '2026-04-02', '2026-04-09', 'FAILED'),
    ],
    [
      booking('home-last-night', 'CONFIRMED', '2026-03-05T10:00:00', '2026-03-09T23:30:00'),
      booking('early-today', 'CONFIRMED', '2026-03-10T01:00:00'),
      booking('called-off', 'EXTERNALLY_CANCELLED', '2026-05-01T10:00:00'),
      booking('unscheduled', 'PENDING'),
    ],
  );
  expect([lists.upcoming, lists.past, lists.cancelled].map((list) => ids(list as never))).toEqual([
    'unscheduled checkout-today early-today',
    'home-last-night checked-out',
    'called-off',
  ]);
  expect(getBookingLabelText('IMPORTED', 'flight')).toMatchObject({ label: 'Booking pending', sublabel: '' });
});

test.each([
  ['America/Los_Angeles', false],
  ['America/New_York', true],
  [undefined, true],
])('past midnight in New York, last night’s 11:30 PM flight from an airport in %s has left: %p', (timeZone, isPast) => {
  const clock = jest
    .spyOn(timeService, 'unixTimestamp', 'get')
    .mockReturnValue(Date.parse('2026-03-10T01:00:00-04:00'));
  const segment = { ...leg('2026-03-09T23:30:00'), origin: { timeZone } };
  expect(isFlightBookingInPast([{ segments: [segment] }], '2026-03-10' as CalendarDate)).toBe(isPast);
  clock.mockRestore();
});

test('a booked leg keeps the clocks of its airports and counts the connection', () => {
  const segments = [
    leg('2026-03-20T21:00:00', '2026-03-20T23:10:00'),
    leg('2026-03-21T00:05:00', '2026-03-21T01:10:00', 'PT1H5M'),
  ];
  const slice = { origin: 'JFK', destination: 'ORD', segments } as never;
  expect(getFlightSliceDetailsFromBooking(slice, { name: 'Delta' } as never)).toMatchObject({
    departureTime: '9:00 PM',
    arrivalDay: 'Sat, Mar 21',
    dayBoundaryIndicator: 1,
    subDetails: 'Delta • 1 stop • 4h 10m',
  });
});

test.each([
  [{ cashRefundAmountUsd: 0, cashRefundAmountForeign: 80, refundCurrency: 'EUR' }, { showCashRefund: false }],
  [{ cashRefundAmountUsd: 88, cashRefundAmountForeign: 80, refundCurrency: 'EUR' }, { cashAmount: 80 }],
  [{ specificCreditRefundAmountUsd: 50, travelCreditsValueRefund: 50 }, { showGlobalCreditRefund: false }],
  [{ travelCreditsValueRefund: 50 }, { showGlobalCreditRefund: true, globalCreditAmount: 50 }],
])('a refund of %p', (refund, expected) => {
  expect(getHotelRefundDetails(refund)).toMatchObject(expected);
});
