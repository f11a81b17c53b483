import { openBladeSearch, toCarCheckoutParams } from './search-routing';

const navigateTo = jest.fn();
beforeEach(() => navigateTo.mockClear());

test.each([
  ['2026-03-05T09:05:00', '9:05'],
  ['2026-03-05T21:30:00', '21:30'],
])('a helicopter for %s is searched at %s', (arrivalTime, time) => {
  const [from, to] = [{ name: 'Manhattan' }, { name: 'JFK' }];
  const search = { from, to, departDate: 'day', arrivalTime: new Date(arrivalTime), numAdults: 2 };
  openBladeSearch(navigateTo, search, undefined);
  openBladeSearch(navigateTo, search, { regionName: 'Manhattan', time });
  expect(navigateTo.mock.calls).toEqual([
    ['BladeSearch', { to, from, date: 'day', time, numAdults: 2 }],
    ['BladeResults', { regionName: 'Manhattan', time, originName: 'Manhattan', destinationName: 'JFK' }],
  ]);
});

test('a ride by the hour has no drop-off, and an unknown time zone is left out', () => {
  const ride = {
    serviceType: 'hourly',
    departAt: '2026-03-05T22:00:00Z',
    pickupTimezone: '',
    pickupAddress: '48 Alder Court',
    pickupPlaceId: 'p1',
    pickupLatitude: '40.7',
    pickupLongitude: '-74',
    dropoffAddress: 'JFK',
    dropoffPlaceId: 'p2',
    dropoffLatitude: '40.6',
    dropoffLongitude: '-73.8',
    isAirportTrip: true,
  };
  expect(Object.keys(toCarCheckoutParams({ ...ride, duration: '7200' }))).not.toContain('dropoffAddress');
  const transfer = toCarCheckoutParams({ ...ride, duration: '', pickupTimezone: 'America/New_York' });
  expect(transfer).toMatchObject({ dropoffPlaceId: 'p2', pickupTimezone: 'America/New_York' });
  expect(toCarCheckoutParams(ride)).not.toHaveProperty('pickupTimezone');
});
