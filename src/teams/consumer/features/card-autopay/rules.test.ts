import { firstAutopayOf, nextDueDateOf } from './rules';

test.each([
  ['2026-12-14', { dueDate: '2026-12-25', day: '2026-12-15' }],
  ['2026-12-15', { dueDate: '2027-01-25', day: '2027-01-15' }],
  ['2027-02-20', { dueDate: '2027-03-25', day: '2027-03-15' }],
])('set up on %s to pay ten days early', (today, first) => {
  expect(firstAutopayOf('2026-12-25', 10, today)).toEqual(first);
});

test.each([
  ['2027-01-31', { dueDate: '2027-02-28', day: '2027-02-28' }],
  ['2027-02-28', { dueDate: '2027-03-31', day: '2027-03-31' }],
])('a bill due on January 31, set up on %s', (today, first) => {
  expect(firstAutopayOf('2027-01-31', 0, today)).toEqual(first);
});

test('the running autopay says which bill is next, then the account does', () => {
  const autopay = { amountType: 'STATEMENT_BALANCE', bankAccountId: '1', daysBeforeDue: 5 } as const;
  const paymentDueDate = '2026-12-25';
  expect(nextDueDateOf({ autopay: { ...autopay, nextPaymentAt: '2027-01-20T12:00:00Z' }, paymentDueDate })).toBe(
    '2027-01-25',
  );
  expect(nextDueDateOf({ autopay, paymentDueDate })).toBe(paymentDueDate);
  const untimed = { ...autopay, daysBeforeDue: undefined, nextPaymentAt: '2026-12-20T12:00:00Z' };
  expect(nextDueDateOf({ autopay: untimed, paymentDueDate })).toBe(paymentDueDate);
  expect(nextDueDateOf({})).toBeUndefined();
});
