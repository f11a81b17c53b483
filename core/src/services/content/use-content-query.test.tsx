/*
 * Drives useContentQuery and the housing copy hooks against a fake content client. Each request
 * waits until its test settles it by number, so answers can arrive late, out of order or as
 * failures. The tests follow what stays on screen meanwhile, and retryFailed stands for the
 * connection or the member coming back.
 */
import { HOUR_MS } from '@core/services/time/durations';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook } from '@testing-library/react';
import type { ContentClient, ContentResult } from './content-client';
import { useHousingCopy, useHousingCopyFor } from './housing-copy';
import { useContentQuery } from './use-content-query';

/**
 * Holds one resolver for each request, in the order sent, so index 0 settles the first. The mock
 * prefix lets the factory of jest.mock, which Jest lifts above the imports, refer to these names.
 */
const mockSettle: ((result: ContentResult) => void)[] = [];
const mockRequest = jest.fn(
  (_query: string, _variables?: object) => new Promise((resolve) => mockSettle.push(resolve)),
);
const mockRead = jest.fn();
/**
 * An earlier answer counts as asked for just now, so it stays current for an hour.
 */
const mockAskedAt = jest.fn(() => Date.now());
jest.mock('./content-client', () => ({
  getClient: () => ({ request: mockRequest, read: mockRead, askedAt: mockAskedAt }) as unknown as ContentClient,
}));

beforeEach(() => {
  // Emptied in place, because mockRequest pushes into this same array.
  mockSettle.length = 0;
  mockRequest.mockClear();
  // A reset also drops the return value, so one test's cached answer can't reach the next.
  // mockRequest is only cleared, as it must keep its implementation.
  mockRead.mockReset();
});

const settle = (turn: number, result: ContentResult) => act(async () => mockSettle[turn]?.(result));

test('only the answer to the newest question is shown', async () => {
  const { result, rerender } = renderHook(({ id, skip }) => useContentQuery('query', { variables: { id }, skip }), {
    initialProps: { id: 1, skip: false },
  });
  rerender({ id: 2, skip: false });
  // The second question is answered first; the late answer to the first must then be ignored.
  await settle(1, { data: 'two' });
  await settle(0, { data: 'one' });
  expect(result.current).toMatchObject({ data: 'two', loading: false });

  act(() => result.current.refetch());
  // A refetch raises the turn: that makes it loading, while the data of the same question stays.
  expect(result.current).toMatchObject({ data: 'two', loading: true });
  await settle(2, { error: { httpError: { status: 500 } } });
  expect(result.current).toMatchObject({ data: 'two', loading: false, error: { httpError: { status: 500 } } });

  rerender({ id: 3, skip: true });
  expect(result.current).toMatchObject({ data: undefined, loading: false, error: undefined });
  // One request for each of the two ids and one for the refetch; the skipped question sends none.
  expect(mockRequest).toHaveBeenCalledTimes(3);
});

test('what failed is asked for again when there is reason to, without loading anew, until it succeeds', async () => {
  const { result, unmount } = renderHook(() => useContentQuery('query'));
  // Nothing has failed yet, so there is nothing to ask for again.
  retryFailed();
  expect(mockRequest).toHaveBeenCalledTimes(1);
  await settle(0, { error: { httpError: { status: 503 } } });

  // With this argument a failure as fresh as this one is left alone; the call without it sends the
  // request.
  retryFailed(5000);
  expect(mockRequest).toHaveBeenCalledTimes(1);
  act(() => retryFailed());
  // A retry keeps the turn, so the page neither loads anew nor loses its error until an answer
  // comes.
  expect(result.current).toMatchObject({ loading: false, error: { httpError: { status: 503 } } });
  await settle(1, { error: { httpError: { status: 503 } } });
  act(() => retryFailed());
  await settle(2, { data: 'back' });
  expect(result.current).toMatchObject({ data: 'back', loading: false, error: undefined });

  // The answer is fresh, so this asks for nothing, and unmounting ends the following. The count
  // stays at 3.
  retryFailed();
  unmount();
  retryFailed();
  expect(mockRequest).toHaveBeenCalledTimes(3);
});

test('an earlier answer saves the request when it may', () => {
  mockRead.mockReturnValue('known');
  const { result } = renderHook(() => useContentQuery('query', { useCache: true }));
  expect(result.current).toMatchObject({ data: 'known', loading: false });
  expect(mockRequest).not.toHaveBeenCalled();
});

test('a refresh that fails leaves what an earlier answer showed', async () => {
  mockRead.mockReturnValue('known');
  const { result } = renderHook(() => useContentQuery('query', { useCache: true }));
  act(() => result.current.refetch());
  await settle(0, { error: { httpError: { status: 503 } } });
  // No answer of this screen's own exists yet, so the data falls back to the cached one. The error
  // shows because the refetch was asked for.
  expect(result.current).toMatchObject({ data: 'known', loading: false, error: { httpError: { status: 503 } } });
});

test.each([
  ['that this screen asked for', false],
  ['that an earlier screen asked for', true],
])('content %s is read again when the member comes back later, and stays meanwhile', async (_, useCache) => {
  jest.useFakeTimers();
  if (useCache) mockRead.mockReturnValue('published');
  const { result } = renderHook(() => useContentQuery('query', { useCache }));
  if (!useCache) await settle(0, { data: 'published' });
  // 1 when this screen asked itself, 0 when the cache answered; either way it is the index of the
  // next request.
  const before = mockRequest.mock.calls.length;
  jest.setSystemTime(Date.now() + HOUR_MS / 2);
  act(() => retryFailed(5000));
  expect(mockRequest).toHaveBeenCalledTimes(before);

  // An hour and a half have now passed in all, beyond the hour for which an answer is current.
  jest.setSystemTime(Date.now() + HOUR_MS);
  act(() => retryFailed(5000));
  await settle(before, { error: { httpError: { status: 503 } } });
  // The failed refresh stays silent in both cases: the screen's own answer is kept as it was, and
  // a cached one hides the error while the turn is 0.
  expect(result.current).toMatchObject({ data: 'published', loading: false, error: undefined });
  act(() => retryFailed());
  await settle(before + 1, { data: 'changed' });
  expect(result.current).toMatchObject({ data: 'changed', loading: false });
  jest.useRealTimers();
});

const DEFAULTS = { text: 'Default', title: 'Title' };

test("stored texts lie over a screen's own, key by key", async () => {
  const { result, rerender } = renderHook(() => ({
    copy: useHousingCopyFor('shared.terms', DEFAULTS),
    missing: useHousingCopyFor('no.such.section', DEFAULTS),
    all: useHousingCopy(),
  }));
  expect(result.current.copy).toEqual(DEFAULTS);
  expect(mockRequest.mock.calls[0]?.[1]).toEqual({ contentId: 'housing-copy' });

  // The empty text is still a string and replaces the default. The title is a record where a
  // string belongs, so the default stays, and the unknown key is added.
  const data = { shared: { terms: { text: '', title: { en: 'Title' }, more: 'More' } }, items: ['first'] };
  // The three hooks each send their own request.
  for (const turn of [0, 1, 2]) await settle(turn, { data: { jsonDataItem: { id: '1', data } } });
  expect(result.current.copy).toEqual({ text: '', title: 'Title', more: 'More' });
  expect(result.current.missing).toEqual(DEFAULTS);
  expect(result.current.all.get('items.0')).toBe('first');
  // The path runs on past a text, which gives undefined instead of throwing.
  expect(result.current.all.get('shared.terms.text.length.x')).toBeUndefined();

  const before = result.current;
  rerender();
  // Compared by identity: a render without new data must hand out the same objects.
  expect(result.current.copy).toBe(before.copy);
  expect(result.current.all).toBe(before.all);

  // The next screen has them at once: its labels don't change before the member's eyes.
  mockRead.mockReturnValue({ jsonDataItem: { id: '1', data } });
  const next = renderHook(() => useHousingCopyFor('shared.terms', DEFAULTS));
  expect(next.result.current).toEqual(result.current.copy);
});
