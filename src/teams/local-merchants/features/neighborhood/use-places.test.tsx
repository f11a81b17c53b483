import { initializeMapStore, mapStoreActions } from '@core/features/map/map-store';
import { addMerchantsToLargeRadius, setSelectedMerchantType } from '@core/features/map/state';
import { MerchantCategory, type MerchantEntity } from '@core/features/merchants/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { usePlaces } from './use-places';

const HOME = { latitude: 40.72, longitude: -73.99 };

function renderPlaces() {
  initializeMapStore();
  const store = createAppStore({} as ThunkExtra);
  const { result } = renderHook(() => usePlaces(HOME), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  return { result, dispatch: store.dispatch };
}

const lookAt = (latitude: number) =>
  mapStoreActions.setRegionAndZoom(
    { latitude, longitude: HOME.longitude, latitudeDelta: 0.01, longitudeDelta: 0.01 },
    15,
  );

test.each([
  [40.721, false],
  [40.8, true],
])('with its middle at latitude %d, the map shows another area: %s', (latitude, isAway) => {
  const { result } = renderPlaces();
  act(() => lookAt(latitude));
  expect(result.current.isAway).toBe(isAway);
});

test('a merchant without coordinates is not among the closest, and leaves the others in order', () => {
  const { result, dispatch } = renderPlaces();
  const merchants = Object.entries({ far: 40.9, nowhere: undefined, near: 40.75, middle: 40.8 }).map(
    ([id, latitude]) => ({
      id,
      entityData: { name: id, category: MerchantCategory.Dining, latitude, longitude: HOME.longitude },
    }),
  );
  act(() => {
    dispatch(addMerchantsToLargeRadius({ merchants: merchants as MerchantEntity[] }));
    dispatch(setSelectedMerchantType(MerchantCategory.Dining));
    lookAt(HOME.latitude);
  });
  expect(result.current.closestIds).toEqual(['near', 'middle', 'far']);
});
