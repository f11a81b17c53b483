/*
 * Tests when the home feed shows a ride that was booked with a check, and that the ride's own
 * screen leaves the stored ride in place. The tests store a ride on the device, answer requests by
 * address and render with a signed-in store, since the visits are skipped for a guest. Negative
 * results are only checked after the ride was requested, because an empty feed would otherwise
 * pass before anything was read.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { diningApi } from '@core/features/dining/requests';
import { readCheckRide } from '@core/features/rides/check-ride';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import { act, screen, waitFor } from '@testing-library/react';
import { storeRideHome } from './fixtures';
import { keepPaidByNumber } from './paid-by-number';
import RunningRides from './RunningRides';
import DiningRide from './screens/DiningRide';

jest.mock('@app/shared/offers/use-visibility', () => ({ useVisibility: jest.fn() }));

test.each([
  ['tonight', 2, true, 1],
  // On the poor connection of a curb, say.
  ['tonight, of which they learn late', 2, false, 1],
  ['last night', 20, true, 0],
])(
  'whoever opens the app later reads that the driver canceled the ride home from dinner %s',
  async (_, hours, isDinnerKnown, count) => {
    // RunningRides awaits a car for six hours from the start of the dinner. A dinner of 2 hours
    // ago leaves 4 of them, so the cancellation is news; one of 20 hours ago is long past the
    // limit.
    const startsAt = new Date(Date.now() - hours * HOUR_MS).toISOString();
    const visit = {
      id: 'v',
      merchantId: 'lina',
      orderId: '1042',
      status: 'COMPLETED',
      paidAmountCents: 9000,
      startsAt,
    };
    // Fails the visits alone. The booking and the ride are still answered, so the ride can be
    // known before its dinner is.
    let isOffline = false;
    const get = jest.fn(async ({ url }: { url: string }) => {
      if (url === '/pos/visits' && isOffline) throw { isAxiosError: true, response: { status: 400 } };
      if (url === '/pos/visits') return { data: { visits: [{ visit, checks: [] }] } };
      if (url.endsWith('/rides/r')) return { data: { status: 'canceled', canceledBy: 'driver' } };
      // The booking only names the ride; its status comes from a second request, to the address
      // that ends in the ride's id.
      return { data: url.endsWith('/bookings/b') ? { status: 'booked', rideId: 'r' } : {} };
    });
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
    storeRideHome('1042', true);
    // The home feed waits for the visits, but not for long.
    const readVisits = () => store.dispatch(diningApi.endpoints.getDiningVisits.initiate());
    // With the visits in the store beforehand, the first render already knows when dinner began.
    // Otherwise the row has to start from the time of payment that is kept with the ride.
    if (isDinnerKnown) await readVisits();
    else isOffline = true;
    renderScreen(store, { Home: <RunningRides orderIds={['1042']} /> });
    // The count below doesn't wait for anything, so the ride must have been requested first.
    await waitFor(() => expect(get.mock.calls.map(([{ url }]) => url)).toContainEqual(expect.stringMatching(/\/r$/)));
    isOffline = false;
    // The late answer replaces the time of payment by the start of the dinner, and the notice must
    // survive that change.
    if (!isDinnerKnown) await act(async () => void (await readVisits()));
    // Lets answers that are still pending reach the screen before the texts are counted.
    await act(async () => {});
    expect(screen.queryAllByText('Ride was canceled')).toHaveLength(count);
  },
);

test('a member who pays a check by its number keeps the ride with it when they look at it before they pay', async () => {
  // The service knows of no booking here, so the ride that was stored on the device is all there
  // is to keep.
  const get = jest.fn(async ({ url }: { url: string }) => ({ data: url.includes('/public/') ? {} : { bookings: [] } }));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  storeRideHome('1044', false);
  renderScreen(store, { DiningRide }, { params: { orderId: '1044' } });
  await act(async () => {});
  expect(readCheckRide('1044')).toBeDefined();
});

test.each([
  ['leads to the ride that they paid for, too', true, 1],
  ['leads there by way of the check until they have paid', false, 0],
])(
  'while the table still has to pay, the home page of a diner who pays by the check’s number %s',
  async (_, hasPaid, count) => {
    // Each case has its own id, so the payment noted in the first one doesn't count in the second.
    const orderId = `paid-${hasPaid}`;
    // Half of the 9000 is still due and the check stays open, so only the noted payment can tell a
    // diner who has paid from one who hasn't.
    const check = {
      id: orderId,
      checkState: 'open',
      checkAmounts: { subtotalAmountCents: 9000, requiredTotalAmountCents: 9000 },
      dueAmountCents: 4500,
      taxAmountCents: 0,
      items: [],
    };
    const visit = { id: 'v', merchantId: 'lina', orderId, status: 'ONGOING' };
    const get = jest.fn(async ({ url }: { url: string }) => {
      if (url === '/pos/visits') return { data: { visits: [{ visit, checks: [check] }] } };
      if (url.endsWith('/rides/r')) return { data: { status: 'accepted' } };
      return { data: url.endsWith('/bookings/b') ? { status: 'booked', rideId: 'r' } : {} };
    });
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
    await store.dispatch(diningApi.endpoints.getDiningVisits.initiate());
    // Has to precede the render, which decides by it whether the row is hidden for a diner at the
    // table.
    if (hasPaid) keepPaidByNumber(check.id);
    storeRideHome(orderId, true);
    renderScreen(store, { Home: <RunningRides orderIds={[orderId]} /> });
    await waitFor(() => expect(get.mock.calls.map(([{ url }]) => url)).toContainEqual(expect.stringMatching(/\/r$/)));
    await act(async () => {});
    expect(screen.queryAllByText('Your ride home')).toHaveLength(count);
  },
);
