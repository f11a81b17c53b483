import { initializeMapStore, mapStoreActions } from '@core/features/map/map-store';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { usePlaces } from './use-places';

const HOME = { latitude: 40.72, longitude: -73.99 };

test.each([
  [40.721, false],
  [40.8, true],
])('with its middle at latitude %d, the map shows another area: %s', (latitude, isAway) => {
  initializeMapStore();
  const store = createAppStore({} as ThunkExtra);
  const { result } = renderHook(() => usePlaces(HOME), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const region = { latitude, longitude: HOME.longitude, latitudeDelta: 0.01, longitudeDelta: 0.01 };
  act(() => mapStoreActions.setRegionAndZoom(region, 15));
  expect(result.current.isAway).toBe(isAway);
});
