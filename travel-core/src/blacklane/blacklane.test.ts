/*
 * Checks the rules behind a chauffeured ride on fixed inputs: what is left to pay, which instant a
 * pickup is, what a search form lacks, and how places and bookings are read and shown. Most tests
 * are tables in which a row holds the arguments next to the expected result, so a new case is a
 * new row. Fixtures cast to `never` carry just the fields that the function under test reads.
 * Times are compared as instants in UTC or built from the device's own clock, so the results don't
 * depend on where the tests run.
 */
import { buildBlacklaneCalendarEvent, formatRidePayment, getRideBookingState } from './booking';
import {
  buildBlacklaneRequestLocation,
  getBlacklaneCheckoutSearchParams,
  validateBlacklaneSearchForm,
} from './checkout-params';
import { computeCheckoutLedger } from './ledger';
import {
  combineBlacklaneDateAndTime,
  formatBlacklaneDepartAt,
  getPickupDay,
  isBlacklaneDepartureTooSoon,
  stripTimezoneOffset,
} from './pickup-time';

describe('what is left to pay', () => {
  const car = (priceCents: number, currency = 'USD') => ({ id: 'business_class', priceCents, currency }) as never;
  // The price is in cents, while credits and the worth of the points are in dollars, as the ledger
  // expects them.
  const pay = (priceCents: number, credits: number, points: number, worth: number, currency?: string) => {
    // No option has the id `gone`, so these rows also rely on the ledger falling back to the first
    // vehicle. The tax is a part of the price and leaves the total as it is.
    const ledger = computeCheckoutLedger({
      vehicleOptions: [car(priceCents, currency)],
      selectedVehicleId: 'gone',
      vatLookup: { business_class: { vatAmountCents: 100 as never } },
      totalEnabledCredits: credits as never,
      enabledPoints: points,
      enabledPointsInDollars: worth as never,
    });
    return [ledger.zelkCashApplied, ledger.pointsApplied, ledger.pointsValueApplied, ledger.total];
  };

  // In the second row, 2 of the 9 dollars come from credits, so 700 of the 800 cents in points are
  // used: 800 × 700 / 800 = 700 points. In the third, 201 points are worth 200 cents and 100 are
  // needed: 201 × 100 / 200 = 100.5, rounded to 101.
  test.each([
    ['credits, then points', [100_00, 25, 5000, 50], [25, 5000, 50, 25]],
    ['only the points that credits leave room for', [9_00, 2, 800, 8], [2, 700, 7, 0]],
    ['half a point counts as one', [1_00, 0, 201, 2], [0, 101, 1, 0]],
    ['more credits than the price', [40_00, 60, 500, 5], [40, 0, 0, 0]],
    ['no credits against another currency', [100_00, 25, 5000, 50, 'EUR'], [0, 0, 0, 100]],
    // In floating point, 33.3 less 11.1 is 22.199999999999996.
    ['whole cents', [33_30, 11.1, 0, 0], [11.1, 0, 0, 22.2]],
  ] as [string, Parameters<typeof pay>, number[]][])('%s', (_, order, expected) => {
    expect(pay(...order)).toEqual(expected);
  });
});

describe('the pickup time', () => {
  // New York is five hours behind UTC in January and four in July, so the same 17:00 gives two
  // different instants. The third row takes its day from the first date and its clock time from
  // the second.
  test.each([
    ['2026-01-15', '17:00', 'America/New_York', '2026-01-15T22:00:00.000Z'],
    ['2026-07-15', '17:00', 'America/New_York', '2026-07-15T21:00:00.000Z'],
    [new Date(2025, 5, 1), new Date(2020, 0, 1, 14, 30), 'Europe/Rome', '2025-06-01T12:30:00.000Z'],
    // The device's clock skips this hour in some zones.
    ['2026-03-08', '2:30', 'Asia/Tokyo', '2026-03-07T17:30:00.000Z'],
    ['2026-03-08', '', 'Asia/Tokyo', null],
  ])('%s at %s in %s is %s', (date, time, zone, expected) => {
    expect(formatBlacklaneDepartAt(date, time, zone)).toBe(expected);
  });

  test('a clock time and a date-time at that time combine alike', () => {
    // The day inside the second value, in 2020, must not leak into the result; just its 7:45
    // counts.
    const [a, b] = ['7:45', new Date(2020, 0, 1, 7, 45)].map((time) => combineBlacklaneDateAndTime('2026-05-04', time));
    expect(a).toEqual(b);
    expect(a).toEqual(new Date(2026, 4, 4, 7, 45));
  });

  test('is judged on the clocks of the pickup', () => {
    // With the clock fixed, 20:00 in Rome is 19:00 UTC and an hour past, while 14:00 in Los
    // Angeles is 22:00 UTC and two hours ahead.
    jest.useFakeTimers({ now: Date.parse('2026-01-15T20:00:00Z') });
    // It is 9 PM in Rome and noon in Los Angeles.
    expect(isBlacklaneDepartureTooSoon('2026-01-15', '20:00', 'Europe/Rome')).toBe(true);
    expect(isBlacklaneDepartureTooSoon('2026-01-15', '14:00', 'America/Los_Angeles')).toBe(false);
    jest.useRealTimers();
  });

  test.each([
    ['2026-01-15T22:30:00Z', '2026-01-15T22:30:00'],
    ['2026-01-15T22:30:00.000+01:00', '2026-01-15T22:30:00.000'],
    ['2026-01-15T22:30:00', '2026-01-15T22:30:00'],
    ['2026-01-15', '2026-01-15'],
  ])('%s without its zone is %s', (text, expected) => {
    expect(stripTimezoneOffset(text)).toBe(expected);
  });

  // At 02:30 UTC it is still 21:30 of the evening before in New York. A text with its own offset
  // keeps the day it shows, even though Tokyo is already at the 16th by then.
  test.each([
    ['2026-01-16T02:30:00Z', 'America/New_York', '2026-01-15'],
    ['2026-01-15T21:30:00-05:00', 'Asia/Tokyo', '2026-01-15'],
    ['soon', 'Asia/Tokyo', undefined],
  ])('a flight at %s in %s leaves on %s', (departAt, zone, expected) => {
    expect(getPickupDay(departAt, zone)).toBe(expected);
  });
});

// The keys are compared as a list, so their order counts too: it has to follow the form.
test.each([
  ['transfer', {}, ['pickUpLocation', 'dropOffLocation', 'selectedDate', 'selectedTime']],
  ['hourly', { pickUpLocation: {}, selectedDate: '2026-01-15', selectedTime: '9:00' }, ['selectedDuration']],
  ['hourly', { pickUpLocation: {}, selectedDate: '2026-01-15', selectedTime: '9:00', selectedDuration: 3 }, []],
])('a %s search with %j lacks %j', (serviceType, form, missing) => {
  expect(Object.keys(validateBlacklaneSearchForm({ serviceType, ...form }))).toEqual(missing);
});

// The values stand in the order of the parameters: address, place id, airport code, latitude,
// longitude. A code outranks an address, and a coordinate that is no number makes the place
// unusable.
test.each([
  [
    ['12 Elm Street', 'p1', undefined, '40.5', '14.2'],
    { address: '12 Elm Street', latitude: 40.5, longitude: 14.2, placeId: 'p1' },
  ],
  [['12 Elm Street', undefined, 'JFK', '40.5', '14.2'], { airportIata: 'JFK' }],
  [['12 Elm Street', 'p1', undefined, '40.5', 'east'], null],
  [['12 Elm Street', 'p1'], null],
] as [Parameters<typeof buildBlacklaneRequestLocation>, unknown][])(
  'the place %j is sent as %j',
  (values, expected) => {
    expect(buildBlacklaneRequestLocation(...values)).toEqual(expected);
  },
);

test('a priced ride opens the checkout again', () => {
  const ride = { serviceType: 'transfer', scheduledPickupTime: '2026-01-15T22:00:00Z', duration: 3600 } as const;
  const pickup = { airportIata: 'JFK', placeId: 'p1', address: null };
  const dropoff = { address: '12 Elm Street', latitude: 0, longitude: -73.9 };
  // The latitude of 0 must survive, the null address must go, and a transfer leaves out its
  // duration. The ride doesn't say that it is an airport trip; the pickup's code does.
  expect(getBlacklaneCheckoutSearchParams({ ...ride, pickup, dropoff }, { flightNumber: 'UA 12' })).toEqual({
    serviceType: 'transfer',
    departAt: '2026-01-15T22:00:00Z',
    pickupAirportIata: 'JFK',
    pickupPlaceId: 'p1',
    dropoffAddress: '12 Elm Street',
    dropoffLatitude: '0',
    dropoffLongitude: '-73.9',
    flightNumber: 'UA 12',
    isAirportTrip: 'true',
  });
  // An hourly ride drops the drop-off it was given and passes on the duration instead.
  expect(getBlacklaneCheckoutSearchParams({ ...ride, serviceType: 'hourly', pickup: dropoff, dropoff })).toEqual({
    serviceType: 'hourly',
    departAt: '2026-01-15T22:00:00Z',
    pickupAddress: '12 Elm Street',
    pickupLatitude: '0',
    pickupLongitude: '-73.9',
    duration: '3600',
  });
});

test.each([
  [
    { dropoffLocation: { address: 'Hotel Roma, Hotel Roma, Via Nera 4' } },
    'Blacklane: FCO → Hotel Roma, Via Nera 4',
    '13:30',
  ],
  [{ duration: 10_800 }, 'Blacklane: FCO', '15:30'],
])('a ride with %j stands in the calendar as %s until %s', (ride, label, end) => {
  const booking = {
    pickupLocation: { airportIata: 'FCO' },
    scheduledPickupTime: '2026-06-01T12:30:00Z',
    duration: null,
  };
  // The row is spread after the base booking, so its duration replaces the null. With null the
  // event lasts an hour, from 12:30 to 13:30; 10,800 seconds make it three.
  expect(buildBlacklaneCalendarEvent({ ...booking, ...ride, pickupTimezone: 'Europe/Rome' })).toEqual({
    label,
    locationName: 'FCO',
    startDateTime: '2026-06-01T12:30:00Z',
    endDateTime: `2026-06-01T${end}:00.000Z`,
    timeZone: 'Europe/Rome',
  });
});

// The second row is a booking that still says `booked` while its ride is already canceled: the
// ride wins. A status that no rule knows ends as `unknown`, not as a failure.
test.each([
  ['booked', 'confirmed', 'booked'],
  ['booked', 'driver_emergency_cancel', 'canceled'],
  ['canceled', 'confirmed', 'canceled'],
  ['failed', 'rejected', 'failed'],
  ['pending', 'on_hold', 'pending'],
  ['processing', 'on_hold', 'pending'],
  ['rebooked', 'confirmed', 'unknown'],
])('a %s ride that is %s counts as %s', (bookingStatus, blacklaneRideStatus, state) => {
  expect(getRideBookingState({ bookingStatus, blacklaneRideStatus })).toBe(state);
});

test.each([
  [{ cardCents: 113_60, points: 500, zelkCashCents: 15_00 }, '$113.60 + 500 pts + $15.00 Zelk Cash'],
  [{ cardCents: 0, points: 0, zelkCashCents: 90_00 }, '$90.00 Zelk Cash'],
  [{ cardCents: 0, points: 0, zelkCashCents: 0 }, '$0.00'],
  [undefined, '$128.60'],
])('a payment of %j reads %s', (payment, text) => {
  // There is no final price here, so the row without a payment shows the confirmed one.
  const price = { currency: 'USD', confirmedCents: 128_60 };
  expect(formatRidePayment({ price, payment } as never)).toBe(text);
});
