/*
 * Checks the seeded shuffle alone, then the hook that decides when to use it. The clock is frozen
 * at `NOW`, which is therefore also the expected seed, and visits are simulated by sending app
 * states to the listeners that the hook registers. Storage is emptied before each test, so each
 * one sets up its own count and timestamp.
 */
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import { seededShuffle, useShuffledOffers } from './use-shuffled-offers';

/**
 * Jest lifts the mock above this line and lets its factory use outer variables only when their
 * names start with `mock`.
 */
const mockListeners = new Set<(state: string) => void>();
jest.mock('@platform/app-state', () => ({
  onAppStateChange(listener: (state: string) => void) {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

const TIME_KEY = '@plx_card_suggestion_shuffle_timestamp';
const COUNT_KEY = '@plx_hard_refresh_count';
const NOW = 1_800_000_000_123;
const offers = [...'ABCDE'];

const open = (enabled?: boolean) => renderHook(() => useShuffledOffers(offers, enabled));
function goThrough(...states: string[]) {
  for (const state of states) for (const listener of mockListeners) act(() => listener(state));
}

beforeEach(() => {
  zelkStorage.clearAll();
  jest.spyOn(Date, 'now').mockReturnValue(NOW);
});
afterEach(() => jest.restoreAllMocks());

test('a seed fixes the order, and only its low 31 bits matter', () => {
  // With seed 42 the first state is 1250496027, and modulo 5 that is 2, so C moves to the end
  // first.
  expect(seededShuffle(offers, 42).join('')).toBe('BDEAC');
  expect(seededShuffle(offers, 2 ** 40 + 2 ** 31 + 42).join('')).toBe('BDEAC');
});

test.each([
  ['nothing stored', undefined, undefined, true, '1'],
  ['an even visit just before the interval ends', 899_999, '1', false, '2'],
  ['an even visit when it ends', 900_000, '1', true, '2'],
  ['an odd visit', 1, '2', true, '3'],
  ['an unreadable count', 1, 'junk', true, '1'],
])('opening with %s', (_name, age, count, shuffles, newCount) => {
  // Without a stored timestamp the last shuffle reads as 0, so the interval has long passed.
  if (age) zelkStorage.setString(TIME_KEY, String(NOW - age));
  if (count) zelkStorage.setString(COUNT_KEY, count);
  const { result, rerender } = open();
  const shown = result.current;
  expect(shown).toEqual(shuffles ? seededShuffle(offers, NOW) : offers);
  expect(zelkStorage.getString(COUNT_KEY)).toBe(newCount);
  // No row has an age of 0, so the timestamp equals `NOW` only if this opening wrote it.
  expect(zelkStorage.getString(TIME_KEY) === String(NOW)).toBe(shuffles);
  rerender();
  expect(result.current).toBe(shown);
});

test('only a return from the background counts as a visit, until the screen closes', () => {
  const { result, unmount } = open();
  goThrough('active', 'background', 'inactive', 'active');
  expect(zelkStorage.getString(COUNT_KEY)).toBe('1');
  // This second visit is even and no time has passed, so the original array comes back.
  goThrough('background', 'active');
  expect(result.current).toBe(offers);
  unmount();
  goThrough('background', 'active');
  expect(zelkStorage.getString(COUNT_KEY)).toBe('2');
});

test('the order stays when shuffling is off or the storage fails', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const read = jest.spyOn(zelkStorage, 'getString').mockImplementation(() => {
    throw new Error('locked');
  });
  expect(open(false).result.current).toBe(offers);
  expect(read).not.toHaveBeenCalled();
  expect(open().result.current).toBe(offers);
  expect(warn).toHaveBeenCalledWith('[useShuffledOffers] Storage error:', expect.any(Error));
});
