import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { configureLocation } from '@platform/location/settings';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useCurrentArea } from './parts/search-sheets';

test('whoever searches around themselves for the first time is asked for their position', async () => {
  // A browser asks when a position is read.
  let state = 'prompt';
  const coords = { latitude: 40.69, longitude: -73.99, accuracy: 12 };
  Object.assign(navigator, {
    permissions: { query: async () => ({ state }) },
    geolocation: {
      getCurrentPosition(found: (position: object) => void) {
        state = 'granted';
        found({ coords, timestamp: Date.now() });
      },
    },
  });
  configureLocation({ skipPermissionRequests: false, authorizationLevel: 'whenInUse' });
  const store = createAppStore({ handleError: () => {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useCurrentArea, { wrapper });
  const area = await act(() => result.current.locate());
  expect(area).toEqual({ label: 'Current location', latitude: 40.69, longitude: -73.99 });
});
