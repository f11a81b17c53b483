import { type CheckRide, formerRidesKey, storeCheckRide, useCheckRide } from '@core/features/rides/check-ride';
import { ridesApi, useDeleteLyftConciergeBookingsPublicMutation } from '@core/features/rides/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useRideReplacement } from './former-rides';

jest.mock('@core/features/rides/requests', () => ({
  ...jest.requireActual<object>('@core/features/rides/requests'),
  useDeleteLyftConciergeBookingsPublicMutation: jest.fn(),
}));

const rideOf = (bookingId: string) => ({ bookingHandle: { bookingId, bookingToken: 'token' } }) as CheckRide;

test('a ride that is changed again before the first one was canceled leaves neither of them booked', async () => {
  const answers: (() => void)[] = [];
  const remove = jest.fn((_: object) => ({ unwrap: () => new Promise<void>((resolve) => answers.push(resolve)) }));
  (useDeleteLyftConciergeBookingsPublicMutation as jest.Mock).mockReturnValue([remove]);
  const { result, rerender } = renderHook(({ ride }) => useRideReplacement('order-1', rideOf(ride), () => {}), {
    initialProps: { ride: 'first' },
  });
  const known = () =>
    zelkStorage.getObject<CheckRide[]>(formerRidesKey('order-1'))?.map(({ bookingHandle }) => bookingHandle.bookingId);

  await act(async () => result.current(rideOf('second')));
  rerender({ ride: 'second' });
  await act(async () => result.current(rideOf('third')));
  expect(remove).toHaveBeenCalledTimes(2);
  expect(known()).toEqual(['first', 'second']);
  await act(async () => answers[0]?.());
  expect(known()).toEqual(['second']);
  await act(async () => answers[1]?.());
  expect(known()).toEqual([]);
});

test('a guest doesn’t pay for a ride whose booking fails after it was accepted', async () => {
  let status = 'processing';
  const get = async () => ({ data: { status } });
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const handle = { bookingId: 'first', bookingToken: 'token' };
  const rideDetails = { cost: { priceCents: 1240 } };
  // The service may answer a booking with more than its handle.
  const ride = { bookingHandle: { ...handle, createdAt: 1 }, isPaid: false, rideDetails };
  storeCheckRide('order-2', ride as unknown as CheckRide);
  const { result } = renderHook(() => useCheckRide('order-2'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const { initiate } = ridesApi.endpoints.getLyftConciergeBookingStatusByIdPublic;
  const lookUp = () => act(() => store.dispatch(initiate(handle, { forceRefetch: true })));
  await lookUp();
  expect(result.current.unpaidCents).toBe(1240);

  status = 'failed';
  await lookUp();
  expect(result.current).toMatchObject({ comingRide: undefined, unpaidCents: 0 });
});
