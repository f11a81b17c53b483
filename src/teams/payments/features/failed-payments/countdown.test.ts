import { getRetryCountdownLabel } from './countdown';

test.each([
  ['2026-01-02T02:03:04Z', 'Re-trying payment in 01 : 02 : 03 : 04'],
  ['2026-01-01T00:00:00Z', 'Re-trying payment in 00 : 00 : 00'],
  ['2025-12-31T23:59:59Z', undefined],
  ['soon', undefined],
  [undefined, undefined],
])('a retry at %s reads %s', (retryAt, label) => {
  expect(getRetryCountdownLabel(retryAt, undefined, Date.parse('2026-01-01T00:00:00Z'))).toBe(label);
});
