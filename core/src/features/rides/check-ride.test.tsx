import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { type CheckRide, readCheckRide, storeCheckRide, useCheckRide, useRestoredRide } from './check-ride';
import { ridesApi } from './requests';
import { rideOrdersKey } from './ride-orders';

const next = { bookingId: 'next', bookingToken: 't', orderId: '7', paymentStatus: 'PAID', rideType: 'lyft' };

const former = { bookingHandle: { bookingId: 'former', bookingToken: 't' }, isPaid: true } as CheckRide;
const bookedAsGuest = (priceCents: number) =>
  ({ ...former, isPaid: false, rideDetails: { cost: { priceCents } } }) as CheckRide;

test.each([
  ['was changed for another on another phone', former, 404, [next], 'next'],
  ['was canceled and cleared on another phone', former, 404, [], undefined],
  ['they booked as a guest, and no longer pay for with the check,', bookedAsGuest(1240), 200, [], undefined],
  ['the restaurant gave them as a guest', bookedAsGuest(0), 200, [], undefined],
])('a ride that %s doesn’t stay with a member’s check', async (_, known, status, bookings, expected) => {
  storeCheckRide('7', known);
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/former') && status === 404) throw { isAxiosError: true, response: { status } };
    return { data: { status: 'booked', bookings } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const { unmount } = renderHook(() => useRestoredRide('7', { isMember: true }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(readCheckRide('7')?.bookingHandle.bookingId).toBe(expected));
  unmount();
  store.dispatch(ridesApi.util.resetApiState());
});

test('the home feed follows the rides of the last evenings only', () => {
  for (const orderId of ['1', '2', '3', '4', '5', '6']) storeCheckRide(orderId, {} as CheckRide);
  expect(zelkStorage.getObject(rideOrdersKey())).toEqual(['6', '5', '4', '3', '2']);
});

test('clearing a ride that is over leaves one that was booked since the press', () => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  const rideOf = (bookingId: string) =>
    ({ bookingHandle: { bookingId, bookingToken: 't' }, isPaid: true }) as CheckRide;
  storeCheckRide('8', rideOf('over'));
  const { result } = renderHook(() => useCheckRide('8'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const clear = result.current.removeRide;
  act(() => result.current.setRide(rideOf('next')));
  act(clear);
  expect(readCheckRide('8')?.bookingHandle.bookingId).toBe('next');
  act(() => result.current.removeRide());
  expect(readCheckRide('8')).toBeUndefined();
});
