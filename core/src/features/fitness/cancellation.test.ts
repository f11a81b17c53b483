/*
 * Covers how a cancellation window is put into words, which policy `useCancellationPolicy` picks,
 * and the search window of a day. The content query is mocked, so no policy text is loaded.
 */
import { renderHook } from '@testing-library/react';
import { deriveCancellationText, useCancellationPolicy } from './cancellation';
import { getTimeIntervalForDate } from './search-window';
import type { FitnessClassRecord } from './types';

/** Each policy reads like its own name. */
jest.mock('@core/services/content/use-content-query', () => ({
  // The proxy answers any property with that property's name, so the hook's result shows which
  // policy was picked.
  useContentQuery: () => ({ data: { cancellationPolicy: new Proxy({}, { get: (_, name) => name }) } }),
}));

const START = Date.parse('2026-03-10T18:00:00Z');
/**
 * A class whose window ends the given minutes before its start; a negative number puts the end
 * after the start.
 */
const ending = (minutes: number, brand = 'y7') => ({
  brand,
  startDateTime: new Date(START).toISOString(),
  cancellations: { cancellationWindowEndTime: new Date(START - minutes * 60_000).toISOString() },
});

// Half a minute is cut to 0. For 61, one whole hour and a remainder of 1 give both parts in the
// singular. At -5 no wording fits, so the placeholder stays.
test.each<[number, string]>([
  [0, 'before the start of the class'],
  [0.5, 'before the start of the class'],
  [1, '1 minute before class'],
  [59, '59 minutes before class'],
  [60, '1 hour before class'],
  [61, '1 hour and 1 minute before class'],
  [90, '1 hour and 30 minutes before class'],
  [720, '12 hours before class'],
  [-5, '{CANCELLATION WINDOW}'],
])('%d minutes before the start read "%s"', (minutes, text) => {
  expect(deriveCancellationText('Cancel {CANCELLATION WINDOW}.', ending(minutes))).toBe(`Cancel ${text}.`);
});

test('the cycling partner has a fixed time, and a class without one keeps the text', () => {
  const template = 'Cancel {CANCELLATION WINDOW}.';
  // 0 minutes would otherwise read "before the start of the class", so this also shows that the
  // brand is checked first.
  expect(deriveCancellationText(template, ending(0, 'SoulCycle'))).toBe('Cancel by 5pm the day prior.');
  expect(deriveCancellationText(template, { brand: 'soulcycle' })).toBe(template);
  expect(deriveCancellationText(null, ending(60))).toBeUndefined();
});

test.each<[isPast: boolean, isBooked: boolean, isVelloraSeat: boolean, policy: string]>([
  [false, false, true, 'velloraCancellationPolicy'],
  [false, true, true, 'postBookingVelloraPolicy'],
  [true, false, true, 'preBookingPolicyCantCancel'],
  [true, true, true, 'postBookingPolicyCantCancel'],
  [false, false, false, 'preBookingCreditIneligible'],
  [true, true, false, 'postBookingPolicyCantCancel'],
])('past the window %s, booked %s, free spot %s: %s', (isPast, isBooked, isVelloraSeat, policy) => {
  // The mocked method alone decides whether the window is past. The dates are still needed:
  // without a window end, a class without a free spot would get no text.
  const item = { ...ending(720), getPastCancellationWindow: () => isPast } as FitnessClassRecord;
  expect(renderHook(() => useCancellationPolicy(item, { isBooked, isVelloraSeat })).result.current).toBe(policy);
});

describe('the search window', () => {
  // Built in local time, with months counted from 0, so 2 is March.
  const at = (hours: number, minutes: number, seconds = 0, milliseconds = 0) =>
    new Date(2026, 2, 10, hours, minutes, seconds, milliseconds).toISOString();
  const endOfDay = at(23, 59, 59, 999);

  // Today's search starts five minutes from now, but no later than the day's end: 23:57 would give
  // 00:02 tomorrow. Other days, even past ones, start at midnight.
  test.each([
    ['today', '2026-03-10', at(18, 0), [at(18, 5), endOfDay]],
    ['now', undefined, at(18, 0), [at(18, 5), endOfDay]],
    ['today before midnight', '2026-03-10', at(23, 57), [endOfDay, endOfDay]],
    ['a later day', '2026-03-10', new Date(2026, 2, 8, 12).toISOString(), [at(0, 0), endOfDay]],
    ['a past day', '2026-03-10', new Date(2026, 2, 12, 12).toISOString(), [at(0, 0), endOfDay]],
  ])('of %s', (_, day, now, [startDateTime, endDateTime]) => {
    expect(getTimeIntervalForDate(day, Date.parse(now))).toEqual({ startDateTime, endDateTime });
  });
});
