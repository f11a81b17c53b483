import { getDollarAmountByStrategy, mapUserChoiceAwardOptionsAndReturnTitle } from './amounts';
import { describeBundle, getBundles, injectFallbackBundle } from './bundles';
import type { AwardBundleItem } from './types';

test.each([
  ['POINTS', 1000, undefined, 20],
  ['USD_CENTS', 5000, undefined, 50],
  ['WEEKS_OF_RENT', 2, 2000, 1000],
  ['WEEKS_OF_RENT', 2, undefined, 0],
  ['TRUE_WEEKS_OF_RENT', 2, 2000, 923.08],
] as const)('%s %d at a rent of %s is worth $%d', (strategy, amount, rent, dollars) => {
  expect(getDollarAmountByStrategy(strategy, amount, rent)).toBe(dollars);
});

test('a choice is titled by each of its entries', () => {
  const title = mapUserChoiceAwardOptionsAndReturnTitle({
    userChoiceOptions: [
      { awardAmountStrategy: 'WEEKS_OF_RENT', awardAmount: 6 },
      { awardAmountStrategy: 'USD_CENTS', awardAmount: 5000 },
      { awardAmountStrategy: 'USD_CENTS', awardAmount: 1200_50, awardUnit: 'RENT_CONCESSION' },
      { awardAmountStrategy: 'POINTS', awardAmount: 2500 },
    ],
  });
  expect(title).toBe('1.5 months of rent off or $50 in gift cards or $1,200.50 rent concession or 2,500 points');
});

test('an award is never said to be worth $0 because its amount can’t be worked out', () => {
  const unknown = { id: 'u', amountStrategy: 'DAYS_OF_RENT' as never };
  const items: AwardBundleItem[] = [
    { ...unknown, unit: 'GIFT_CARD', amount: 500 },
    { ...unknown, unit: 'RENT_CONCESSION', amount: 500 },
    { ...unknown, unit: 'FIXED_POINT_AMOUNT', amount: 0 },
  ];
  expect(describeBundle({ items })).toBe('Gift cards + Money off rent + Points');
  expect(describeBundle({ items: [{ ...unknown, unit: 'COLLECTION', amount: 1 }] })).toBe('Award');
});

test('bundles with points lead, items of one unit add up, and empty bundles are dropped', () => {
  const points: AwardBundleItem = { id: 'p', unit: 'FIXED_POINT_AMOUNT', amount: 1000, amountStrategy: 'POINTS' };
  const card: AwardBundleItem = { id: 'g', unit: 'GIFT_CARD', amount: 2500, amountStrategy: 'USD_CENTS' };
  const bundles = getBundles({
    bundles: [[card], [card, points, card], [], [points]].map((items, index) => ({ id: `${index}`, items })),
  });
  expect(bundles.map(describeBundle)).toEqual([
    '1,000 points + $50 in gift cards',
    '1,000 points',
    '$25 in gift cards',
  ]);
  expect(injectFallbackBundle(bundles)).toBe(bundles);
  expect(injectFallbackBundle(bundles.slice(2)).map(({ id }) => id)).toEqual(['fallback', '0']);
});
