import { locationManager } from '@core/features/location/location-manager';
import { setHomeCoordinates, setLocationCoordinates, setLocationMode } from '@core/features/location/state';
import { LocationCategories } from '@core/features/location/types';
import { createAppStore } from '@core/features/store/create-store';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { followsMember, useMapPosition } from './use-map-position';

const HOME = { latitude: 40.7, longitude: -74 };
const device = { ...HOME };
const mockRead = jest.fn(() => ({ ...device, timestamp: Date.now() }));

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  useIsFocused: () => true,
}));
jest.mock('@platform/location', () => ({
  getLocationPermission: async () => 'granted',
  requestLocationPermission: async () => 'granted',
  getDevicePosition: async () => mockRead(),
}));

const createStore = () => createAppStore({ fetcher: {}, handleError: () => {} } as never);

function open(store = createStore()) {
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return { store, ...renderHook(useMapPosition, { wrapper }) };
}

test('after a press that finds nothing, the home stands in only until the device knows its position', async () => {
  const { store, result } = open();
  act(() => void store.dispatch(setHomeCoordinates(HOME)));
  const coords = { latitude: 34.05, longitude: -118.24 };
  mockRead.mockImplementationOnce(() => {
    throw new Error('Indoors');
  });
  jest.useFakeTimers({ advanceTimers: true, now: Date.now() + 3_600_000 * 2 });
  await act(() => result.current.locate());
  expect(result.current).toMatchObject({ position: HOME, isDevicePosition: false });
  act(() => void store.dispatch(setLocationCoordinates({ coords: { ...coords, source: 'device' } })));
  expect(result.current).toMatchObject({ position: coords, isDevicePosition: true });
  jest.useRealTimers();
});

test('the map opens around the member once they are found, and near their home if that takes long', async () => {
  jest.useFakeTimers();
  for (const isFoundInTime of [true, false]) {
    locationManager.clearCache(LocationCategories.default);
    let find = (_: typeof device & { timestamp: number }) => {};
    mockRead.mockImplementationOnce(() => new Promise((resolve) => (find = resolve)) as never);
    const store = createStore();
    store.dispatch(setHomeCoordinates(HOME));
    store.dispatch(setLocationMode('nearby'));
    const { result, unmount } = open(store);
    await act(() => jest.advanceTimersByTimeAsync(3000));
    expect(result.current.position).toBeUndefined();
    const found = { latitude: 34.05, longitude: -118.24 };
    if (!isFoundInTime) {
      await act(() => jest.advanceTimersByTimeAsync(3000));
      expect(result.current.position).toEqual(HOME);
    }
    await act(async () => find({ ...found, timestamp: Date.now() }));
    expect(result.current.position).toEqual(found);
    unmount();
  }
  jest.useRealTimers();
});

test('a press finds where the member is now, although they were somewhere else a minute ago', async () => {
  const { result } = open();
  jest.useFakeTimers({ advanceTimers: true });
  for (const latitude of [40.7, 40.8]) {
    jest.setSystemTime(Date.now() + 60_000);
    device.latitude = latitude;
    await act(() => result.current.locate());
    expect(result.current.position?.latitude).toBe(latitude);
  }
  jest.useRealTimers();
});

test.each([
  ['moves to another neighborhood', HOME.latitude, { latitude: 40.75, isDevicePosition: true }, true],
  ['walks around the corner', HOME.latitude, { latitude: 40.701, isDevicePosition: true }, false],
  ['looks at another place on the way', 40.6, { latitude: 40.75, isDevicePosition: true }, false],
  ['looked at another place and then changed homes', 40.6, { latitude: 40.75, isDevicePosition: false }, true],
])('the map follows a member who %s, from latitude %d', (_, shownLatitude, { latitude, isDevicePosition }, follows) => {
  const region = { ...HOME, latitude: shownLatitude, latitudeDelta: 0.02, longitudeDelta: 0.02 };
  const location = { position: { ...HOME, latitude }, isDevicePosition, locate: async () => {} };
  expect(followsMember(region, HOME, location)).toBe(follows);
});
