import { computePointsEarningBase } from './use-travel-points-earned';

test.each([
  [120.99, 0, 0, true, 120],
  [120.99, 0.5, 0, false, 120],
  [120.99, 0, 10, false, 120],
  [-5, 0, 0, true, 0],
])('$%d charged, $%d of Zelk Cash and $%d of points', (cash, zelkCash, points, isEligible, dollarAmount) => {
  const payment = { cashChargedDollars: cash, zelkCashApplied: zelkCash, pointsValueApplied: points };
  expect(computePointsEarningBase(payment)).toEqual({ isEligible, dollarAmount });
});
