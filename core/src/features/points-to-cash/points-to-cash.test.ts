import { asCents, asPoints } from '@core/services/format/money';
import {
  calculateSliderStep,
  estimateSelection,
  raiseToMinimum,
  readPointsNeeded,
  readPointsValue,
  readRates,
  selectionAtEnd,
} from './rules';

test.each([
  [0, 1],
  [100, 1],
  [150, 2],
  [1000, 10],
  [1500, 20],
  [3300, 50],
  [10000, 100],
  [12000, 200],
  [50000, 500],
  [100000, 1000],
])('a slider up to %i moves in steps of %i', (max, step) => {
  expect(calculateSliderStep(max)).toBe(step);
  expect(calculateSliderStep(max, 0)).toBe(step);
});

test('a bonus shows only when both figures are there and differ', () => {
  expect(readPointsValue({ pointsValue: 66, defaultPointsValue: 55 })).toMatchObject({
    hasBonus: true,
    multiplier: 1.2,
    creditValue: 66,
    availableCredit: 55,
    availableDiscount: 66,
  });
  for (const answer of [
    { pointsValue: 55, defaultPointsValue: 55 },
    { pointsValue: 55, defaultPointsValue: 0 },
  ]) {
    expect(readPointsValue(answer)).toMatchObject({ hasBonus: false, multiplier: 0.0055, availableCredit: 55 });
  }
  expect(readPointsNeeded({ pointsAmount: 900, defaultPointsAmount: 1000 })).toEqual({
    hasDiscount: true,
    calculatedPoints: 1000,
    pointDiscount: 900,
  });
  expect(readRates({}).conversionRate).toMatchObject({ effectiveRate: 0.0055, bonusMultiplier: 1 });
  expect(
    readRates({ pointsValue: 12, defaultPointsValue: 10, pointsAmount: 1000, defaultPointsAmount: 1000 }),
  ).toMatchObject({ conversionRate: { baseRate: 0.01, effectiveRate: 0.012 }, calculatedCash: { totalValue: 12 } });
});

test('selections: raised to the least, held at the ends, estimated between them', () => {
  const maximum = { points: asPoints(800), valueCents: asCents(440) };
  expect([0, 90, 400].map((points) => raiseToMinimum(points, 'MOBILE_DINING_CHECKOUT'))).toEqual([0, 150, 400]);
  expect(selectionAtEnd(raiseToMinimum(400, 'TRAVEL_PORTAL'), maximum)).toBe(maximum);
  expect(selectionAtEnd(799, maximum)).toBeUndefined();
  expect(estimateSelection(150, maximum)).toEqual({ points: 150, valueCents: 82 });
  expect(estimateSelection(150, { points: asPoints(0), valueCents: asCents(0) })).toBeUndefined();
});
