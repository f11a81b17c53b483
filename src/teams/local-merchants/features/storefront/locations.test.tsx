/*
 * Tests how the store that delivers to a member is found and kept: from the last address, from the
 * home, from a suggestion or from a rough place. The hooks run against a real app store whose
 * fetcher is replaced by functions that play the server. Most tests change something while an
 * answer is pending or after it, such as the home, the session or the connection, and then check
 * which address and store remain. Stored addresses and the mocked coordinates live outside the app
 * store, so tests set or clear them themselves.
 */
import { logoutUser } from '@core/features/auth/actions';
import { memberKey, removeMemberKeys } from '@core/features/auth/member-keys';
import { setAuthTokens } from '@core/features/auth/state';
import { homeChanged } from '@core/features/residence/actions';
import { residenceMiddleware } from '@core/features/residence/middleware';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { DeliveryLocationDetails } from '@core/features/storefront/types';
import type { FetcherRequest } from '@core/services/network/types';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useDeliveryLocation, useIsFullfillmentLocationOpen } from './locations';
import { readRecentDeliveryAddresses, useStorefrontDeliveryState } from './state';
import { useAddressSelection } from './use-address-selection';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  // There is no navigator around the hooks here, so the real useIsFocused would have no screen to
  // ask.
  useIsFocused: () => true,
}));
/**
 * Jest lifts its mock calls above the other code and lets a factory use outer variables only if
 * their names begin with "mock". The value is read at each call of useProperty, so a test can
 * change it and render again.
 */
let mockCoordinates = {};
afterEach(() => {
  mockCoordinates = {};
});
jest.mock('@core/features/residence/use-property', () => ({
  useProperty: () => ({
    unitName: '4B',
    addressComponents: { lineOne: '48 Alder Court', city: 'New York', state: 'NY', zip: '10001' },
    addressCoordinates: mockCoordinates,
  }),
}));

/**
 * Its store is 7. Tests let the server answer with 9 to tell a fresh lookup from this stored
 * value.
 */
const latest: DeliveryLocationDetails = {
  id: 'work',
  isHome: false,
  deliveryTitle: '1 Wall St',
  deliveryAddress: { addressLine1: '1 Wall St', city: 'New York', state: 'NY', postalCode: '10005' },
  coordinates: { latitude: 40.7, longitude: -74 },
  locality: 'Financial District',
  fulfillmentLocation: 7,
};

/**
 * Plays the server for one HTTP method: it gets the request and resolves to the response, or
 * rejects as a lost connection would.
 */
type Answer = (request: FetcherRequest) => Promise<object>;

/**
 * Returns a wrapper around one signed-in app store. The store is created here and not in the
 * component, so hooks that are rendered one after another with the same wrapper share its state.
 */
function makeMember(post: Answer, get: Answer = async () => ({ data: {} })) {
  const fetcher = { get, post };
  // The cast hides that only these two members exist: a thunk that reads anything else from the
  // extra argument gets undefined in these tests.
  const extra = { fetcher, handleError: () => {} } as unknown as ThunkExtra;
  const store = createAppStore(extra, undefined, { middleware: [residenceMiddleware] });
  store.dispatch(setAuthTokens({ idToken: 'a', accessToken: 'b' }));
  return ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
}

// Store 9 from the server replaces the remembered 7. When the request fails, 7 stays in use and
// the status is still 'found'.
test.each([
  ['another store', async () => ({ data: { id: 9 } }), 9],
  ['nobody knows which store', () => Promise.reject(new Error('offline')), 7],
])('the last address comes back when %s serves it now', async (_, findStore, store) => {
  zelkStorage.setObject(memberKey('storefront.recentAddresses'), [latest]);
  const { result } = renderHook(useDeliveryLocation, { wrapper: makeMember(findStore) });
  await waitFor(() => expect(result.current).toEqual({ status: 'found', fulfillmentLocation: store }));
});

test('the address of a member who signs out while its store is looked up isn’t left for the next one', async () => {
  zelkStorage.setObject(memberKey('storefront.recentAddresses'), [latest]);
  // Never settles, so the lookup is certain to be pending when the member signs out.
  const findStore = jest.fn(() => new Promise<object>(() => {}));
  const { result } = renderHook(() => ({ ...useDeliveryLocation(), dispatch: useAppDispatch() }), {
    wrapper: makeMember(findStore),
  });
  await waitFor(() => expect(findStore).toHaveBeenCalled());
  // The saved addresses are removed before the sign-out, so an entry found at the end would have
  // been written back by the pending work.
  removeMemberKeys();
  await act(async () => void (await result.current.dispatch(logoutUser())));
  expect(result.current.fulfillmentLocation).toBeUndefined();
  expect(readRecentDeliveryAddresses()).toEqual([]);
});

test('the store that serves the home is found also where its record is completed late', async () => {
  zelkStorage.remove('storefront.recentAddresses');
  const wrapper = makeMember(async () => ({ data: { id: 7 } }));
  const { result, rerender } = renderHook(useDeliveryLocation, { wrapper });
  // The home has no coordinates yet, so the lookup ends with nothing. The rerender below has to
  // start it again once they are there.
  await waitFor(() => expect(result.current.status).toBe('none'));
  mockCoordinates = { lat: 40.7, lng: -74 };
  rerender();
  await waitFor(() => expect(result.current).toEqual({ status: 'found', fulfillmentLocation: 7 }));
});

test('a home that was switched is delivered to once it has loaded, with its apartment', async () => {
  mockCoordinates = { lat: 40.7, lng: -74 };
  const wrapper = makeMember(async () => ({ data: { id: 7 } }));
  const { result } = renderHook(() => ({ ...useDeliveryLocation(), dispatch: useAppDispatch() }), { wrapper });
  await waitFor(() => expect(result.current.status).toBe('found'));
  await act(async () => void result.current.dispatch(homeChanged()));
  // The former home's store must not be offered while the new home is unknown. The status leaves
  // 'resolving' only after the unit has been loaded below.
  expect(result.current.status).toBe('resolving');
  await act(async () => void (await result.current.dispatch(getCurrentUnitAndDetails())));
  await waitFor(() => expect(result.current.status).toBe('found'));
});

test('groceries for “home” go to the home that the member has moved to since, also where they said so on the web', async () => {
  mockCoordinates = { lat: 40.7, lng: -74 };
  zelkStorage.remove('storefront.recentAddresses');
  // Both answers depend on it: 'former' is served by store 7, any other home by store 9.
  let uuid = 'former';
  const wrapper = makeMember(
    async () => ({ data: { id: uuid === 'former' ? 7 : 9 } }),
    async ({ url }) => ({ data: url === '/resident/unit' ? { uuid, inNetwork: false } : {} }),
  );
  const first = renderHook(useDeliveryLocation, { wrapper });
  await waitFor(() => expect(first.result.current.fulfillmentLocation).toBe(7));
  // The home changes while no hook is mounted and without a homeChanged action, so the new uuid
  // can be learned only from the answer to '/resident/unit'.
  first.unmount();
  uuid = 'new';
  const { result } = renderHook(useDeliveryLocation, { wrapper });
  await waitFor(() => expect(result.current.fulfillmentLocation).toBe(9));
});

/**
 * Joins the address choice with the delivery state it writes to, so that a test can check both
 * after one action.
 */
const useHome = () => ({ ...useAddressSelection(() => {}), delivery: useStorefrontDeliveryState().state });

test('a home whose record has no coordinates is delivered to where its address is', async () => {
  const point = { latitude: 40.7, longitude: -74 };
  const post = jest.fn(async ({ url }: FetcherRequest) => ({ data: url.endsWith('/geocode') ? point : { id: 7 } }));
  const { result } = renderHook(useHome, { wrapper: makeMember(post) });
  await act(async () => result.current.selectHome());
  // The last POST has to carry the point that the geocoding request returned, as the home's own
  // coordinates are empty here.
  expect(post.mock.lastCall?.[0].body).toMatchObject(point);
  expect(result.current.delivery).toMatchObject({ coordinates: point, fulfillmentLocation: 7, isHome: true });
});

test('a cart of another store isn’t forgotten where it had not loaded when the address was chosen', async () => {
  const item = { zelkProductId: 'p', title: 'Milk', quantity: 1, price: 3 };
  const get = async () => ({ data: { cart: { id: 'cart', fulfillmentLocation: 9, items: [item] } } });
  // One answer serves both requests: the coordinates are for the geocoding, the id is for the
  // store lookup.
  const post = async () => ({ data: { latitude: 40.7, longitude: -74, id: 7 } });
  const { result } = renderHook(useHome, { wrapper: makeMember(post, get) });
  await act(async () => result.current.selectHome());
  // The cart belongs to store 9 and the address to store 7. The member has to be asked first, and
  // until then the address stays unset.
  expect(result.current).toMatchObject({ question: 'clear-cart', delivery: { isAddressSet: false } });
});

test('an address whose suggestion lacks its city and ZIP code gets them from its place', async () => {
  const coordinates = { latitude: 40.7, longitude: -74 };
  const address = { city: 'Hoboken', state: 'NJ', postalCode: '07030' };
  // The place gives only the coordinates. City, state and ZIP code come from the answer to the
  // other GET request, and the street line comes from the suggestion's name.
  const get = async ({ url }: FetcherRequest) => ({
    data: url.startsWith('/storefront/places') ? { coordinates } : { address },
  });
  const { result } = renderHook(useHome, { wrapper: makeMember(async () => ({ data: { id: 7 } }), get) });
  const suggestion = { name: '9 Pier Road', locationProviderPlaceId: 'pier', stateCode: 'NJ' };
  await act(async () => result.current.selectSuggestion(suggestion, 'session'));
  expect(result.current.pending?.deliveryAddress).toEqual({ addressLine1: '9 Pier Road', ...address });
});

test.each(['searches for another', 'leaves'])(
  'an address that is still looked up isn’t set once the member %s',
  async (end) => {
    // Replaced by the resolver of the store lookup once that request is made, which lets the test
    // answer after the member has cancelled or left.
    let answer = (_store: object) => {};
    const post = ({ url }: FetcherRequest) =>
      url.endsWith('/geocode')
        ? Promise.resolve({ data: { latitude: 40.7, longitude: -74 } })
        : new Promise<object>((resolve) => {
            answer = resolve;
          });
    const wrapper = makeMember(post);
    const { result, unmount } = renderHook(useHome, { wrapper });
    await act(async () => void result.current.selectHome());
    // Proves that the lookup is still open, without which the late answer below would test
    // nothing.
    expect(result.current.isBusy).toBe(true);
    act(() => (end === 'leaves' ? unmount() : result.current.cancel()));
    await act(async () => answer({ data: { id: 7 } }));
    // After an unmount the first hook's result no longer changes, so a new hook on the same store
    // reads what the late answer left behind.
    const next = renderHook(useHome, { wrapper }).result.current;
    expect([next.isBusy, next.delivery.isAddressSet]).toEqual([false, false]);
  },
);

test('a rough place that is found late doesn’t replace the address that the member chose meanwhile', () => {
  const { result } = renderHook(useStorefrontDeliveryState, { wrapper: makeMember(async () => ({})) });
  const { deliveryAddress, coordinates } = latest;
  const place = { deliveryAddress, coordinates, city: 'Hoboken', fulfillmentLocation: 9 };
  act(() => void result.current.onSetBasicFulfillmentLocationDetails(place));
  expect(result.current.state).toMatchObject({ city: 'Hoboken', isAddressSet: false });
  act(() => result.current.onSetStorefrontDeliveryInfo(latest));
  // The same call that took effect above must now change nothing: the chosen address keeps its
  // city and store 7 instead of 9.
  act(() => void result.current.onSetBasicFulfillmentLocationDetails(place));
  expect(result.current.state).toMatchObject({ city: 'New York', fulfillmentLocation: 7, isAddressSet: true });
});

test('the store’s hours of yesterday don’t call it closed where today’s can’t be read at first', async () => {
  // Noon on 4 January 2027 in local time, as months count from 0. This lies within the opening
  // hours from 8 to 22 that the server gives.
  jest.useFakeTimers({ now: new Date(2027, 0, 4, 12) });
  let isConnected = true;
  const post = async ({ url }: FetcherRequest) => {
    if (!isConnected) throw new Error('offline');
    if (url.endsWith('/geocode')) return { data: { latitude: 40.7, longitude: -74 } };
    // Builds the hour on the day that the fake clock shows when the request is answered, so an
    // answer from the next day carries new dates.
    const at = (hour: number) => new Date(new Date().setHours(hour, 0, 0, 0)).toISOString();
    return { data: { id: 7, deliveryEnabled: true, deliveryHours: { openFrom: at(8), openTo: at(22) } } };
  };
  const { deliveryAddress } = latest;
  const hook = renderHook(() => useIsFullfillmentLocationOpen(deliveryAddress), { wrapper: makeMember(post) });
  // Moves the clock on by a second and lets pending promises settle in between, which a
  // synchronous advance wouldn't do.
  const pass = () => act(() => jest.advanceTimersByTimeAsync(1000));
  await pass();
  expect(hook.result.current.isOpen).toBe(true);

  isConnected = false;
  // The same hour a day later: the hours that were read before ended at 22:00 on the 4th and would
  // call the store closed if they were still used.
  jest.setSystemTime(new Date(2027, 0, 5, 12));
  await pass();
  // The missing opening date tells hours that aren't known from a store that is known to be
  // closed.
  expect(hook.result.current).toMatchObject({ isOpen: false, openFromDate: undefined });

  isConnected = true;
  // Runs the requests that failed while offline once more. Today's hours then show the store as
  // open at noon.
  act(() => retryFailed());
  await pass();
  expect(hook.result.current.isOpen).toBe(true);
  jest.useRealTimers();
});
