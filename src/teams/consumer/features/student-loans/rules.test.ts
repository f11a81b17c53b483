/*
 * Checks the two rules that guard a loan payment: the one for the amount while the member is
 * choosing, and the one for the loan at the moment of paying. Both tables lean on cases where
 * points and cents don't meet exactly, since the last point may overshoot the balance.
 */
import type { LiabilityAccount } from '@core/features/liabilities/requests';
import { describeLoanChange, getLoanAmountError } from './rules';

const terms = { availablePoints: 20_000, balance: 48.23 };

// Each row overrides part of the shared terms. The first passes although $48.235 exceeds the
// $48.23 owed, because a known payoff is compared in points. In the fourth, a payoff of 40 points
// lowers the usual minimum of 150.
test.each([
  ['the points that pay it off, worth half a cent more', 8770, { payoffPoints: 8770, dollars: 48.235 }, undefined],
  ['one point more', 8771, { payoffPoints: 8770, dollars: 48.24 }, '8,770 points pay off this loan.'],
  ['too much, with the payoff unknown', 10_000, { dollars: 55 }, 'You owe only $48.23.'],
  ['a rest below the minimum', 40, { payoffPoints: 40, balance: 0.2, dollars: 0.22 }, undefined],
  ['too little', 40, { payoffPoints: 8770, dollars: 0.22 }, 'Redeem at least 150 points.'],
  ['more than the member has', 30_000, { payoffPoints: 90_000 }, 'You have 20,000 points available.'],
])('%s', (_, points, change, error) => {
  expect(getLoanAmountError(points, { ...terms, ...change })).toBe(error);
});

const loan = { accountId: 'loan-1', name: 'Brightpath', balanceCents: 48_23, paymentsSupported: true };
const UNAVAILABLE = 'This loan can’t take a payment with points right now.';

// One point less than 8,770 is worth about $48.2295, still under $48.23, so the unchanged loan
// passes. Against $20.00 the same points are far too many.
test.each<[string, LiabilityAccount | undefined, string | undefined]>([
  ['is as it was', loan, undefined],
  ['was mostly paid by other means', { ...loan, balanceCents: 20_00 }, 'You now owe only $20.00 on this loan.'],
  ['was just paid with points', { ...loan, isPending: true }, UNAVAILABLE],
  ['is gone', undefined, UNAVAILABLE],
])('between review and payment, the loan %s', (_, current, message) => {
  // The last of the points is worth more than what is left to pay.
  expect(describeLoanChange({ points: 8770, dollars: 48.235 }, current)).toBe(message);
});
