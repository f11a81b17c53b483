import { getLoanAmountError } from './rules';

const terms = { availablePoints: 20_000, balance: 48.23 };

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
