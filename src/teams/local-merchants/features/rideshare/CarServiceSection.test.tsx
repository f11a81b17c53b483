/*
 * The Rideshare section and the home feed's `CalledCars` are rendered here over a real store with
 * a faked fetcher. The fake answers in steps, as the app asks: the list of bookings, then a
 * booking that names its ride, then the ride itself, which is where a test says who canceled.
 * Tokens are dispatched before rendering, since the section draws nothing for a member who isn't
 * signed in. Several tests let the list and the ride disagree, or change one after the other, to
 * see which rides stay on screen. Device storage is shared by all stores, so it is emptied before
 * each test.
 */
import { setAuthTokens } from '@core/features/auth/state';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { keepInvitedRide } from '@core/features/rides/invited-rides';
import { ridesApi } from '@core/features/rides/requests';
import { latestCarKey } from '@core/features/rides/ride-orders';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import CalledCars from '../car-service/CalledCars';
import CarServiceSection from './CarServiceSection';

jest.mock('@app/shared/offers/use-visibility', () => ({ useVisibility: jest.fn() }));
jest.mock('@app/teams/platform/features/submission/OpenAttemptNotice', () => ({ OpenAttemptNotice: () => null }));
/**
 * The `mock` prefix is required: Jest lifts `jest.mock` calls above the imports and lets their
 * factories use outer variables only under such names. It is read when the hook runs, by which
 * time it has its value.
 */
const mockNavigateTo = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: mockNavigateTo }),
}));

// Storage outlives a single store. The latest called car or a kept invitation would otherwise
// carry over into the next test.
beforeEach(() => zelkStorage.clearAll());

test('a planned ride reads its time, and how far its car is once that has been called', async () => {
  const planned = {
    bookingToken: 't',
    bookingType: 'scheduled',
    paymentStatus: 'PAID',
    lyftRideStatus: 'scheduled',
    rideType: 'lyft',
    pickupTimeMs: Date.now() + 1000,
  };
  // Both are listed as `scheduled` and differ only in their ids, so the list can't be what tells
  // the called car from the other one.
  const bookings = ['coming', 'later'].map((bookingId) => ({ ...planned, bookingId }));
  const stop = { address: '1 Main St', lat: 40.7, lng: -74 };
  const get = async ({ url }: { url: string }) => {
    if (url === '/lyft/concierge/bookings') return { data: { bookings } };
    // A booking hands its own id back as its ride's id. The ride's URL then ends with the same
    // word, which lets the fake choose a status for each ride.
    const id = url.split('/').at(-1);
    if (url.includes('/bookings/')) return { data: { status: 'booked', rideId: id } };
    const status = id === 'coming' ? 'accepted' : 'scheduled';
    // 200 seconds are 3.33 minutes, which the row is expected to round up to 4.
    return { data: { status, rideType: 'lyft', origin: { ...stop, etaSeconds: 200 }, destination: stop } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <CarServiceSection {...({ config: {} } as CategorySectionProps)} />
    </Provider>,
  );
  expect(await screen.findByText('Driver arriving in 4 min')).toBeTruthy();
  // Exactly one row still reads a time, the one of `later`. The pickup is a second ahead, so its
  // day is today, or tomorrow if the test runs just before midnight.
  expect(screen.getAllByText(/^(Today|Tomorrow) at/)).toHaveLength(1);
});

// The same cancellation seen from three places: as a card for an on-demand ride, as a row for a
// scheduled one, and as a row in the home feed.
test.each([
  ['the Rideshare page', 'on_demand', <CarServiceSection key="1" {...({ config: {} } as CategorySectionProps)} />],
  ['the Rideshare page', 'scheduled', <CarServiceSection key="2" {...({ config: {} } as CategorySectionProps)} />],
  ['the home feed', 'on_demand', <CalledCars key="3" />],
])('%s still says that a driver canceled when the %s ride is no longer listed', async (place, bookingType, page) => {
  const called = { bookingId: 'b', bookingToken: 't', bookingType, rideType: 'lyft', priceCents: 3095 };
  // The fake reads both variables at each call, so reassigning them later changes the next answers
  // and not the ones already cached.
  let [paymentStatus, ride] = ['PAID', { status: 'accepted' } as object];
  const get = async ({ url }: { url: string }) => {
    if (url === '/lyft/concierge/bookings') return { data: { bookings: [{ ...called, paymentStatus }] } };
    return { data: url.includes('/bookings/') ? { status: 'booked', rideId: 'r' } : ride };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(<Provider store={store}>{page}</Provider>);
  // The ride has to be seen under way first. Only a ride that was already followed can outlast its
  // place in the list here.
  await screen.findByText('Driver is on the way');
  const { getLyftConciergeUserBookings } = ridesApi.endpoints;
  [paymentStatus, ride] = ['REFUNDED', { status: 'canceled', canceledBy: 'driver' }];
  // Only the list is fetched by hand. The cancellation has to come from the ride's being looked up
  // again, for which the next line leaves up to 8 seconds.
  await act(() => store.dispatch(getLyftConciergeUserBookings.initiate(undefined, { forceRefetch: true })));
  const news = await screen.findByText('Ride was canceled', {}, { timeout: 8000 });
  if (place === 'the home feed') return;
  // A scheduled ride is just a row, and its refund is inside the sheet that a press opens. An
  // on-demand ride shows the refund on its card at once.
  if (bookingType === 'scheduled') fireEvent.click(news);
  await screen.findByText('Refunded the way you paid');
  // The price comes from the listed booking: 3095 cents.
  await screen.findByText('$30.95');
});

// Columns: page, who canceled, minutes until pickup, rows expected. A driver's cancellation is
// still news 10 minutes after the pickup time and no longer after 90. A passenger's is none, even
// ahead of time.
test.each([
  ['the Rideshare page', 'driver', 1, 1, <CarServiceSection key="1" {...({ config: {} } as CategorySectionProps)} />],
  ['the home feed', 'driver', 1, 1, <CalledCars key="2" />],
  ['the home feed', 'driver', -10, 1, <CalledCars key="3" />],
  ['the home feed', 'driver', -90, 0, <CalledCars key="4" />],
  ['the home feed', 'passenger', 1, 0, <CalledCars key="5" />],
])('%s says that a %s canceled the ride in %d minutes: %d', async (_, canceledBy, minutes, count, page) => {
  const planned = { bookingId: 'b', bookingToken: 't', bookingType: 'scheduled', rideType: 'lyft' };
  const canceled = { paymentStatus: 'REFUNDED', lyftRideStatus: 'canceled' };
  // A negative number puts the pickup in the past: -90 gives a time 5,400,000 ms ago.
  const bookings = [{ ...planned, ...canceled, pickupTimeMs: Date.now() + minutes * 60_000 }];
  const get = jest.fn(async ({ url }: { url: string }) => {
    if (url === '/lyft/concierge/bookings') return { data: { bookings } };
    return {
      data: url.includes('/bookings/') ? { status: 'booked', rideId: 'r' } : { status: 'canceled', canceledBy },
    };
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(<Provider store={store}>{page}</Provider>);
  // A ride that nobody waits for anymore isn't even looked up.
  const lastPath = minutes > -60 ? /\/r$/ : /\/bookings$/;
  // Waits for the last request that the case should make: the ride's own, or just the list's for
  // the pickup 90 minutes ago. Otherwise a count of 0 could pass before anything had loaded.
  await waitFor(() => expect(get.mock.calls.map(([{ url }]) => url)).toContainEqual(expect.stringMatching(lastPath)));
  // A request that was sent isn't yet answered. This lets the pending answers and their renders
  // finish before the rows are counted.
  await act(async () => {});
  expect(screen.queryAllByText('Ride was canceled')).toHaveLength(count);
});

// An on-demand ride has no pickup time here, so its age is taken from when the car was called,
// which is kept on the device.
test.each([
  ['the Rideshare page', 1, <CarServiceSection key="1" {...({ config: {} } as CategorySectionProps)} />],
  ['the home feed', 1, <CalledCars key="2" />],
  ['the home feed', 0, <CalledCars key="3" />],
])('%s says that the driver of a car for right away canceled before the app was opened: %d', async (_, count, page) => {
  const called = { bookingToken: 't', bookingType: 'on_demand', rideType: 'lyft' };
  const canceled = { paymentStatus: 'REFUNDED', lyftRideStatus: 'canceled' };
  // Two canceled rides, of which storage names only `latest`. That is why the count is 1 and not
  // 2.
  const bookings = ['earlier', 'latest'].map((bookingId) => ({ ...called, ...canceled, bookingId }));
  const get = jest.fn(async ({ url }: { url: string }) => {
    if (url === '/lyft/concierge/bookings') return { data: { bookings } };
    const isBooking = url.includes('/bookings/');
    return { data: isBooking ? { status: 'booked', rideId: 'r' } : { status: 'canceled', canceledBy: 'driver' } };
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  // Called 10 minutes ago where the news is expected, and 90 minutes ago where it is too old.
  zelkStorage.setObject(latestCarKey(), { bookingId: 'latest', calledAt: Date.now() - (count ? 10 : 90) * 60_000 });
  render(<Provider store={store}>{page}</Provider>);
  await waitFor(() => expect(get).toHaveBeenCalled());
  // Only the positive case has something to wait for. The other one lets pending work finish and
  // then finds nothing.
  if (count) await screen.findByText('Ride was canceled');
  await act(async () => {});
  expect(screen.queryAllByText('Ride was canceled')).toHaveLength(count);
});

test('a canceled ride that the member has opened is off the home feed for good, and still on the Rideshare page', async () => {
  const planned = { bookingId: 'opened', bookingToken: 't', bookingType: 'scheduled', rideType: 'lyft' };
  const canceled = { paymentStatus: 'REFUNDED', lyftRideStatus: 'canceled' };
  // Two days ahead, so the pickup time can't be the reason for the row to leave the feed. Only the
  // opening can.
  const bookings = [{ ...planned, ...canceled, pickupTimeMs: Date.now() + 48 * 3_600_000 }];
  const get = async ({ url }: { url: string }) => {
    if (url === '/lyft/concierge/bookings') return { data: { bookings } };
    const isBooking = url.includes('/bookings/');
    return { data: isBooking ? { status: 'booked', rideId: 'r' } : { status: 'canceled', canceledBy: 'driver' } };
  };
  // Each call builds a new store, as a restart of the app would, so nothing that the second start
  // knows about the opened ride can come from the first one's cache.
  function start(page: ReactNode) {
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
    return render(<Provider store={store}>{page}</Provider>);
  }
  const { unmount } = start(<CalledCars />);
  fireEvent.click(await screen.findByText('Ride was canceled'));
  unmount();
  start(
    <>
      <CalledCars />
      <CarServiceSection {...({ config: {} } as CategorySectionProps)} />
    </>,
  );
  await screen.findByText('Ride was canceled');
  await act(async () => {});
  // Feed and section are mounted together. One match means that the section still shows the ride
  // and the feed doesn't.
  expect(screen.getAllByText('Ride was canceled')).toHaveLength(1);
});

test('a home feed that stays open overnight says no more that yesterday’s driver canceled', async () => {
  const planned = { bookingId: 'b', bookingToken: 't', bookingType: 'scheduled', rideType: 'lyft' };
  const listed = { paymentStatus: 'PAID', pickupTimeMs: Date.now() + 60_000 };
  let ride: object = { status: 'accepted' };
  const get = async ({ url }: { url: string }) => {
    if (url === '/lyft/concierge/bookings') return { data: { bookings: [{ ...planned, ...listed }] } };
    return { data: url.includes('/bookings/') ? { status: 'booked', rideId: 'r' } : ride };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <CalledCars />
    </Provider>,
  );
  await screen.findByText('Driver is on the way');
  // Nothing is invalidated after this change. The feed must find it by looking again on its own,
  // hence the long timeout below.
  ride = { status: 'canceled', canceledBy: 'driver' };
  await screen.findByText('Ride was canceled', {}, { timeout: 8000 });
  const tomorrow = Date.now() + 24 * 3_600_000;
  // Only the reading of the time jumps. Timers run on as usual, so the row has to notice the new
  // day by itself within 3 seconds.
  jest.spyOn(Date, 'now').mockReturnValue(tomorrow);
  await waitFor(() => expect(screen.queryByText('Ride was canceled')).toBeNull(), { timeout: 3000 });
  // Puts the real clock back, since a fixed `Date.now` would reach the tests that follow.
  jest.restoreAllMocks();
});

test('a ride that has ended is cleared, which a screen reader says', async () => {
  const bookings = [
    { bookingId: 'b', bookingToken: 't', bookingType: 'on_demand', rideType: 'lyft', paymentStatus: 'PAID' },
  ];
  const get = async ({ url }: { url: string }) => {
    if (url === '/lyft/concierge/bookings') return { data: { bookings } };
    return { data: url.includes('/bookings/') ? { status: 'booked', rideId: 'r' } : { status: 'canceled' } };
  };
  // Unlike the other fetchers here, this one also accepts the delete request that clearing a ride
  // makes. The fake list goes on naming the ride afterwards, so the section has to remember what
  // was cleared.
  const fetcher = { get, delete: async () => ({ data: {} }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <CarServiceSection {...({ config: {} } as CategorySectionProps)} />
    </Provider>,
  );
  fireEvent.click(await screen.findByRole('button', { name: 'clear booking' }));
  await screen.findByText('Ride cleared');
  expect(screen.queryByText('Ride was canceled')).toBeNull();
});

/**
 * The pickup is a minute ahead, which keeps the cancellation recent enough to be news.
 */
const canceledAhead = { paymentStatus: 'REFUNDED', lyftRideStatus: 'canceled', pickupTimeMs: Date.now() + 60_000 };

test.each([
  ['Driver is on the way', { paymentStatus: 'PAID' }, { status: 'accepted' }],
  ['Ride was canceled', canceledAhead, { status: 'canceled', canceledBy: 'driver' }],
])('the home feed leads back to the car that was called with an invitation: %s', async (title, listed, ride) => {
  const called = { bookingToken: 't', bookingContextSource: 'INVITE', rideType: 'lyft', ...listed };
  // The two bookings differ only in their ids. `findByText` fails on more than one match, so the
  // test also shows that the ride of the other phone stays out of the feed.
  const bookings = ['mine', 'of another phone'].map((bookingId) => ({ ...called, bookingId }));
  const get = async ({ url }: { url: string }) => {
    if (url === '/lyft/concierge/bookings') return { data: { bookings } };
    return { data: url.includes('/bookings/') ? { status: 'booked', rideId: 'r' } : ride };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  // Ties the booking to its invitation code on this device. The code is what the press below has
  // to navigate with.
  keepInvitedRide('LINA', { bookingId: 'mine', bookingToken: 't' });
  render(
    <Provider store={store}>
      <CalledCars />
    </Provider>,
  );
  fireEvent.click(await screen.findByText(title));
  expect(mockNavigateTo).toHaveBeenCalledWith('RideInvitationScreen', { rideshareOfferCode: 'LINA' });
});

// Columns: ride status, title, how often the title shows, and how many lookups there are after a
// second mount. Only the ride that is still to come is looked up twice.
test.each([
  ['before', 'Chauffeur is on the way', 1, 2],
  ['driver_emergency_cancel', 'Ride was canceled', 1, 1],
  ['rejected', 'Ride request rejected', 1, 1],
  ['finished', 'Your ride was completed', 0, 1],
])('the home feed leads back to an invitation’s chauffeur: %s', async (status, title, count, lookUps) => {
  const booking = { rideType: 'business_class', scheduledPickupTime: new Date(Date.now() + 60_000).toISOString() };
  const get = jest.fn(async ({ url }: { url: string }) => {
    // The list is empty, so the feed can know of this chauffeur only through the invitation kept
    // on the device.
    if (url === '/lyft/concierge/bookings') return { data: { bookings: [] } };
    return { data: { status: 'booked', bookingDetails: booking, rideDetails: { blacklaneRideStatus: status } } };
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  keepInvitedRide('LARKIN', { bookingId: 'chauffeur', bookingToken: 't', isChauffeur: true });
  const feed = (
    <Provider store={store}>
      <CalledCars />
    </Provider>
  );
  const { unmount } = render(feed);
  // The list goes through the same `get`, so only requests that end with this booking's id are
  // counted.
  const countLookUps = () => get.mock.calls.filter(([{ url }]) => url.endsWith('/chauffeur')).length;
  await waitFor(() => expect(countLookUps()).toBe(1));
  await act(async () => {});
  expect(screen.queryAllByText(title)).toHaveLength(count);
  if (count) {
    fireEvent.click(screen.getByText(title));
    expect(mockNavigateTo).toHaveBeenCalledWith('RideInvitationScreen', { rideshareOfferCode: 'LARKIN' });
  }
  // One that is over, as the member knows by now, isn't looked up again.
  unmount();
  // The same store is mounted again. For `before` the count rises from 1 to 2, and for a ride that
  // is over it stays at 1.
  render(feed);
  await act(async () => {});
  expect(countLookUps()).toBe(lookUps);
});
