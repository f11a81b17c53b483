/*
 * These tests run the ride hooks and the feed row against a real store in which just the fetcher
 * is faked, so every request still passes through the real endpoints and their cache. A test
 * changes what the server says by reassigning a local variable that the fake reads at call time,
 * then forces a refetch or invalidates `RideBookings` so that the change is looked up. Between
 * them they take a ride from accepted through canceled to deleted, check when its feed row comes
 * and goes, and check what remains of a chauffeur booking whose record is gone.
 */
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { ridesApi } from '@core/features/rides/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { RunningRideRow } from './RunningRideRow';
import { useChauffeurBooking } from './use-chauffeur-booking';
import { useRide } from './use-ride';

jest.mock('@app/shared/offers/use-visibility', () => ({ useVisibility: jest.fn() }));

test('a ride stays on screen as it moves on, and the points that paid for it are back once the driver cancels it', async () => {
  const stop = { address: '', lat: 0, lng: 0 };
  // Stands for the server's state. A new value changes nothing on screen until something fetches
  // again.
  let status = 'accepted';
  const get = async ({ url }: { url: string }) => {
    // Shaped like an axios error, because the hook tells a missing record from other failures by
    // its 404. Every URL fails from then on, not only the booking's.
    if (status === 'deleted') throw { isAxiosError: true, response: { status: 404 } };
    if (url.endsWith('/rides/r')) return { data: { status, origin: stop, destination: stop } };
    if (url.endsWith('/bookings/b')) return { data: { status: 'booked', rideId: 'r' } };
    return { data: { availablePoints: status === 'canceled' ? 900 : 0, currentTierName: 'Blue Tier' } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const { loyaltyUser } = loyaltyUserApi.endpoints;
  const pointsOf = () => loyaltyUser.select()(store.getState()).data?.availablePoints;
  // Leaves a subscription open. Invalidating a tag refetches only the queries that somebody
  // subscribes to, so without it the points would never be loaded again.
  await store.dispatch(loyaltyUser.initiate());

  // The tabs hand over the whole record of the member's list.
  const listed = { bookingId: 'b', bookingToken: 't', lyftRideStatus: 'pending' };
  const { result, rerender, unmount } = renderHook(useRide, {
    initialProps: listed,
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.status).toMatchObject({ kind: 'ride', ride: { status: 'accepted' } }));
  expect(pointsOf()).toBe(0);
  // Only the listed status differs here. If that field reached the query argument, the cache key
  // would change, the current data would be empty, and the next line would no longer find a ride.
  rerender({ ...listed, lyftRideStatus: 'accepted' });
  expect(result.current.status.kind).toBe('ride');

  status = 'canceled';
  const ride = { rideId: 'r', bookingToken: 't' };
  // The same argument as the hook's own ride query, so the answer lands in the cache entry that
  // the hook is reading.
  await act(() =>
    store.dispatch(ridesApi.endpoints.getLyftConciergeRideByIdPublic.initiate(ride, { forceRefetch: true })),
  );
  // Nothing here asks for the points: the canceled status makes the hook invalidate the balance
  // tags, and the open subscription refetches, from 0 to 900.
  await waitFor(() => expect(pointsOf()).toBe(900));

  // Cleared: its record is gone a moment before the card is.
  status = 'deleted';
  await act(async () => void store.dispatch(ridesApi.util.invalidateTags(['RideBookings'])));
  await waitFor(() => expect(result.current.isCleared).toBe(true));
  // The failed refetch keeps the last ride in the cache, and a ride that is over ignores lookup
  // errors, so the 404 shows only as `isCleared`.
  expect(result.current.status).toMatchObject({ kind: 'ride', ride: { status: 'canceled' } });
  // Unmounting comes first, so that no mounted hook is left to react to the emptied cache.
  unmount();
  store.dispatch(ridesApi.util.resetApiState());
});

// Columns: who canceled, the titles shown before, the titles shown after. A passenger's own
// cancellation takes the row away without any news.
test.each([
  ['driver', ['Driver is on the way'], ['Ride was canceled']],
  ['passenger', ['Driver is on the way'], []],
])(
  'the feed says how a ride that its %s canceled ended while the member looked on',
  async (canceledBy, before, after) => {
    let ride: object = { status: 'accepted' };
    const get = async ({ url }: { url: string }) => ({
      data: url.endsWith('/rides/r') ? ride : { status: 'booked', rideId: 'r' },
    });
    const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
    render(
      <Provider store={store}>
        <ThemeProvider>
          <RunningRideRow bookingHandle={{ bookingId: 'b', bookingToken: 't' }} onPress={() => {}} />
        </ThemeProvider>
      </Provider>,
    );
    // Returns those of the two titles that are on screen, so one comparison checks both what is
    // shown and what is not.
    const titles = () => ['Driver is on the way', 'Ride was canceled'].filter((title) => screen.queryByText(title));
    await waitFor(() => expect(titles()).toEqual(before));
    ride = { status: 'canceled', canceledBy };
    await act(async () => void store.dispatch(ridesApi.util.invalidateTags(['RideBookings'])));
    await waitFor(() => expect(titles()).toEqual(after));
    // Whoever has looked at it knows.
    for (const title of after) fireEvent.click(screen.getByText(title));
    expect(titles()).toEqual([]);
  },
);

test.each([
  ['that the member’s list names', true, 1],
  ['of an earlier dinner, which may be over,', false, 0],
])('a ride %s has its place in the feed while its status loads: %s', async (_, isListed, count) => {
  // The promise never settles, so whatever the row shows must come from its props alone.
  const store = createAppStore({ fetcher: { get: () => new Promise(() => {}) } } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <RunningRideRow
          isListed={isListed}
          bookingHandle={{ bookingId: 'b', bookingToken: 't' }}
          destination="Home"
          onPress={() => {}}
        />
      </ThemeProvider>
    </Provider>,
  );
  // Its icon loads.
  await act(async () => {});
  expect(screen.queryAllByText('Your ride home')).toHaveLength(count);
});

// With the record gone, an unfinished ride (`on_hold`) reads as canceled and loses its ride
// status, while a finished one keeps both values. Neither reports an error.
test.each([
  ['on_hold', 'canceled', undefined],
  ['finished', 'booked', 'finished'],
])('a chauffeur booking that is gone when its ride was %s counts as %s', async (rideStatus, status, shown) => {
  const record = { status: 'booked', rideDetails: { blacklaneRideStatus: rideStatus } };
  const get = jest.fn().mockRejectedValue({ isAxiosError: true, response: { status: 404 } });
  // Applies to the first call only. Each later call falls back to the 404 above.
  get.mockResolvedValueOnce({ data: record });
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const { result } = renderHook(() => useChauffeurBooking({ bookingId: 'b', bookingToken: 't' }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.booking).toMatchObject(record));
  await act(async () => void store.dispatch(ridesApi.util.invalidateTags(['RideBookings'])));
  await waitFor(() => expect(get).toHaveBeenCalledTimes(2));
  const { booking, error } = result.current;
  expect([booking?.status, booking?.rideDetails?.blacklaneRideStatus, error]).toEqual([status, shown, undefined]);
});
