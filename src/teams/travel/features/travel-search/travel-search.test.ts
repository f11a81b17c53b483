import { removeMemberKeys } from '@core/features/auth/member-keys';
import { DAY_MS } from '@core/services/time/durations';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import { getHistoryKey, useTravelSearchHistory } from './history';
import { getHeaderValues } from './use-header-scroll-animation';

afterEach(() => {
  jest.useRealTimers();
  zelkStorage.remove('recent_origin_airports');
});

test.each([
  [{}, 'recent_origin_airports'],
  [{ mode: 'to' }, 'recent_origin_airports'],
  [{ mode: 'from' }, 'recent_destination_airports'],
  [{ mode: 'priority-pass' }, 'recent_priority_pass'],
  [{ mode: 'priority-pass', type: 'hotels' }, 'recent_hotels'],
])('picks of %j are stored as %s', (options, key) => {
  expect(getHistoryKey(options)).toBe(key);
});

test('the newest five picks stay, each once, for 90 days', () => {
  jest.useFakeTimers();
  const { result } = renderHook(() => useTravelSearchHistory());
  const save = (id: string) => act(() => void result.current.saveToRecentHistory({ id }));
  const ids = () => result.current.recentSearches.map(({ id }) => id);

  zelkStorage.setObject('recent_origin_airports', [
    { id: 'old', savedAt: Date.now() - 91 * DAY_MS },
    { id: 'undated' },
  ]);
  act(() => {});
  expect(ids()).toEqual([]);

  for (const id of ['1', '2', '3', '4', '5', '6', '3']) save(id);
  expect(ids()).toEqual(['3', '6', '5', '4', '2']);
  expect(zelkStorage.getObject('recent_origin_airports')).toHaveLength(5);

  act(() => void result.current.removeFromRecentHistory('6'));
  expect(ids()).toEqual(['3', '5', '4', '2']);

  // The next member on the phone must not see them.
  act(removeMemberKeys);
  expect(ids()).toEqual([]);
});

test.each([
  [-30, { translateY: 0, expandedOpacity: 1, collapsedOpacity: 0 }],
  [60, { translateY: -60, expandedOpacity: 0.5, collapsedOpacity: 0.5 }],
  [150, { translateY: -150, expandedOpacity: 0, collapsedOpacity: 1 }],
  [400, { translateY: -200, expandedOpacity: 0, collapsedOpacity: 1 }],
])('a header 200 high, scrolled by %d', (scrollY, values) => {
  const shown = getHeaderValues(scrollY, 200);
  expect({ ...shown, translateY: shown.translateY + 0 }).toEqual(values);
});
