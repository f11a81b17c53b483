import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { type CheckRide, readCheckRide, storeCheckRide, useRestoredRide } from './check-ride';
import { ridesApi } from './requests';

const next = { bookingId: 'next', bookingToken: 't', orderId: '7', paymentStatus: 'PAID', rideType: 'lyft' };

test.each([
  ['changed for another', [next], 'next'],
  ['canceled and cleared', [], undefined],
])('a check’s ride that was %s on another phone isn’t called unavailable', async (_, bookings, expected) => {
  storeCheckRide('7', { bookingHandle: { bookingId: 'former', bookingToken: 't' } } as CheckRide);
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/former')) throw { isAxiosError: true, response: { status: 404 } };
    return { data: { bookings } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderHook(() => useRestoredRide('7', { isMember: true }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(readCheckRide('7')?.bookingHandle.bookingId).toBe(expected));
  store.dispatch(ridesApi.util.resetApiState());
});
