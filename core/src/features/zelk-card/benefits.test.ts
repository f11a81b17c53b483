import { replaceAllPlaceholders } from './benefits';
import { formatDistance } from './lounges';

test('placeholders are replaced everywhere, and a dollar amount is not read as a pattern', () => {
  const credit = {
    currentPeriodEndDate: '2025-03-31',
    annualMaxAmountCents: 120_00,
    periodLimitInfo: { maxAmountPerRedemptionCents: 25_00 },
  };
  expect(
    replaceAllPlaceholders(
      { title: '{redeemAmount} in {month}', lines: ['{periodMax} of {annualMax}', '{month}'] },
      credit,
      10_00,
    ),
  ).toEqual({
    title: '$10.00 in March',
    lines: ['$25 of $120', 'March'],
  });
});

test.each([
  [9.99, '10.0mi'],
  [12.5, '13mi'],
  [0, '0.0mi'],
  [undefined, ''],
])('%s miles read "%s"', (miles, text) => {
  expect(formatDistance(miles)).toBe(text);
});
