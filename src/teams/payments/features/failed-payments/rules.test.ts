/*
 * Pins down how an answer to a retry or cancel is judged, and which statuses count as settled.
 */
import { isKnownAsSettled, readResolution } from './rules';

// A raw status of pending retry outweighs 'Processing', while an empty answer counts as accepted
// because nothing in it contradicts the choice.
test.each([
  ['retry', { status: 'Completed' }, 'accepted'],
  ['retry', { status: 'Processing', rawPaymentStatus: 'vaccount2_payment_pending_retry' }, 'refused'],
  ['retry', { status: 'Returned' }, 'refused'],
  ['retry', { status: 'Reversed' }, 'refused'],
  ['retry', { status: 'On hold' }, 'accepted'],
  ['cancel', { status: 'Reversed' }, 'accepted'],
  ['cancel', { status: 'Completed' }, 'refused'],
  ['cancel', {}, 'accepted'],
] as const)('a %s answered with %j is %s', (kind, answer, verdict) => {
  expect(readResolution(kind, answer)).toBe(verdict);
});

// 'Scheduled' isn't in the SETTLED list; it passes through the lower-case lookup in
// PaymentStatusMap.
test.each([
  ['Completed', true],
  ['Sent', true],
  ['Scheduled', true],
  ['Action Required', false],
  ['On hold', false],
  [undefined, false],
])('a payment with the status %s needs nothing from the member for certain: %s', (status, expected) => {
  expect(isKnownAsSettled({ status })).toBe(expected);
});
