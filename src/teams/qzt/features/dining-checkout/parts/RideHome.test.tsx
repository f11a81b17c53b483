/*
 * Tests that a ride booked with a check is neither lost nor doubled around the payment. Bookings
 * go through the real submission and storage code, under the name that RideAfterMeal looks up,
 * while a fake fetcher plays the server. The tests then render the part after the meal or the
 * checkout pages, and look at the text, the cancellations or the stored ride.
 */
import { renderScreen } from '@app/navigation/test-support';
import { memberKey } from '@core/features/auth/member-keys';
import { setAuthTokens } from '@core/features/auth/state';
import { nameRideSubmission, readCheckRide } from '@core/features/rides/check-ride';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents } from '@core/services/format/money';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { submit } from '@core/services/submission/submission';
import type { Attempt } from '@core/services/submission/types';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, screen, waitFor } from '@testing-library/react';
import { RIDE_HOME, storeRideHome } from '../fixtures';
import { RideAfterMeal, RideHome } from './RideHome';

jest.mock('@app/teams/local-merchants/features/car-service/FollowedRide', () => ({ FollowedRide: () => null }));

/**
 * Rejects like an axios request that got no response, which leaves open whether the server acted
 * on it.
 */
async function lose() {
  throw { isAxiosError: true, code: 'ERR_NETWORK' };
}

function showAfterMeal(orderId: string, fetcher: object) {
  renderScreen(createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra), {
    Paid: <RideAfterMeal orderId={orderId} />,
  });
}

const optionsOf = (orderId: string) => ({
  name: nameRideSubmission(orderId),
  // Never decides anything here, since both sends throw before there is an answer to read.
  readAnswer: () => 'accepted' as const,
  hasOwnUnknownMessage: true,
});

// The car is called once the check is paid, whether or not the diner knows of it.
test('a ride whose booking got no answer is still followed after the check is paid', async () => {
  // No ride is stored for this order. The open attempt alone has to make RideAfterMeal draw.
  await submit({ ...optionsOf('1042'), send: lose }, 'ride');
  showAfterMeal('1042', { get: lose });
  expect(await screen.findByText('Your ride may still be going through', {}, { timeout: 20_000 })).toBeTruthy();
}, 60_000);

test('a changed ride that is found only after the check is paid replaces the former one, so that one car comes', async () => {
  storeRideHome('1043', true, { bookingId: 'former' });
  async function send(_: string, { idempotencyKey }: Attempt) {
    // Stored under the attempt's key before the connection is lost. The booking that is found
    // later brings only an id and a token, not these details.
    zelkStorage.setObject(memberKey(`rides.sent-ride.${idempotencyKey}`), { isPaid: true, rideDetails: RIDE_HOME });
    return lose();
  }
  await submit({ ...optionsOf('1043'), send }, 'changed ride');
  const canceled: string[] = [];
  showAfterMeal('1043', {
    // Only the lookup of the booking gets an answer; other reads fail like a lost connection.
    get: async ({ url }: { url: string }) =>
      url === '/public/rides/booking' ? { data: { bookingId: 'next', bookingToken: 't' } } : lose(),
    delete: async ({ url }: { url: string }) => {
      canceled.push(url);
      return { data: '' };
    },
  });
  // The whole list is compared, so a second cancellation, or one of the new booking, would fail
  // the test.
  await waitFor(() => expect(canceled).toEqual(['/public/lyft/concierge/bookings/former']), { timeout: 20_000 });
  expect(readCheckRide('1043')?.bookingHandle.bookingId).toBe('next');
}, 60_000);

test('a member who pays their check by its number keeps the ride with it, also over the page of that check', async () => {
  const get = jest.fn(async ({ url }: { url: string }) => ({ data: url.includes('/public/') ? {} : { bookings: [] } }));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const check = { merchantId: 'lina', orderId: '1045', orderAmountCents: asCents(3000) };
  const screens = { Checkout: <RideHome {...check} />, GuestCheckout: <RideHome {...check} isGuest /> };
  // Both pages are in the stack for the same order, with the guest page on top of the member's.
  renderScreen(store, screens, { routes: [{ name: 'Checkout' }, { name: 'GuestCheckout' }] });
  await act(async () => storeRideHome('1045', false));
  // That nothing gets removed can't be waited for, so the test gives it a second to go wrong.
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  expect(readCheckRide('1045')).toBeDefined();
  // With the guest page gone, the member's page drops the same ride, so it was the page on top
  // that made the difference.
  act(() => navigationRef.goBack());
  await waitFor(() => expect(readCheckRide('1045')).toBeUndefined());
});
