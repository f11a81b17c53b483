/*
 * Checks how an account's status and amounts decide its banner, its restrictions and its due date.
 */
import { delinquencyOf, dueDateOf, getDelinquencyConfig } from './delinquency';
import type { CardAccount } from './types';

// The expected arrays follow the key order of the object that `getDelinquencyConfig` returns, so
// reordering its keys breaks these cases.
test.each([
  ['ACTIVE', 0.01, ['overdue', null, true, true, false]],
  ['ACTIVE', undefined, [null, null, false, false, false]],
  ['DELINQUENT', 35, ['frozen', 'frozen', true, true, true]],
  ['DELINQUENT', -5, ['being-restored', 'being-restored', false, false, true]],
  ['CLOSED', 35, [null, null, false, false, false]],
])('a %s account with %s overdue', (status, overdue, config) => {
  expect(Object.values(getDelinquencyConfig(status, overdue))).toEqual(config);
});

test.each([
  [40, '2027-01-25'],
  [0, undefined],
])('with a minimum of $%d left to pay, the bill is due on %s', (amount, dueDate) => {
  // $460 of the statement stays unpaid in both cases, which shows that the minimum alone decides
  // whether there is a due date.
  const account = { minimumPaymentDue: { amount }, remainingStatementBalance: { amount: 460 } };
  expect(dueDateOf({ ...account, paymentDueDate: '2027-01-25' } as CardAccount)).toBe(dueDate);
});

test('a delinquent account that still owes its minimum payment is frozen, even if no overdue amount is sent', () => {
  // With no `overdueAmount`, `overdueOf` falls back to the minimum of 35, which is above 0 and so
  // gives "frozen" instead of "being-restored".
  const account = { accountStatus: 'DELINQUENT', minimumPaymentDue: { amount: 35 } } as CardAccount;
  expect(delinquencyOf(account).bannerVariant).toBe('frozen');
});
