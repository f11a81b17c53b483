import { renderHook } from '@testing-library/react';
import { useChangeCheck } from './use-change-check';

const open = () => renderHook(() => useChangeCheck((one: string, other: string) => one === other)).result.current;

test.each([
  { now: undefined, shown: undefined, hasChanged: false },
  { now: 'former', shown: 'former', hasChanged: false },
  { now: 'other', shown: undefined, hasChanged: true },
  { now: 'other', shown: 'former', hasChanged: true },
  { now: undefined, shown: 'former', hasChanged: true },
  // By a press whose response was lost.
  { now: 'wanted', shown: undefined, hasChanged: false },
  { now: 'wanted', shown: 'former', hasChanged: false },
])('the service holds $now, and held $shown when the form began', ({ now, shown, hasChanged }) => {
  expect(open()({ stored: now, shown, terms: 'wanted' })).toBe(hasChanged);
});

test('what the form has saved itself is no change by another device, but what it wasn’t allowed to save is', () => {
  const hasChanged = open();
  hasChanged({ stored: 'former', shown: 'former', terms: 'saved' });
  hasChanged({ stored: 'other', shown: 'former', terms: 'refused' });
  const checkNow = (stored: string) => hasChanged({ stored, shown: 'former', terms: 'wanted' });
  expect([checkNow('saved'), checkNow('refused')]).toEqual([false, true]);
});
