import { setCurrentDiningCity } from '@core/features/restaurants/state';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useRestaurantSearch } from './use-restaurant-search';

const mockPosition = { latitude: 40.7, longitude: -74 };
jest.mock('@core/features/location/use-effective-location', () => ({
  useEffectiveLocation: () => ({ effectiveLocationCoordinates: { ...mockPosition }, isLocating: false }),
}));

const CHICAGO = { id: 2, title: 'Chicago', latitude: 41.9, longitude: -87.6 };
const CITIES = [
  { id: 1, name: 'Brooklyn', latitude: 40.7, longitude: -73.9 },
  { id: 2, name: 'Chicago', latitude: 41.9, longitude: -87.6 },
];

function openSearch() {
  const answers: { size: number; give: (count: number) => void; fail: () => void }[] = [];
  const get = ({ url }: { url: string }) =>
    url.startsWith('/public/merchants')
      ? new Promise((resolve, reject) =>
          answers.push({
            size: Number(new URLSearchParams(url.split('?')[1]).get('size')),
            give: (count) =>
              resolve({
                data: { restaurants: Array.from({ length: count }, (_, id) => ({ id: String(id), name: 'Lina' })) },
              }),
            fail: () => reject(new Error('offline')),
          }),
        )
      : Promise.resolve({ data: { cities: CITIES } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const { result, rerender } = renderHook(useRestaurantSearch, {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  const next = async (count: number) => {
    await waitFor(() => expect(answers).toHaveLength(count));
    return answers[count - 1] as (typeof answers)[number];
  };
  return { store, result, rerender, answers, next, shown: () => result.current.found.restaurants?.length };
}

test('restaurants stay while the member types, but not under the name of another city, and an empty list never', async () => {
  const { store, result, next, shown } = openSearch();
  const first = await next(1);
  await act(async () => first.give(3));
  expect(shown()).toBe(3);

  act(() => result.current.setFilters({ ...result.current.filters, query: 'Li' }));
  expect(shown()).toBe(3);
  const typed = await next(2);
  expect(shown()).toBe(3);
  await act(async () => typed.give(2));
  expect(shown()).toBe(2);

  act(() => result.current.setFilters({ ...result.current.filters, query: 'Lix' }));
  const misspelled = await next(3);
  await act(async () => misspelled.give(0));
  expect(shown()).toBe(0);
  act(() => result.current.setFilters({ ...result.current.filters, query: 'Lina' }));
  expect(shown()).toBeUndefined();
  const corrected = await next(4);
  await act(async () => corrected.give(2));

  act(() => void store.dispatch(setCurrentDiningCity(CHICAGO)));
  expect(shown()).toBeUndefined();
  const there = await next(5);
  await act(async () => there.give(1));
  expect(shown()).toBe(1);
});

test('a reset leads from the best restaurants, of which a city may have none, to all of them', async () => {
  const { result, next, shown } = openSearch();
  const all = await next(1);
  await act(async () => all.give(3));
  act(() => result.current.setList('bestOf'));
  const best = await next(2);
  await act(async () => best.give(0));
  expect(shown()).toBe(0);
  act(() => result.current.reset());
  const again = await next(3);
  await act(async () => again.give(3));
  expect([result.current.list, shown()]).toEqual(['search', 3]);
});

test('a longer list that fails to load leaves the restaurants that are there', async () => {
  const { result, next, shown } = openSearch();
  const first = await next(1);
  await act(async () => first.give(10));
  act(() => result.current.loadMore());
  const more = await next(2);
  expect(more.size).toBe(20);
  await act(async () => more.fail());
  expect(result.current.found.hasFailed).toBe(true);
  expect(shown()).toBe(10);

  act(() => result.current.setFilters({ ...result.current.filters, query: 'Sora' }));
  const other = await next(3);
  await act(async () => other.fail());
  expect(shown()).toBeUndefined();
});

test('restaurants stay without a connection where the device finds the same place some meters off', async () => {
  const { rerender, answers, next, shown } = openSearch();
  const first = await next(1);
  await act(async () => first.give(3));
  mockPosition.latitude += 0.0005;
  rerender();
  // Longer than a search waits for the member to type on.
  await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
  await act(async () => answers[1]?.fail());
  expect(shown()).toBe(3);
});

test('a member who has traveled since the last search sees which city is closest now', async () => {
  const { result, rerender } = openSearch();
  await waitFor(() => expect(result.current.closestCity?.title).toBe('Brooklyn'));
  Object.assign(mockPosition, { latitude: 41.8, longitude: -87.7 });
  rerender();
  await waitFor(() => expect(result.current.closestCity?.title).toBe('Chicago'));
});
