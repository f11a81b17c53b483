/*
 * Tests the partner's conversions directly, and its store and requests through a real app store
 * with a fake fetcher. The conversion tests cover the gaps in the partner's data: half a position,
 * seat 0 and a missing region. The store tests dispatch the same thunks and endpoints as the app,
 * then check the selectors or the calls that reached the fetcher.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { formatNearestLocationsForSC, formatSoulCycleBookingToGenericClass } from './soulcycle-records';
import { soulCycleApi } from './soulcycle-requests';
import { fetchClasses, selectClasses, selectClassesError, selectVelloraClasses } from './soulcycle-store';

const origin = { latitude: 40.7, longitude: -74 };

test('studios are listed nearest first, and one without a place comes last', () => {
  const near = { id: 1, title: 'Near', latitude: 40.7, longitude: -74.001 };
  const far = { id: 2, title: 'Far', latitude: 41, longitude: -74 };
  // Has a latitude but no longitude, which must count as no place at all.
  const unplaced = { id: 3, title: 'Unplaced', latitude: 40.7 };
  // Passed in the reverse of the expected order, so a missing sort would fail the test.
  const listed = formatNearestLocationsForSC([unplaced, far, near], origin);
  expect(listed.map(({ location }) => location.name)).toEqual(['Near', 'Far', 'Unplaced']);
  // The studio has no region and no zip, so this also pins the defaults for both.
  expect(listed[2]).toMatchObject({ distanceInKm: -1, location: { zelkLocationId: '3', stateCode: '0', zipcode: '' } });
});

// The first row pins that seat 0 becomes undefined and not "0"; the second that a real seat
// becomes text and that 1 closes cancellation.
test.each([
  [
    { seatId: 0, past_cancellation_window: 0 },
    { seatId: undefined, pastCancellationWindow: false },
  ],
  [
    { seatId: 14, past_cancellation_window: 1 },
    { seatId: '14', pastCancellationWindow: true },
  ],
])('a reservation with %j', (fields, expected) => {
  const studio = { id: 1204, title: 'SoulCycle', regionId: 1 };
  const reserved = { classId: 7, type: 'Rhythm Ride', studio, when: '2031-03-03T12:00:00Z', reservationId: 'r' };
  expect(formatSoulCycleBookingToGenericClass({ ...reserved, ...fields })).toMatchObject({ id: '7', ...expected });
});

test('member-day classes are kept apart, and a failure is remembered until the next search', async () => {
  const item = { id: 7, type: 'Rhythm Ride', when: '2031-03-03T12:00:00Z', studio: { id: 1204, title: 'SoulCycle' } };
  const get = jest.fn(async () => ({ data: { classes: [item] } }));
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const search = (isForVellora: boolean) =>
    store.dispatch(fetchClasses({ startDate: '2031-03-03', endDate: '2031-03-03', regionId: 1, isForVellora }));

  // Only the first call fails; the next one falls back to the answer with the class.
  get.mockRejectedValueOnce({ status: 400 });
  await search(true);
  expect(selectClassesError(store.getState())).toBeDefined();
  await search(true);
  // The second search clears the error when it starts, and its success leaves it cleared.
  expect(selectClassesError(store.getState())).toBeUndefined();
  // The ordinary list must stay empty, since both searches were for member-day classes.
  expect([selectVelloraClasses(store.getState()), selectClasses(store.getState())]).toEqual([[item], []]);
});

test('a new seat and the fingerprint are sent under the partner’s names', async () => {
  const answer = async () => ({ data: '' });
  const fetcher = { post: jest.fn(answer), put: jest.fn(answer) };
  const store = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  const { postSCReservation, editSCReservation } = soulCycleApi.endpoints;
  // The const assertion keeps the payment method a literal, as a plain string would be too wide
  // for the reservation's type.
  const reservation = { classId: '7', paymentMethod: 'CC' as const };
  await store.dispatch(postSCReservation.initiate({ reservation, seonFingerprint: 'device' }));
  await store.dispatch(editSCReservation.initiate({ reservationId: 'r', seatId: 'BIKE-2' }));
  expect(fetcher.post).toHaveBeenCalledWith(
    expect.objectContaining({
      url: '/soulcycle/v2/bike-reservation',
      body: { ...reservation, seonFingerprint: 'device' },
    }),
  );
  // The argument is seatId, yet the body must say seat_id.
  expect(fetcher.put).toHaveBeenCalledWith(
    expect.objectContaining({ url: '/soulcycle/reserved_classes/r', body: { seat_id: 'BIKE-2' } }),
  );
});
