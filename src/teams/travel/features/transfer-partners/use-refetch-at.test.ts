/*
 * Moves a mocked clock past a date and checks that `useRefetchAt` asks once if it saw the date
 * ahead, and otherwise not at all.
 */
import { renderHook } from '@testing-library/react';
import { useRefetchAt } from './use-refetch-at';

let mockNow = '';
jest.mock('@core/services/time/use-time', () => ({
  // Dates in this form sort correctly as strings. On the day itself `isBefore` is false.
  useTimeComparison: (date?: string) => ({ isBefore: date !== undefined && mockNow < date }),
}));

test.each([
  ['is ahead', '2027-01-05', '2027-01-05', 1],
  ['had passed', '2027-01-01', '2027-01-01', 0],
  ['is taken away', '2027-01-05', undefined, 0],
])('when the date %s, the offer is asked for again as often as it comes', (_, first, next, times) => {
  mockNow = '2027-01-02';
  const refetch = jest.fn();
  const { rerender } = renderHook((date?: string) => useRefetchAt(date, refetch), { initialProps: first });
  rerender(next);
  expect(refetch).not.toHaveBeenCalled();
  // The loop assigns the mocked clock directly. Its last two days both have the date behind them,
  // yet only one request may follow.
  for (mockNow of ['2027-01-04', '2027-01-05', '2027-01-06']) rerender(next);
  expect(refetch).toHaveBeenCalledTimes(times);
});
