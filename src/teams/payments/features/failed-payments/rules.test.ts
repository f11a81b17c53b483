import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { readResolution } from './rules';

test.each([
  ['retry', { status: 'Completed' }, 'accepted'],
  ['retry', { status: 'Processing', rawPaymentStatus: 'vaccount2_payment_pending_retry' }, 'refused'],
  ['retry', { status: 'Returned' }, 'refused'],
  ['retry', { status: 'Reversed' }, 'refused'],
  ['retry', { status: 'On hold' }, 'unknown'],
  ['cancel', { status: 'Reversed' }, 'accepted'],
  ['cancel', { status: 'Completed' }, 'refused'],
] as const)('a %s answered with %j is %s', (kind, answer, verdict) => {
  expect(readResolution(kind, { id: 'dues-1', ...answer } as PaymentHistoryItem)).toBe(verdict);
});
