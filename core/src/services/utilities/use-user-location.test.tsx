import { locationManager } from '@core/features/location/location-manager';
import { LocationCategories } from '@core/features/location/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { type UserLocation, useUserLocation } from './use-user-location';

const coords = { latitude: 40.69, longitude: -73.99, accuracy: 12 };
Object.assign(navigator, {
  permissions: { query: async () => ({ state: 'granted' }) },
  geolocation: {
    getCurrentPosition: (found: (position: unknown) => void) => found({ coords: { ...coords }, timestamp: Date.now() }),
  },
});

const address = { fullAddress: '48 Alder Court, Brooklyn', streetAddress: { name: '48 Alder Court' } };
const get = jest.fn(async (_request: { url: string; params?: object }) => ({ data: { address } }));

const drawn: UserLocation[] = [];

function useDrawn(options: { skip: boolean }) {
  const found = useUserLocation(undefined, options);
  drawn.push(found);
  return found;
}

function render(skip: boolean) {
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  setStore(store);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return renderHook(useDrawn, {
    wrapper,
    initialProps: { skip },
  });
}

test('gives the position with its address, and reads nothing before it may', async () => {
  const { result, rerender } = render(true);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(result.current).toEqual({
    hasLocationPermission: false,
    isLoading: false,
    location: undefined,
    reverseGeocode: undefined,
  });
  expect(get).not.toHaveBeenCalled();

  drawn.length = 0;
  rerender({ skip: false });
  await waitFor(() => expect(result.current.reverseGeocode).toEqual({ address }));
  expect(result.current).toMatchObject({
    hasLocationPermission: true,
    isLoading: false,
    location: { lat: 40.69, lng: -73.99 },
  });
  expect(drawn.filter(({ isLoading, reverseGeocode }) => !isLoading && !reverseGeocode)).toEqual([]);
  expect(get.mock.calls[0]?.[0].params).toEqual({ latitude: 40.69, longitude: -73.99, type: 'place' });

  // A ride must not set out from here with the address that the member has left.
  rerender({ skip: true });
  locationManager.clearCache(LocationCategories.default);
  coords.latitude = 40.75;
  get.mockRejectedValue(new Error('Network Error'));
  rerender({ skip: false });
  await waitFor(() => expect(result.current).toMatchObject({ isLoading: false, location: { lat: 40.75 } }));
  expect(result.current.reverseGeocode).toBeUndefined();

  locationManager.clearCache(LocationCategories.default);
  coords.latitude = 40.8;
  document.dispatchEvent(new Event('visibilitychange'));
  await waitFor(() => expect(result.current.location).toEqual({ lat: 40.8, lng: -73.99 }));

  // A phone may share only roughly where it is.
  locationManager.clearCache(LocationCategories.default);
  coords.accuracy = 3000;
  document.dispatchEvent(new Event('visibilitychange'));
  await waitFor(() => expect(result.current).toMatchObject({ isLoading: false, location: undefined }));
});
