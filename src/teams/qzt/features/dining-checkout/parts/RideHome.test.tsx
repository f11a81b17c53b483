import { renderScreen } from '@app/navigation/test-support';
import { memberKey } from '@core/features/auth/member-keys';
import { nameRideSubmission, readCheckRide } from '@core/features/rides/check-ride';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { submit } from '@core/services/submission/submission';
import type { Attempt } from '@core/services/submission/types';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { screen, waitFor } from '@testing-library/react';
import { RIDE_HOME, storeRideHome } from '../fixtures';
import { RideAfterMeal } from './RideHome';

jest.mock('@app/teams/local-merchants/features/car-service/FollowedRide', () => ({ FollowedRide: () => null }));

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
  readAnswer: () => 'accepted' as const,
  hasOwnUnknownMessage: true,
});

// The car is called once the check is paid, whether or not the diner knows of it.
test('a ride whose booking got no answer is still followed after the check is paid', async () => {
  await submit({ ...optionsOf('1042'), send: lose }, 'ride');
  showAfterMeal('1042', { get: lose });
  expect(await screen.findByText('Your ride may still be going through', {}, { timeout: 20_000 })).toBeTruthy();
}, 60_000);

test('a changed ride that is found only after the check is paid replaces the former one, so that one car comes', async () => {
  storeRideHome('1043', true, { bookingId: 'former' });
  async function send(_: string, { idempotencyKey }: Attempt) {
    zelkStorage.setObject(memberKey(`rides.sent-ride.${idempotencyKey}`), { isPaid: true, rideDetails: RIDE_HOME });
    return lose();
  }
  await submit({ ...optionsOf('1043'), send }, 'changed ride');
  const canceled: string[] = [];
  showAfterMeal('1043', {
    get: async ({ url }: { url: string }) =>
      url === '/public/rides/booking' ? { data: { bookingId: 'next', bookingToken: 't' } } : lose(),
    delete: async ({ url }: { url: string }) => {
      canceled.push(url);
      return { data: '' };
    },
  });
  await waitFor(() => expect(canceled).toEqual(['/public/lyft/concierge/bookings/former']), { timeout: 20_000 });
  expect(readCheckRide('1043')?.bookingHandle.bookingId).toBe('next');
}, 60_000);
