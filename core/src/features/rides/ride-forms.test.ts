import { TextDecoder } from 'node:util';
import { MINUTE_MS } from '@core/services/time/durations';
import { orderFares } from './fares';
import { createLyftValidationSchema } from './lyft-form';
import {
  closestStepMinutes,
  formatTimeFromSeconds,
  getPickerDefaultOptions,
  isValidLyftPickupTime,
} from './pickup-times';
import type { RidePlace } from './types';

// jsdom has none.
Object.assign(globalThis, { TextDecoder });

const NOW = Date.parse('2026-03-02T12:00:00Z');
beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

const fromNow = (minutes: number) => new Date(NOW + minutes * MINUTE_MS).toISOString();
const MONTH = 30 * 24 * 60;

test.each([
  [{}, fromNow(30), new Date(NOW + MONTH * MINUTE_MS - 1).toISOString()],
  [{ min: fromNow(10), max: fromNow(20) }, fromNow(30), fromNow(30)],
  [{ min: fromNow(120), max: fromNow(MONTH + 60) }, fromNow(120), fromNow(MONTH + 60)],
  [{ min: 'someday' }, fromNow(30), new Date(NOW + MONTH * MINUTE_MS - 1).toISOString()],
])('the picker’s bounds for %j', (options, min, max) => {
  expect(getPickerDefaultOptions({ ...options, timezone: 'Asia/Tokyo' })).toEqual({ min, max, timezone: 'Asia/Tokyo' });
});

test('the earliest time on offer holds while the form is filled in, and lapses then', () => {
  const chosen = NOW + 30 * MINUTE_MS;
  expect([isValidLyftPickupTime(chosen), isValidLyftPickupTime(null)]).toEqual([true, false]);
  jest.setSystemTime(NOW + 3 * MINUTE_MS);
  expect(isValidLyftPickupTime(chosen)).toBe(true);
  jest.setSystemTime(NOW + 10 * MINUTE_MS);
  expect(isValidLyftPickupTime(chosen)).toBe(false);
});

test('steps and durations', () => {
  expect([7, 30, 31, 0, undefined, 2.5, -5].map(closestStepMinutes)).toEqual([10, 30, 30, 1, 1, 3, 1]);
  expect([undefined, 0, 45, 240, 3600, 3900].map(formatTimeFromSeconds)).toEqual([
    '',
    '',
    '1 min',
    '4 min',
    '1 hr',
    '1 hr 5 min',
  ]);
});

test('fares come in the partner’s order, the later of two', () => {
  const fares = ['c', 'a', 'x', 'a'].map((rideType, price) => ({ rideType, price }));
  const order: string[] = ['a', 'b', 'c'];
  expect(orderFares(fares, order)).toEqual([fares[3], fares[0]]);
  expect(orderFares(fares, order, ['c', 'b'])).toEqual([fares[0]]);
});

const place = { mainText: 'Home', secondaryText: '', address: '48 Alder Court', lat: 40.69, lng: -73.99 } as RidePlace;
const complete = {
  passenger: { firstName: 'Ada', lastName: 'Moreno', phoneNumber: '(212) 555-0148', email: '' },
  origin: place,
  destination: place,
  fareEstimate: { rideType: 'lyft', costToken: 'token' },
  cost: { priceCents: 0 },
};

test.each([
  [{}, []],
  [{ pickupTimeMs: null }, []],
  [{ destination: { ...place, lat: undefined } }, ['destination']],
  [{ origin: null, fareEstimate: null, cost: {} }, ['origin', 'fareEstimate', 'cost']],
  [
    { passenger: { firstName: ' ', lastName: 'Moreno', phoneNumber: '12', email: '' } },
    ['passenger.firstName', 'passenger.phoneNumber'],
  ],
])('a ride form with %j', (changes, invalid) => {
  const schema = createLyftValidationSchema({ optionalFields: { passenger: { email: true } } });
  const { error, data } = schema.safeParse({ ...complete, ...changes } as never);
  expect(error?.issues.map(({ path }) => path.join('.')) ?? []).toEqual(invalid);
  if (data) expect(data.passenger.phoneNumber).toBe('+12125550148');
});
