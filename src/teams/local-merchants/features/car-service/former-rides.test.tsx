import { type CheckRide, formerRidesKey, storeCheckRide, useCheckRide } from '@core/features/rides/check-ride';
import { ridesApi, useDeleteLyftConciergeBookingsPublicMutation } from '@core/features/rides/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, render, renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { FormerRides, useRideReplacement } from './former-rides';

jest.mock('@core/features/rides/requests', () => ({
  ...jest.requireActual<object>('@core/features/rides/requests'),
  useDeleteLyftConciergeBookingsPublicMutation: jest.fn(),
}));

const rideDetails = { cost: { priceCents: 1240 }, destination: { mainText: 'Sora Table' } };
const rideOf = (bookingId: string) =>
  ({ bookingHandle: { bookingId, bookingToken: 'token' }, isPaid: false, rideDetails }) as CheckRide;

function renderWithStatus<Result>(readStatus: () => string, useResult: () => Result) {
  const get = async () => ({ data: { status: readStatus() } });
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  return { store, wrapper, ...renderHook(useResult, { wrapper }) };
}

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

test('a former ride is not called “still booked” at the moment its cancellation is confirmed', async () => {
  const remove = () => ({ unwrap: () => new Promise<void>((resolve) => setTimeout(resolve, 50)) });
  (useDeleteLyftConciergeBookingsPublicMutation as jest.Mock).mockReturnValue([remove]);
  const { result, wrapper } = renderWithStatus(
    () => 'processing',
    () => useRideReplacement('order-3', rideOf('first'), () => {}),
  );
  const { container } = render(<FormerRides orderId="order-3" />, { wrapper });
  const shown: (string | null)[] = [];
  const observer = new MutationObserver((changes) => {
    for (const { addedNodes } of changes) shown.push(...[...addedNodes].map(({ textContent }) => textContent));
  });
  observer.observe(container, { childList: true, subtree: true });

  act(() => result.current(rideOf('second')));
  await waitFor(() => expect(zelkStorage.getObject(formerRidesKey('order-3'))).toEqual([]));
  expect(shown).toEqual([]);
});

test('a guest doesn’t pay for a ride whose booking fails after it was accepted', async () => {
  let status = 'processing';
  const handle = { bookingId: 'first', bookingToken: 'token' };
  // The service may answer a booking with more than its handle.
  const ride = { bookingHandle: { ...handle, createdAt: 1 }, isPaid: false, rideDetails };
  storeCheckRide('order-2', ride as unknown as CheckRide);
  const { result, store } = renderWithStatus(
    () => status,
    () => useCheckRide('order-2'),
  );
  const { initiate } = ridesApi.endpoints.getLyftConciergeBookingStatusByIdPublic;
  const lookUp = () => act(() => store.dispatch(initiate(handle, { forceRefetch: true })));
  await lookUp();
  expect(result.current.unpaidCents).toBe(1240);

  status = 'failed';
  await lookUp();
  expect(result.current).toMatchObject({ comingRide: undefined, unpaidCents: 0 });
});
