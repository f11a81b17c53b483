import type { CardAccount } from '@core/features/zelk-card/types';
import {
  formatScheduledPaymentDate,
  getScheduledPaymentItemCount,
  getUncoveredDueDate,
  sanitizeDecimalInput,
  toPaymentDate,
} from './rules';
import type { CardAutopay, CardScheduledPayment, ScheduledPaymentsData } from './types';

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

test.each<[string, Partial<CardScheduledPayment>[], boolean]>([
  ['nothing', [], false],
  ['the minimum on the due date', [{ amountType: 'MINIMUM_PAYMENT_DUE' }], true],
  ['the minimum in two parts', [{ amount: 20.1 }, { amount: 14.9 }], true],
  ['less than the minimum', [{ amount: 34.99 }], false],
  ['a payment that is late', [{ amount: 35, scheduledAt: '2026-12-26T12:00:00Z' }], false],
  ['a bill that autopay pays', [{ amount: 35, paymentType: 'AUTOPAY' }], false],
])('a bill of $35 on December 25, before autopay starts, with %s scheduled', (_, payments, isCovered) => {
  const money = (amount: number) => ({ amount, currencyCode: 'USD' });
  const paymentDueDate = '2026-12-25';
  const account = { minimumPaymentDue: money(35), currentBalance: money(500), paymentDueDate } as CardAccount;
  const common = { paymentType: 'ONE_TIME', amountType: 'FIXED_AMOUNT', scheduledAt: '2026-12-25T12:00:00Z' };
  const scheduled = payments.map((payment) => ({ ...common, ...payment }) as CardScheduledPayment);
  const find = (day: string, terms: object) =>
    getUncoveredDueDate(account, { ...terms, nextPaymentAt: `${day}T12:00:00Z` } as CardAutopay, scheduled);
  const uncovered = isCovered ? undefined : paymentDueDate;
  expect(find('2027-01-25', { amountType: 'STATEMENT_BALANCE' })).toBe(uncovered);
  expect(find(paymentDueDate, { amountType: 'STATEMENT_BALANCE' })).toBeUndefined();
  expect(find(paymentDueDate, { amountType: 'FIXED_AMOUNT', amount: 35 })).toBeUndefined();
  expect(find(paymentDueDate, { amountType: 'FIXED_AMOUNT', amount: 0 })).toBe(uncovered);
});
