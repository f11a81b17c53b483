/*
 * Renders the time hooks together on a device whose clock is a day ahead, and follows them from
 * the first wrong reading through the correction to the next day. Only the network measurement is
 * mocked, so the real shared clock and its ticks are tested too.
 */
import { act, renderHook } from '@testing-library/react';
import { HOUR_MS } from './durations';
import { useEventCountdown, useTimeComparison, useTimestamp, useToday } from './use-time';

const TRUTH = Date.parse('2025-06-10T12:00:00Z');
const mockMeasure = jest.fn();

// Jest lifts this call above the imports. The inner function looks up the mock only when a
// measurement runs, by which time it exists.
jest.mock('@platform/network-time', () => ({ measureClockError: () => mockMeasure() }));

test('with a device clock a day ahead, screens still tell the truth', async () => {
  jest.useFakeTimers({ now: TRUTH + 24 * HOUR_MS });
  mockMeasure.mockImplementation(async () => -24 * HOUR_MS);
  const endDateTime = '2025-06-10T10:00:00'; // on Eastern clocks: two hours after the true time

  const { result } = renderHook(() => ({
    event: useEventCountdown({ endDateTime }),
    comparison: useTimeComparison(endDateTime),
    minute: useTimestamp({ every: 60_000 }),
    today: useToday(),
  }));
  // Before the first answer the device's June 11 counts, so the end seems long past.
  expect(result.current.event.isActive).toBe(false);

  await act(() => jest.advanceTimersByTimeAsync(1));
  expect(result.current.event).toMatchObject({
    countdownType: 'end',
    isActive: true,
    timeLeft: { hours: 2, minutes: 0 },
  });
  expect(result.current.comparison).toMatchObject({ isBefore: true, isAfter: false });
  const shown = result.current.minute;

  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(result.current.event.timeLeft?.seconds).toBe(50);
  expect(result.current.comparison.now.format('h:mm:ss A')).toBe('8:00:10 AM');
  // Ten seconds later it is still the same minute, so the hook keeps its old value.
  expect(result.current.minute).toBe(shown);
  expect(result.current.today).toBe('2025-06-10');

  // The device jumps to two days ahead while the measured error stays at minus one, which leaves
  // the trusted time on June 11.
  jest.setSystemTime(TRUTH + 48 * HOUR_MS);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(result.current.today).toBe('2025-06-11');
  jest.useRealTimers();
});
