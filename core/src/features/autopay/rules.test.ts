/*
 * Checks `hasAutopayChanged` with short strings in place of whole autopays: what is stored now,
 * what the form began with, and the terms 'wanted'.
 */
import { hasAutopayChanged } from './rules';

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
  // Plain equality suffices for strings; stored 'wanted' equals the terms, so even with 'former'
  // shown nothing counts as changed.
  const isSame = (one: string, other: string) => one === other;
  expect(hasAutopayChanged({ stored: now, shown, terms: 'wanted', isSame })).toBe(hasChanged);
});
