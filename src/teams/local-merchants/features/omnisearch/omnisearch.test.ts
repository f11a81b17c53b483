import { TextEncoder } from 'node:util';
import { memberKeys } from '@core/features/auth/member-keys';
import { act, renderHook } from '@testing-library/react';
import type { OmnisearchRequest, OmnisearchResponse } from './requests';
import { decodeHtmlEntities } from './rules';
import { computeSearchId } from './search-id';
import { useOmnisearchDebounced } from './use-omnisearch';
import { useCategorySearchHistory } from './use-search-history';

const mockCalls: { query: string; resolve: (response: OmnisearchResponse) => void; reject: (error: Error) => void }[] =
  [];

jest.mock('./requests', () => ({
  useLazyOmnisearchQuery: () => [
    ({ query }: OmnisearchRequest) => ({
      unwrap: () => new Promise((resolve, reject) => mockCalls.push({ query, resolve, reject })),
    }),
  ],
}));

// Browsers and phones have it; the test's simulated browser doesn't.
Object.assign(globalThis, { TextEncoder });

// The expected ids come from Python's uuid.uuid5.
test.each([
  ['  Hidden   gems near me ', '35bcb710-23f8-592e-8093-bdda9c474526'],
  ['Crème brûlée 🍮 with a view of the river, somewhere quiet', '0b65eb1c-332a-5a2d-b525-6d34b426ac31'],
])('the id of "%s"', (query, id) => {
  expect(computeSearchId(query, 40.7128, -74.006)).toBe(id);
});

test('entities are decoded with and without a document parser', () => {
  expect(decodeHtmlEntities('Cork &amp; Candle&#8217;s')).toBe('Cork & Candle’s');
  const { DOMParser } = globalThis;
  Object.assign(globalThis, { DOMParser: undefined });
  const decoded = decodeHtmlEntities('&amp;lt; &#x1F35C; &euro;');
  Object.assign(globalThis, { DOMParser });
  expect(decoded).toBe('< 🍜 &euro;');
});

test('the history keeps ten distinct searches, and logout knows its key', () => {
  const { result } = renderHook(() => useCategorySearchHistory('DINING'));
  act(() => {
    for (const text of [...'abcdefghijk', ' e ', '  ']) result.current.addSearch(text);
  });
  expect(result.current.recentSearches.join('')).toBe('ekjihgfdcb');
  expect(memberKeys()).toContain('qzt.dining.searchHistory');
});

test('only the latest search shows, a failed one keeps it, and an emptied field drops it', async () => {
  jest.useFakeTimers();
  const location = { lat: 40.7, lng: -74 };
  const { result, rerender } = renderHook(
    (searchText: string) => useOmnisearchDebounced({ searchText, location, category: 'dining' }),
    { initialProps: 's' },
  );
  const type = (text: string, pause = 400) => {
    rerender(text);
    act(() => jest.advanceTimersByTime(pause));
  };
  const answer = (call: number, name: string) => {
    const merchants = ['Dining', 'FITNESS'].map((category) => ({ id: category, name, category, resultData: {} }));
    return act(async () => mockCalls[call]?.resolve({ results: { merchants } }));
  };
  const shown = () => result.current.merchants.map(({ name }) => name);

  type('su', 399);
  type('sus');
  type('sushi');
  expect(mockCalls.map(({ query }) => query)).toEqual(['sus', 'sushi']);
  await answer(1, 'Latest');
  await answer(0, 'Late');
  expect(shown()).toEqual(['Latest']);

  type('sushi bar');
  await act(async () => mockCalls[2]?.reject(new Error('Offline')));
  expect([shown(), result.current.isLoading]).toEqual([['Latest'], false]);

  type('ramen');
  type('');
  await answer(3, 'Too late');
  type('tea', 0);
  expect(shown()).toEqual([]);
  jest.useRealTimers();
});
