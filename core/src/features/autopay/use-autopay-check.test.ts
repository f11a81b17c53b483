import { renderHook } from '@testing-library/react';
import { useAutopayCheck } from './use-autopay-check';

const open = () => renderHook(() => useAutopayCheck((one: string, other: string) => one === other)).result.current;

test.each([
  { now: undefined, shown: undefined, hasChanged: false },
  { now: 'former', shown: 'former', hasChanged: false },
  { now: 'other', shown: undefined, hasChanged: true },
  { now: 'other', shown: 'former', hasChanged: true },
  { now: undefined, shown: 'former', hasChanged: true },
  // By a press whose response was lost.
  { now: 'wanted', shown: undefined, hasChanged: false },
  { now: 'wanted', shown: 'former', hasChanged: false },
])('autopay is $now, and was $shown when the form began', ({ now, shown, hasChanged }) => {
  expect(open()({ stored: now, shown, terms: 'wanted' })).toBe(hasChanged);
});

test('what the form has saved itself is no change by another device, but what it wasn’t allowed to save is', () => {
  const hasAutopayChanged = open();
  hasAutopayChanged({ stored: 'former', shown: 'former', terms: 'saved' });
  hasAutopayChanged({ stored: 'other', shown: 'former', terms: 'refused' });
  const checkNow = (stored: string) => hasAutopayChanged({ stored, shown: 'former', terms: 'wanted' });
  expect([checkNow('saved'), checkNow('refused')]).toEqual([false, true]);
});
