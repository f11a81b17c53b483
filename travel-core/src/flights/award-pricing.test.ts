import {
  type AwardPricing,
  getAwardBonus,
  getAwardPricingBannerState,
  getRoundedAwardPricing,
  getTransferTerms,
  isBonusRunning,
} from './award-pricing';

test.each([
  // Transfers come in steps of 1,000 points.
  [48_300, 0, { roundedBasePrice: 49_000, roundedDiscountedPrice: null, priceToDisplay: 49_000, showDiscount: false }],
  [
    50_000,
    25,
    { roundedBasePrice: 50_000, roundedDiscountedPrice: 40_000, priceToDisplay: 40_000, showDiscount: true },
  ],
  [900, 25, { roundedBasePrice: 1000, roundedDiscountedPrice: 1000, priceToDisplay: 1000, showDiscount: false }],
])('%d points with a bonus of %d%%', (points, bonus, pricing) => {
  expect(getRoundedAwardPricing(points, bonus)).toEqual(pricing);
});

test.each([
  // 50,000 points bring 62,500, and the other 17,500 come without a bonus.
  [80_000, 50_000, 68_000],
  [62_500, 50_000, 50_000],
  [10_000, 50_000, 8000],
])('an award for %d points with a bonus of 25%% for no more than %d takes %d', (points, bonusPointsLeft, price) => {
  expect(getRoundedAwardPricing(points, 25, { bonusPointsLeft })?.priceToDisplay).toBe(price);
});

test('an award of a program that takes points in steps of 3,000 is priced in those', () => {
  const pricing = { transferSteps: { TK: 3000 } } as unknown as AwardPricing;
  const prices = ['TK', 'UA'].map((airline) => getRoundedAwardPricing(15_400, 0, getTransferTerms(pricing, airline)));
  expect(prices).toMatchObject([{ priceToDisplay: 18_000 }, { priceToDisplay: 16_000 }]);
});

test.each([
  [{ bonusAirlineCodes: ['AF'] }, 'AF', 20],
  [{ bonusAirlineCodes: ['AF'] }, 'UA', 0],
  [{}, 'UA', 20],
  [{ hasBonus: false }, 'UA', 0],
])('a bonus of 20%% with %j lowers the prices of %s by %d%%', (terms, airline, percent) => {
  expect(getAwardBonus({ hasBonus: true, bonusMultiplierPercentage: 20, ...terms }, airline)).toBe(percent);
});

const [START, BONUS, END] = ['2026-03-01T05:00:00Z', '2026-03-05T05:00:00Z', '2026-04-01T04:00:00Z'];

test.each([
  ['2026-02-28T05:00:00Z', { isVisible: false }],
  [
    '2026-03-02T05:00:00Z',
    { isVisible: true, countdownTarget: '2026-03-05T05:00:00.000Z', countdownLabel: 'Bonus starts in' },
  ],
  [
    '2026-03-05T05:00:00Z',
    { isVisible: true, countdownTarget: '2026-04-01T04:00:00.000Z', countdownLabel: 'Bonus ends in' },
  ],
  ['2026-04-01T04:00:00Z', { isVisible: false }],
])('at %s the banner shows %j', (now, state) => {
  expect(getAwardPricingBannerState(now, START, END, BONUS)).toEqual(state);
});

test.each([
  ['2026-03-02T05:00:00Z', false],
  [BONUS, true],
  [END, false],
])('at %s points that are transferred get the bonus: %s', (now, isRunning) => {
  expect(isBonusRunning({ bonusStartTime: BONUS, displayEndDate: END }, Date.parse(now))).toBe(isRunning);
});
