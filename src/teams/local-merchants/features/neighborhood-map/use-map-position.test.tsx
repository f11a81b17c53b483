import { createAppStore } from '@core/features/store/create-store';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { followsMember, useMapPosition } from './use-map-position';

const device = { latitude: 40.7, longitude: -74 };

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));
jest.mock('@platform/location', () => ({
  getLocationPermission: async () => 'granted',
  requestLocationPermission: async () => 'granted',
  getDevicePosition: async () => ({ ...device, timestamp: Date.now() }),
}));

test('a press finds where the member is now, although they were somewhere else a minute ago', async () => {
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as never);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useMapPosition, { wrapper });
  for (const latitude of [40.7, 40.8]) {
    device.latitude = latitude;
    await act(() => result.current.locate());
    expect(result.current.position?.latitude).toBe(latitude);
  }
});

const HOME = { latitude: 40.7, longitude: -74 };
const span = { latitudeDelta: 0.02, longitudeDelta: 0.02 };

test.each([
  ['to another neighborhood', { ...HOME, ...span }, 40.75, true],
  ['around the corner', { ...HOME, ...span }, 40.701, false],
  ['while the map shows a place that they picked', { latitude: 40.6, longitude: -74, ...span }, 40.75, false],
])('the map follows a member who moves %s', (_, region, latitude, follows) => {
  expect(followsMember(region, HOME, { ...HOME, latitude })).toBe(follows);
});
