import { act, renderHook } from '@testing-library/react';
import { refreshBalances } from '../housing-checkout/submission/rent-submission';
import { getRetryCountdownLabel, useRefreshAfterRetry } from './countdown';

jest.mock('../housing-checkout/submission/rent-submission', () => ({ refreshBalances: jest.fn() }));

test.each([
  ['2026-01-02T02:03:04Z', 'Re-trying payment in 01 : 02 : 03 : 04'],
  ['2026-01-01T00:00:00Z', 'Re-trying payment in 00 : 00 : 00'],
  ['2025-12-31T23:59:59Z', undefined],
  ['soon', undefined],
  [undefined, undefined],
])('a retry at %s reads %s', (retryAt, label) => {
  expect(getRetryCountdownLabel(retryAt, undefined, Date.parse('2026-01-01T00:00:00Z'))).toBe(label);
});

test('the outcome of a retry is read once, after it was due', () => {
  jest.useFakeTimers({ now: Date.parse('2026-01-01T00:00:00Z') });
  renderHook(() => useRefreshAfterRetry('2026-01-01T00:00:05Z'));
  act(() => jest.advanceTimersByTime(5000));
  expect(refreshBalances).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(60_000));
  expect(refreshBalances).toHaveBeenCalledTimes(1);
});
