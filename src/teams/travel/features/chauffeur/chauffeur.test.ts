import { getBlacklaneCheckoutSearchParams } from '@travel/blacklane/checkout-params';
import type { BlacklaneCheckoutParams, BlacklaneRideDescription } from '@travel/blacklane/types';
import { buildBookingRequest, buildPayment, getCheckoutValidationHint } from './booking-request';
import { checkoutReducer, initialCheckoutState, makeEmptyPassenger } from './checkout-state';
import { getMapTarget } from './parts/RideMap';
import { getRideStepIndex } from './parts/RideStepper';

const ada = { ...makeEmptyPassenger(), firstName: ' Ada', lastName: 'O’Neil', phoneNumber: '(212) 555-0148' };
const state = { ...initialCheckoutState, passengers: [ada, makeEmptyPassenger()], termsAccepted: true };
const data = { vehicleOptions: [{ id: 'first_class' }, { id: 'business_van' }] as never };
const inTwoDays = new Date(Date.now() + 2 * 86_400_000).toISOString();
const ride: BlacklaneRideDescription = {
  serviceType: 'transfer',
  scheduledPickupTime: inTwoDays,
  pickupTimezone: 'America/New_York',
  pickup: { airportIata: 'JFK', address: 'John F. Kennedy', latitude: 40.6, longitude: -73.8 },
  dropoff: { address: '48 Alder Court', latitude: 40.7, longitude: -74, placeId: 'p1' },
};
const params = getBlacklaneCheckoutSearchParams(ride);

describe('the booking request', () => {
  test('names the first passenger, and an airport by its code alone', () => {
    expect(buildBookingRequest({ ...state, flight: ' ua 0123 ' }, data, params)).toEqual({
      serviceType: 'transfer',
      rideType: 'first_class',
      passengerDetails: { title: 'unknown', firstName: 'Ada', lastName: "O'Neil", phoneNumber: '+12125550148' },
      pickupLocation: { airportIata: 'JFK' },
      dropoffLocation: { address: '48 Alder Court', latitude: 40.7, longitude: -74 },
      scheduledPickupTime: inTwoDays,
      pickupTimezone: 'America/New_York',
      bookingDetails: { airlineCode: 'UA', flightNumber: '123' },
    });
  });

  test('has a duration in place of a drop-off by the hour', () => {
    const hourly = getBlacklaneCheckoutSearchParams({ ...ride, serviceType: 'hourly', duration: 10_800 });
    const request = buildBookingRequest({ ...state, selectedVehicleId: 'business_van', flight: 'soon' }, data, hourly);
    expect(request).toMatchObject({
      serviceType: 'hourly',
      rideType: 'business_van',
      duration: 10_800,
      bookingDetails: {},
    });
    expect(request).not.toHaveProperty('dropoffLocation');
  });

  test.each([
    ['+49', '0151 23456789', '+4915123456789'],
    ['+1', '+49 151 23456789', '+4915123456789'],
    ['+1', '\u202A+49 151 23456789\u202C', '+4915123456789'],
  ])('with the code %s, the phone number %s is sent as %s', (phoneCountryCode, phoneNumber, sent) => {
    const passengers = [{ ...ada, phoneCountryCode, phoneNumber }];
    expect(buildBookingRequest({ ...state, passengers }, data, params).passengerDetails.phoneNumber).toBe(sent);
  });
});

test.each([
  ['nothing', {}, {}, undefined],
  ['the coordinates of the drop-off', { dropoffLatitude: '' }, {}, 'Enter a drop-off location'],
  ['the coordinates of the pickup', { pickupAirportIata: '', pickupLongitude: 'east' }, {}, 'Enter a pickup location'],
  ['a duration', { serviceType: 'hourly', duration: 'long' }, {}, 'Choose a duration'],
  ['a time', { departAt: '' }, {}, 'Choose a time'],
  ['half an hour', { departAt: new Date(Date.now() + 600_000).toISOString() }, {}, 'Choose a later pickup time'],
  [
    'a day within reach',
    { departAt: new Date(Date.now() + 40 * 86_400_000).toISOString() },
    {},
    'Choose a pickup time in the next 30 days',
  ],
  ['a whole phone number', {}, { passengers: [{ ...ada, phoneNumber: '212' }] }, 'Add passenger details'],
  ['a car in place of one that is gone', {}, { selectedVehicleId: 'suv' }, 'Choose another car'],
  ['consent', {}, { termsAccepted: false }, 'Accept the terms to continue'],
])('the button asks for %s', (_, change: Partial<BlacklaneCheckoutParams>, choices, hint) => {
  const checkout = { state: { ...state, ...choices }, data, params: { ...params, ...change } };
  expect(getCheckoutValidationHint(checkout)).toBe(hint);
  if (hint) return;
  expect(getCheckoutValidationHint({ ...checkout, cardProblem: 'Add a card' })).toBe('Add a card');
  const soldOut = { ...checkout, data: { vehicleOptions: [] } };
  expect(getCheckoutValidationHint(soldOut)).toBe('No cars available');
});

test('the shares of a payment make up the price, and Zelk Cash names its card even when nothing is charged', () => {
  const card = { uuid: 'c1', isZelkCard: true } as never;
  const ledger = { total: 25, zelkCashApplied: 25, pointsApplied: 5000, pointsValueApplied: 50 } as never;
  expect(buildPayment(ledger, card)).toEqual({
    card: { cardUuid: 'c1', isZelkCard: true, amountCents: 2500 },
    points: { points: 5000, amountCents: 5000 },
    zelkCash: { amountCents: 2500 },
  });
  const paid = { total: 0, zelkCashApplied: 0, pointsApplied: 500, pointsValueApplied: 5 } as never;
  expect(buildPayment(paid, card)).toEqual({ points: { points: 500, amountCents: 500 } });
});

test('there is always a lead passenger', () => {
  const one = checkoutReducer(initialCheckoutState, { type: 'REMOVE_PASSENGER', index: 0 });
  expect(one).toBe(initialCheckoutState);
  const two = checkoutReducer(state, { type: 'REMOVE_PASSENGER', index: 0 });
  const patched = checkoutReducer(two, { type: 'SET_PASSENGER', index: 0, patch: { phoneNumber: '1' } });
  expect(patched.passengers).toEqual([{ ...makeEmptyPassenger(), phoneNumber: '1' }]);
  expect(checkoutReducer(patched, { type: 'SET_PASSENGER', index: 3, patch: {} })).toBe(patched);
});

test.each([
  [['on_hold', 'confirmed', 'some_new_status'], 0],
  [['before'], 1],
  [['pickup', 'wait_time'], 2],
  [['during', 'route_changed', 'kilometers_exceeded', 'hours_exceeded'], 3],
  [['finished'], 4],
  [['rejected', 'no_show', 'driver_no_show', 'canceled_by_admin', 'driver_emergency_cancel'], undefined],
])('%j is step %s', (statuses, step) => {
  for (const status of statuses) {
    const shown = getRideStepIndex(status);
    expect(shown.visible ? shown.activeIndex : undefined).toBe(step);
  }
});

test('the map centers on one point and fits several', () => {
  const [a, b] = [1, 2].map((latitude) => ({ latitude, longitude: 0 })) as [never, never];
  expect(getMapTarget([])).toBeUndefined();
  expect(getMapTarget([a])).toMatchObject({ region: { latitude: 1, latitudeDelta: 0.03, longitudeDelta: 0.03 } });
  expect(getMapTarget([a, b])).toMatchObject({ points: [a, b] });
});
