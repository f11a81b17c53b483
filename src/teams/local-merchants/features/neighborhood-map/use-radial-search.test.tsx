import { leaveAndReturn } from '@app/navigation/test-support';
import { selectHasMapSearchFailed, selectMapMerchant } from '@core/features/map/state';
import { createAppStore } from '@core/features/store/create-store';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useRadialSearch } from './use-radial-search';

jest.mock('@core/features/flags/use-feature-flags', () => ({ useFeatureFlag: () => false }));

const NEW_YORK = { latitude: 40.7, longitude: -74 };
/** 60 km to the north. */
const far = { id: 'far', entityData: { category: 'DINING', latitude: 41.24, longitude: -74 } };

function open(post: () => Promise<unknown>) {
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as never);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return { store, ...renderHook(useRadialSearch, { wrapper }) };
}

test('a search that failed is repeated when the connection is back', async () => {
  const post = jest.fn(async (): Promise<unknown> => ({ data: { merchants: [far] } }));
  post.mockRejectedValueOnce(new Error('offline'));
  const { store, result } = open(post);
  await act(async () => result.current.searchRegion({ ...NEW_YORK, latitudeDelta: 2, longitudeDelta: 2 }));
  expect(selectHasMapSearchFailed(store.getState())).toBe(true);
  await act(async () => retryFailed());
  expect(selectHasMapSearchFailed(store.getState())).toBe(false);
  expect(selectMapMerchant(store.getState(), 'far')).toBeDefined();
});

test('the late answer of a narrow search removes nothing that a wider one has found', async () => {
  const answers: ((merchants: object[]) => void)[] = [];
  const post = () => new Promise((resolve) => answers.push((merchants) => resolve({ data: { merchants } })));
  const { store, result } = open(post);
  const answer = (index: number, merchants: object[]) => act(async () => answers[index]?.(merchants));

  await act(async () => {
    result.current.searchRegion({ ...NEW_YORK, latitudeDelta: 0.1, longitudeDelta: 0.1 });
    result.current.searchRegion({ ...NEW_YORK, latitudeDelta: 2, longitudeDelta: 2 });
  });
  await answer(1, [far]);
  await answer(0, []);
  expect(selectMapMerchant(store.getState(), 'far')).toBeDefined();
});

test('a member who comes back after days is shown the offers of today', async () => {
  const answer = (title: string) => ({
    data: { merchants: [{ ...far, entityData: { ...far.entityData, offers: [{ title }] } }] },
  });
  const post = jest.fn(async (): Promise<unknown> => answer('January’s offer'));
  const { store, result } = open(post);
  await act(async () => result.current.searchRegion({ ...NEW_YORK, latitudeDelta: 2, longitudeDelta: 2 }));
  post.mockResolvedValue(answer('February’s offer'));
  const title = () => selectMapMerchant(store.getState(), 'far')?.entityData.offers?.[0]?.title;
  await leaveAndReturn();
  expect(title()).toBe('January’s offer');
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 2 * 24 * 60 * 60_000);
  await leaveAndReturn();
  expect(title()).toBe('February’s offer');
  jest.restoreAllMocks();
});
