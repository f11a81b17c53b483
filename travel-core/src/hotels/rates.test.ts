import { getLowestRate } from './rates';

test('the key that is present decides the lowest rate', () => {
  const rate = { usdAmounts: { total: 240 } };
  expect(getLowestRate({ lowestRateDetails: rate })).toBe(rate);
  expect(getLowestRate({ lowestRate: rate })).toBe(rate);
  expect(getLowestRate({ lowestRate: null, lowestRateDetails: rate })).toBeUndefined();
});
