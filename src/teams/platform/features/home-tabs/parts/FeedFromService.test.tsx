/*
 * Follows a guest's ride home from a restaurant's check to the home page. A fixture stores the
 * order, and the faked fetcher answers in two steps: the booking gives the ride's id, and the ride
 * gives its status. What the home page shows is then checked for a paid, a canceled and an unpaid
 * ride.
 */
import { renderScreen } from '@app/navigation/test-support';
import { storeRideHome } from '@app/teams/qzt/features/dining-checkout/fixtures';
import DiningRide from '@app/teams/qzt/features/dining-checkout/screens/DiningRide';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import FeedFromService from './FeedFromService';

jest.mock('@app/shared/offers/use-visibility', () => ({ useVisibility: jest.fn() }));
// No content and no loading, so neither the feed nor its skeleton is drawn and what the tests find
// comes from the rides.
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({ loading: false }) }));

test('a guest who has paid for a ride with their check finds the car again on the home page', async () => {
  const get = async ({ url }: { url: string }) => {
    // Fails the test's requests if the guest's path ever asks for something outside the public
    // addresses.
    if (!url.startsWith('/public/')) throw new Error('A guest can’t ask for this');
    return { data: url.endsWith('/bookings/b') ? { status: 'booked', rideId: 'r' } : { status: 'accepted' } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  storeRideHome('1038', true);
  renderScreen(store, { Home: <FeedFromService />, DiningRide });
  fireEvent.click(await screen.findByText('Driver is on the way'));
  await screen.findByText('To Home');
});

// The columns after the name are the hours since payment and the number of notices expected: after
// 1 hour the cancellation is shown, after 20 it is not.
test.each([
  ['tonight', 1, 1],
  ['last night', 20, 0],
])(
  'a guest who opens the app later reads that the driver canceled the ride home from dinner %s',
  async (_, hours, count) => {
    const get = jest.fn(async ({ url }: { url: string }) => ({
      data: url.endsWith('/bookings/b')
        ? { status: 'booked', rideId: 'r' }
        : { status: 'canceled', canceledBy: 'driver' },
    }));
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    storeRideHome('1038', true, { paidAtMs: Date.now() - hours * HOUR_MS });
    renderScreen(store, { Home: <FeedFromService /> });
    // The address ending in /r is the ride's own, asked for once the booking has given its id.
    // Without this wait, a count of 0 would pass before the status was known.
    await waitFor(() => expect(get.mock.calls.map(([{ url }]) => url)).toContainEqual(expect.stringMatching(/\/r$/)));
    await act(async () => {});
    expect(screen.queryAllByText('Ride was canceled')).toHaveLength(count);
  },
);

test('a guest’s ride isn’t announced on the home page before it is paid with the check: no car comes until then', async () => {
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url.endsWith('/bookings/b') ? { status: 'booked', rideId: 'r' } : { status: 'scheduled' },
  }));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  // The same order as in the tests above, but not paid yet.
  storeRideHome('1038', false);
  renderScreen(store, { Home: <FeedFromService /> });
  await waitFor(() => expect(get.mock.calls.map(([{ url }]) => url)).toContainEqual(expect.stringMatching(/\/r$/)));
  // Lets the last answer reach the screen before the text is looked for.
  await act(async () => {});
  expect(screen.queryByText('Your ride home')).toBeNull();
});
