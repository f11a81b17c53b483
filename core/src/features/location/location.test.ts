/*
 * Runs the location feature against a real store, with a fake browser position, permission and
 * network fetcher. The `device` object is the switchboard: tests change its permission and
 * position, and its `readings` count how often the browser was asked. `newStore` also makes its
 * store the current one, since the manager looks there when it needs a rough position. Timers are
 * fake, so ages and timeouts of minutes pass at once, but promises settle only when a test
 * advances the clock or awaits them.
 */
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { locationKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { startBootLocationPrefetch } from './boot-prefetch';
import { distanceBetween, findClosestLocation, isWithinRadius } from './distance';
import { getDefaultHomeLocation } from './home-location';
import { formatLocation, isLocationFresh, LocationManager, locationManager } from './location-manager';
import {
  effectiveLocationCoordinatesSelector,
  homeCoordinatesSelector,
  isUsingHomeCoordinatesSelector,
  setHomeCoordinates,
  setLocationCoordinates,
  setLocationMode,
  standInWithHome,
} from './state';
import { useEffectiveLocation } from './use-effective-location';
import { useUserNeighborhood } from './use-user-neighborhood';

// The hooks are rendered without a navigator around them, which the real `useIsFocused` needs. The
// rest of the module stays real.
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

const brooklyn = { latitude: 40.6943, longitude: -73.9903 };
const chicago = { latitude: 41.9227, longitude: -87.6533 };

/** What the browser says of the device. */
const device = { permission: 'granted', position: brooklyn as typeof brooklyn | undefined, readings: 0 };
/**
 * Stands for the browser's own memory of its last position, which is separate from what the
 * manager keeps.
 */
let lastReading: { coords: object; timestamp: number } | undefined;

// The permission and position are looked up at each call, so a test can change them halfway
// through.
Object.assign(navigator, {
  permissions: { query: async () => ({ state: device.permission }) },
  geolocation: {
    getCurrentPosition(found: (position: unknown) => void, _failed: unknown, { maximumAge }: PositionOptions) {
      // Counted before the early return, so a reading that finds nothing counts too.
      device.readings += 1;
      // Neither callback is called, so the reading never ends and the caller's own time limit has
      // to stop it.
      if (!device.position) return;
      // Like a browser, gives the old position again while it is no older than the caller accepts.
      // Without `maximumAge` that is 0 milliseconds.
      if (!lastReading || Date.now() - lastReading.timestamp > (maximumAge ?? 0))
        lastReading = { coords: { ...device.position, accuracy: 12 }, timestamp: Date.now() };
      found(lastReading);
    },
  },
});

/**
 * The default answer to every GET request, be it for the rough position or for the member's home.
 */
const roughly = { latitude: 40.7, longitude: -74, city: 'New York' };

function newStore(get: () => Promise<{ data: unknown }> = async () => ({ data: roughly })) {
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  return store;
}

beforeEach(() => {
  Object.assign(device, { permission: 'granted', position: brooklyn, readings: 0 });
  lastReading = undefined;
  // This shared manager outlives the tests, and a position kept from one would spare the next its
  // reading.
  locationManager.clearCache('');
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

test('distances are in kilometres along the great circle', () => {
  // A precision of -1 allows a difference of less than 5 kilometers.
  expect(distanceBetween(brooklyn, chicago)).toBeCloseTo(1149, -1);
  expect(distanceBetween(brooklyn, brooklyn)).toBe(0);
  const radius = distanceBetween(brooklyn, chicago);
  // The radius itself still counts as within, and one meter less doesn't.
  expect([isWithinRadius(brooklyn, chicago, radius), isWithinRadius(brooklyn, chicago, radius - 0.001)]).toEqual([
    true,
    false,
  ]);
  const [first, second] = [
    { ...brooklyn, id: 1 },
    { ...brooklyn, id: 2 },
  ];
  // Both places are equally far, and a later one has to be nearer to replace the first.
  expect(findClosestLocation(chicago, [first, second])).toBe(first);
  expect(findClosestLocation(chicago, [])).toBeNull();
  // A place without coordinates is passed over instead of spoiling the comparison with `NaN`.
  expect(findClosestLocation(chicago, [first, {} as typeof first])).toBe(first);
});

test('a record says how old it is and how it was come by', () => {
  // The fake clock stands still, so the two ages below lie exactly on the limit of five minutes
  // and one millisecond past it.
  const now = Date.now();
  expect(isLocationFresh({ timestamp: now - 300_000 })).toBe(true);
  expect(isLocationFresh({ timestamp: now - 300_001 })).toBe(false);
  expect(isLocationFresh({})).toBe(false);
  const place = { latitude: 40.7128, longitude: -74.006, source: 'device' as const };
  // Four decimals are always written, so -74.006 gains a zero.
  expect(formatLocation(place)).toBe('40.7128, -74.0060 [device]');
  expect(formatLocation({ ...place, city: 'New York' })).toBe('New York (40.7128, -74.0060) [device]');
});

test('the app works from home only with a whole home', () => {
  const { dispatch, getState } = newStore();
  const seen = () => [effectiveLocationCoordinatesSelector(getState()), isUsingHomeCoordinatesSelector(getState())];
  dispatch(setLocationCoordinates({ coords: chicago }));
  // A latitude alone is no home, so the device's position stays in use.
  dispatch(setHomeCoordinates({ latitude: 0 }));
  expect(seen()).toEqual([chicago, false]);
  // Zero is a valid coordinate: a check for truthiness would take this home for a missing one.
  dispatch(setHomeCoordinates({ latitude: 0, longitude: 0 }));
  expect(seen()).toEqual([{ latitude: 0, longitude: 0 }, true]);
  dispatch(setLocationMode('nearby'));
  expect(seen()).toEqual([chicago, false]);
});

test('the home stands in only until the device knows its position again', () => {
  const { dispatch, getState } = newStore();
  const seen = () => effectiveLocationCoordinatesSelector(getState());
  dispatch(setHomeCoordinates(brooklyn));
  dispatch(setLocationMode('nearby'));
  // A rough position from the connection doesn't replace the home, but one from the device does.
  dispatch(setLocationCoordinates({ coords: { ...roughly, source: 'ip' } }));
  expect(seen()).toEqual(brooklyn);
  dispatch(setLocationCoordinates({ coords: { ...chicago, source: 'device' } }));
  expect(seen()).toEqual(chicago);
  // Whoever works from home by choice stays there.
  dispatch(setLocationMode('home'));
  dispatch(standInWithHome());
  dispatch(setLocationCoordinates({ coords: { ...chicago, source: 'device' } }));
  expect(seen()).toEqual(brooklyn);
});

test("the member's home is there for this run and the next", async () => {
  const { dispatch, getState } = newStore();
  await dispatch(getDefaultHomeLocation.initiate());
  // The home is stored by a handler that runs on once the query is fulfilled, so pending promises
  // get a turn first.
  await jest.advanceTimersByTimeAsync(0);
  // The answer also has a city, which is kept neither in the state nor in storage.
  const home = { latitude: 40.7, longitude: -74 };
  expect(effectiveLocationCoordinatesSelector(getState())).toEqual(home);
  expect(zelkStorage.getObject(locationKeys.DEFAULT_HOME_LOCATION)).toEqual(home);
});

test.each([
  ['can’t be read', { status: 503 }, true],
  ['was removed', { status: 404 }, false],
  ['moved to a place without coordinates', { status: 200 }, false],
])('the coordinates of a home that %s', async (_case, { status }, isKept) => {
  const { dispatch, getState } = newStore(async () => {
    if (status === 200) return { data: { neighborhood: 'Alder Heights' } };
    // Shaped like an Axios error, so that the status can be recognized: 404 means there is no
    // home, while 503 says nothing about it.
    throw { isAxiosError: true, response: { status, data: {} } };
  });
  // State and storage both start with a home, to show that they are kept or emptied together.
  dispatch(setHomeCoordinates(brooklyn));
  zelkStorage.setObject(locationKeys.DEFAULT_HOME_LOCATION, brooklyn);
  const read = async () => {
    await dispatch(getDefaultHomeLocation.initiate(undefined, { forceRefetch: true }));
    await jest.advanceTimersByTimeAsync(0);
    return [homeCoordinatesSelector(getState()), zelkStorage.getObject(locationKeys.DEFAULT_HOME_LOCATION)];
  };
  expect(await read()).toEqual(isKept ? [brooklyn, brooklyn] : [{}, undefined]);
});

describe('the manager', () => {
  test('reads the device once for all who ask together, and keeps it for each feature', async () => {
    const manager = new LocationManager();
    // The second request comes while the first is still reading, so both wait for the same
    // promise. The later request for dining is answered from what was kept, which leaves the count
    // at 1.
    const [dining] = await Promise.all([manager.requestLocation('dining'), manager.requestLocation('fitness')]);
    expect(dining).toMatchObject({ ...brooklyn, source: 'device' });
    await manager.requestLocation('dining');
    expect(device.readings).toBe(1);
    manager.clearCache('dining');
    await manager.requestLocation('dining');
    expect(device.readings).toBe(2);
  });

  test('finds a member who asks where they are after a short way', async () => {
    const manager = new LocationManager();
    await manager.requestLocation('');
    device.position = chicago;
    await jest.advanceTimersByTimeAsync(20_000);
    // The kept position is 20 seconds old: fine for the default of five minutes, too old for the
    // 10 seconds asked for here.
    expect(await manager.requestLocation('', { maximumAge: 10_000 })).toMatchObject(chicago);
  });

  test.each([
    ['granted', 30, { source: 'device' }],
    ['granted', 90, { source: 'ip' }],
    ['denied', 30, { source: 'ip' }],
  ])('with the position %s and lost for %d minutes gives %j', async (permission, minutes, expected) => {
    newStore();
    const manager = new LocationManager();
    // Gives the manager a position to fall back on. After 30 minutes it is within the hour for
    // which it may stand in, after 90 it isn't, and without the permission it isn't used at all.
    await manager.requestLocation('');
    await jest.advanceTimersByTimeAsync(minutes * 60_000);
    Object.assign(device, { permission, position: undefined });
    // Not awaited yet: the request ends only when the clock reaches the default limit of 15
    // seconds below.
    const found = manager.requestLocation('', { fallbackToIp: true });
    await jest.advanceTimersByTimeAsync(15_000);
    expect(await found).toMatchObject(expected);
  });

  test('falls back to a rough place only where that will do', async () => {
    newStore();
    device.position = undefined;
    const manager = new LocationManager();
    // The expectation is attached before the clock moves, so the rejection finds a handler when it
    // comes.
    const exact = expect(manager.requestLocation('', { timeout: 500 })).rejects.toThrow('No position');
    const rough = expect(manager.requestLocation('', { timeout: 500, fallbackToIp: true })).resolves.toMatchObject({
      ...roughly,
      source: 'ip',
    });
    await jest.advanceTimersByTimeAsync(500);
    await Promise.all([exact, rough]);
  });
});

test.each([
  ['granted', { latitude: 24.5, longitude: -66.5 }, 'nearby', 24.5],
  ['granted', { latitude: 51.5, longitude: -0.1 }, 'home', 51.5],
  ['granted', undefined, 'nearby', undefined],
  ['prompt', brooklyn, 'home', undefined],
])('at start with the position %s and the device at %j', async (permission, position, mode, latitude) => {
  Object.assign(device, { permission, position });
  const store = newStore();
  startBootLocationPrefetch(store);
  // As long as the prefetch waits for a position. In the row without one it gives up by then, and
  // the mode stays "nearby", as the permission alone had set it.
  await jest.advanceTimersByTimeAsync(20_000);
  expect(store.getState().location).toMatchObject({
    locationMode: mode,
    coordinates: latitude ? { latitude } : {},
    isLoadingLocation: false,
  });
  // While the permission is still open, a reading would make the browser ask the member, so there
  // must be none.
  expect(device.readings).toBe(permission === 'granted' ? 1 : 0);
});

/**
 * The event carries no state of its own. The page counts as visible in the test, so this acts as a
 * return to the app.
 */
const returnToApp = () => document.dispatchEvent(new Event('visibilitychange'));

test('a position that is allowed or withdrawn in the settings counts from the return to the app', async () => {
  device.permission = 'denied';
  const store = newStore();
  store.dispatch(setHomeCoordinates(chicago));
  startBootLocationPrefetch(store);
  const seen = async () => {
    returnToApp();
    // Enough for the permission check, the change of mode and a reading to follow one another.
    await jest.advanceTimersByTimeAsync(100);
    return effectiveLocationCoordinatesSelector(store.getState());
  };
  expect(await seen()).toEqual(chicago);
  device.permission = 'granted';
  expect(await seen()).toEqual(brooklyn);
  device.permission = 'denied';
  expect(await seen()).toEqual(chicago);
});

test('whoever opened the app abroad is shown what is around them again once they are back', async () => {
  // A latitude of 21.1619 lies south of the limit of 24.5, so the position is found but the app
  // works from home.
  device.position = { latitude: 21.1619, longitude: -86.8515 };
  const store = newStore();
  store.dispatch(setHomeCoordinates(chicago));
  startBootLocationPrefetch(store);
  const seenAfter = async (minutes: number) => {
    await jest.advanceTimersByTimeAsync(minutes * 60_000);
    returnToApp();
    await jest.advanceTimersByTimeAsync(100);
    return effectiveLocationCoordinatesSelector(store.getState());
  };
  // Ten minutes outlast the five for which the manager keeps a position, so each return reads the
  // device anew.
  expect(await seenAfter(10)).toEqual(chicago);
  device.position = brooklyn;
  expect(await seenAfter(10)).toEqual(brooklyn);
});

test('the search ends when neither the device nor its connection says where the member is', async () => {
  device.position = undefined;
  // The rough position comes back without coordinates, so this way fails as well.
  const store = newStore(async () => ({ data: {} }));
  const wrapper = ({ children }: PropsWithChildren) => createElement(Provider, { store, children });
  const { result, unmount } = renderHook(useEffectiveLocation, { wrapper });
  expect(result.current.isLocating).toBe(true);
  // The search has to end with `isLocating` false, or a screen would wait forever.
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(result.current).toEqual({ effectiveLocationCoordinates: null, isLocating: false });
  unmount();
});

test('whoever comes back to an open screen after a while is looked for again', async () => {
  const store = newStore();
  store.dispatch(setLocationMode('nearby'));
  const wrapper = ({ children }: PropsWithChildren) => createElement(Provider, { store, children });
  const { result, unmount } = renderHook(useEffectiveLocation, { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(100));
  const seenAfter = async (minutes: number) => {
    await act(async () => {
      await jest.advanceTimersByTimeAsync(minutes * 60_000);
      returnToApp();
      await jest.advanceTimersByTimeAsync(100);
    });
    return result.current.effectiveLocationCoordinates;
  };
  device.position = chicago;
  // After four minutes the kept position is still fresh, so the move goes unnoticed. Two more make
  // six, past the limit of five, and the device is read again.
  expect(await seenAfter(4)).toEqual(brooklyn);
  expect(await seenAfter(2)).toEqual(chicago);
  unmount();
});

test('the neighborhood keeps its name without a connection, where the device finds the same place some meters off', async () => {
  const get = jest.fn(async () => ({ data: { address: { neighborhood: { name: 'Fort Greene' } } } as unknown }));
  const store = newStore(get);
  const find = (latitude: number) =>
    act(async () => {
      store.dispatch(setLocationCoordinates({ coords: { ...brooklyn, latitude } }));
      await jest.advanceTimersByTimeAsync(100);
    });
  await find(brooklyn.latitude);
  const wrapper = ({ children }: PropsWithChildren) => createElement(Provider, { store, children });
  const { result, unmount } = renderHook(useUserNeighborhood, { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(100));
  // From here on every request fails, so the name can only come from what was learned before.
  get.mockRejectedValue(new Error('offline'));
  // About 56 meters further north. A name tied to the exact coordinates would be lost here.
  await find(brooklyn.latitude + 0.0005);
  expect(result.current).toMatchObject({ neighborhood: 'Fort Greene', isError: false });
  unmount();
});
