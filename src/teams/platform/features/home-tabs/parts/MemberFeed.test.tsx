import { setAuthTokens } from '@core/features/auth/state';
import { setIsLoadingLocation, setLocationCoordinates, setLocationMode } from '@core/features/location/state';
import { hasCalledCarKey } from '@core/features/rides/ride-orders';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import MemberFeed from './MemberFeed';

jest.mock('./FeedFromService', () => ({ FeedSkeleton: () => null, useEditorialFeed: () => ({ loading: true }) }));
jest.mock('./FeedEnd', () => ({ __esModule: true, default: () => null }));
jest.mock('@app/shared/offers/Progressive', () => ({
  Progressive: ({ children }: { children: ReactNode }) => children,
}));
jest.mock('@app/teams/member-rewards/features/placements/PlxPlacementRenderer', () => ({
  PlxPlacementRenderer: ({ item, isPlaceAwaited }: { item: { id: string }; isPlaceAwaited: boolean }) => (
    <p aria-busy={isPlaceAwaited}>{item.id}</p>
  ),
}));

function renderFeed(get: (request: { url: string }) => Promise<unknown>) {
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  render(
    <Provider store={store}>
      <NavigationContainer>
        <MemberFeed />
      </NavigationContainer>
    </Provider>,
  );
  return store;
}

test('offers don’t wait for long for the content team’s blocks between them', async () => {
  jest.useFakeTimers();
  const placements = [{ id: 'first offers' }, { id: 'more offers' }];
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('placements') ? { placements } : {} });
  renderFeed(get);
  await act(() => jest.advanceTimersByTimeAsync(6000));
  screen.getByText('first offers');
  screen.getByText('more offers');
});

const FOUND = setLocationCoordinates({ coords: { latitude: 40.7, longitude: -74 } });
const NOT_FOUND = setIsLoadingLocation(false);

test.each([
  ['HOME_LOCATION', 'false', FOUND],
  // Those near their home would give way to them under the finger.
  ['USER_LOCATION', 'true', FOUND],
  ['USER_LOCATION', 'true', NOT_FOUND],
])('while the device is being found, offers for the %s wait: %s', async (locationType, isBusy, end) => {
  const placements = [{ id: 'first offers', locationType }];
  const { dispatch } = renderFeed(async ({ url }) => ({ data: url.endsWith('placements') ? { placements } : {} }));
  act(() => {
    dispatch(setLocationMode('nearby'));
    dispatch(setIsLoadingLocation(true));
  });
  const offers = await screen.findByText('first offers');
  expect(offers.getAttribute('aria-busy')).toBe(isBusy);
  act(() => void dispatch(end));
  expect(offers.getAttribute('aria-busy')).toBe('false');
});

test('the offers stay in sight while the part for a first ride loads above them', async () => {
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('placements') ? { placements: [{ id: 'first offers' }] } : {},
  });
  renderFeed(get);
  const offers = await screen.findByText('first offers', undefined, { timeout: 5000 });
  act(() => zelkStorage.setBoolean(hasCalledCarKey(), true));
  expect(getComputedStyle(offers).display).toBe('block');
});

test('the rides that the member has called load while the offers do, since they stand above them', async () => {
  zelkStorage.setBoolean(hasCalledCarKey(), true);
  const get = jest.fn(() => new Promise(() => {}));
  renderFeed(get);
  await waitFor(() => expect(get).toHaveBeenCalledWith(expect.objectContaining({ url: '/lyft/concierge/bookings' })));
});
