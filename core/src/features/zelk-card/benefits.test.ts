/*
 * Checks how a credit's amounts and dates are filled into benefit texts, and how distances are
 * rounded. The credits have fixed period ends, so the expected month and year don't depend on the
 * day of the run.
 */
import { replaceAllPlaceholders, withCredits } from './benefits';
import { formatDistance } from './lounges';

test('placeholders are replaced everywhere, and a dollar amount is not read as a pattern', () => {
  const credit = {
    currentPeriodEndDate: '2025-03-31',
    annualMaxAmountCents: 120_00,
    periodLimitInfo: { maxAmountPerRedemptionCents: 25_00 },
  };
  // A plain replacement string would fail here: in "$10.00", `$1` stands for the captured
  // placeholder name.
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

test('a benefit states its own credit, and whether it is used', () => {
  const benefit = { icon: '', title: 'Credit', text: '{redeemAmount} of {annualMax}' };
  const credit = {
    creditType: 'HOTEL',
    amountCents: 0,
    currentPeriodEndDate: '2027-12-31',
    annualMaxAmountCents: 150_00,
  };
  const credits = [
    {
      ...credit,
      benefitId: 'hotel',
      isRedeemed: true,
      periodLimitInfo: { maxAmountPerRedemptionCents: 75_00, resetPeriodType: 'ANNUAL' },
    },
    {
      ...credit,
      benefitId: 'ride',
      amountCents: 20_00,
      isRedeemed: false,
      periodLimitInfo: { maxAmountPerRedemptionCents: 75_00 },
    },
  ];
  // The hotel credit has 0 cents left and so shows its limit of $75.00, while the ride credit
  // shows min(7500, 2000) cents, $20.00.
  const filled = withCredits(
    ['hotel', 'ride'].map((id) => ({ ...benefit, id })),
    credits,
  );
  expect(filled).toMatchObject([
    { text: '$75.00 of $150', redeemedText: 'Redeemed for 2027' },
    { text: '$20.00 of $150' },
  ]);
  expect(filled[1]?.redeemedText).toBeUndefined();
});

// 9.99 takes the one-decimal branch before it is rounded, hence "10.0mi" and not "10mi".
test.each([
  [9.99, '10.0mi'],
  [12.5, '13mi'],
  [0, '0.0mi'],
  [undefined, ''],
])('%s miles read "%s"', (miles, text) => {
  expect(formatDistance(miles)).toBe(text);
});
