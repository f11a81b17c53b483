/*
 * Checks the two rules applied before points are spent: which purchases can be covered, and which
 * amounts of points are accepted. The eligibility rows each change a few fields of a purchase that
 * passes.
 */
import type { CardTransaction } from '@core/features/zelk-card/types';
import { isTransactionCoverWithPointsEligible, validatePoints } from './rules';

/**
 * Has no pointsPaymentEligible, so its settled status is what lets it pass.
 */
const purchase: CardTransaction = {
  transactionId: 'a',
  type: 'PURCHASE',
  status: 'SETTLED',
  description: '',
  createdAt: '',
  benefitsEligible: true,
  amount: { amount: 20, currencyCode: 'USD' },
};

// The pending row and the refund row set the service's flag to true, to prove that those
// exclusions come before it.
test.each<[string, Partial<CardTransaction>, boolean]>([
  ['a settled purchase', {}, true],
  ['a pending one, whatever its flag says', { status: 'PENDING', pointsPaymentEligible: true }, false],
  ['one without benefits', { benefitsEligible: false }, false],
  ['an authorized user’s', { benefitsEligible: false, card: { auTransaction: true } }, true],
  ['one that the service excludes', { pointsPaymentEligible: false }, false],
  ['one in dispute', { isDisputed: true }, false],
  ['a refund', { amount: { amount: -20, currencyCode: 'USD' }, pointsPaymentEligible: true }, false],
])('covering %s', (_, fields, expected) => {
  expect(isTransactionCoverWithPointsEligible({ ...purchase, ...fields })).toBe(expected);
});

// The order of the checks shows here: 999 and 5,001 points are worth $99, well over the $10
// balance, yet the message is about the points. A value equal to the balance passes.
test.each([
  [999, 99, 'Minimum of 1,000 points required'],
  [5001, 99, 'This amount is greater than your point balance'],
  [5000, 10.01, "Your statement credit can't exeed your balance of $10.00"],
  [1000, 10, undefined],
])('%i points worth $%d', (points, value, message) => {
  expect(validatePoints({ points, value, availablePoints: 5000, currentBalance: 10 })).toBe(message);
});

test('a card that was overpaid takes no points, and isn’t said to have a limit below zero', () => {
  expect(validatePoints({ points: 1000, value: 10, availablePoints: 5000, currentBalance: -35 })).toBe(
    'Your card has no balance to pay off',
  );
});
