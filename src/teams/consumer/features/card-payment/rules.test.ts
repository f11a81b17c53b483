import { formatScheduledPaymentDate, getScheduledPaymentItemCount, sanitizeDecimalInput, toPaymentDate } from './rules';
import type { ScheduledPaymentsData } from './types';

test.each([
  ['1.2.3', '1.23'],
  ['$12.345', '12.34'],
  ['12.', '12.'],
  ['abc', ''],
  ['.', '.'],
  ['100000.00', '100000.00'],
  ['100000.01', null],
])('typing %s gives %s', (typed, cleaned) => {
  expect(sanitizeDecimalInput(typed)).toBe(cleaned);
});

test('payments are dated in New York, and a picked day stays that day', () => {
  expect(formatScheduledPaymentDate('2025-03-06T00:00:00.000Z')).toBe('Mar 5, 2025');
  expect(formatScheduledPaymentDate(toPaymentDate('2025-03-06').toISOString())).toBe('Mar 6, 2025');
});

test('autopay counts once, by its set-up', () => {
  const scheduledPayments = ['ONE_TIME', 'AUTOPAY', 'INSTALLMENT'].map((paymentType) => ({ paymentType }));
  const count = (autopay?: object) =>
    getScheduledPaymentItemCount({ scheduledPayments, autopay } as ScheduledPaymentsData);
  expect([count({}), count()]).toEqual([3, 2]);
});
