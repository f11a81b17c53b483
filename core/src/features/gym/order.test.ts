/*
 * Checks the order rows, the summary, the billing month and the start date against a clock stopped
 * just before a new year. The shared months and costs describe a prorated February, and single
 * cases override the fields they are about.
 */
import {
  buildOrderSummary,
  computeBillingStartMonth,
  computeSignupOrderDetails,
  isFutureStartDate,
  toSelectedMembership,
} from './order';

// Ten minutes before midnight on the 31st: adding months to this day itself would skip the short
// ones, and "tomorrow" lies in another year.
beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 11, 31, 23, 50) }));
afterAll(() => jest.useRealTimers());

const firstMonth = { monthName: 'February', monthlyFee: 249.5, totalDues: 124.75 };
const secondMonth = { monthName: 'March', totalDues: 249.5 };
const costs = { initiationFee: 300.1, initiationFeeDiscount: 100.2, firstMonth, taxes: 12.3 };

test('a prorated sign-up lists its discount, both months and the days that are paid for', () => {
  // 2028 is a leap year, hence the 29. The fee is 300.10 - 100.20 = 199.90, and 249.50 is rounded
  // to $250 in the sublabel only.
  expect(computeSignupOrderDetails({ ...costs, secondMonth, startDate: '2028-02-01' })).toStrictEqual([
    { label: 'Initiation fee', sublabel: 'One time payment', amount: '$199.90', originalAmount: '$300.10' },
    { label: 'February dues', sublabel: 'Prorated (Feb 1-29 · $250/mo)', amount: '$124.75' },
    { label: 'March dues', amount: '$249.50' },
    { label: 'Taxes', amount: '$12.30' },
  ]);
});

test.each([
  ['no start date', firstMonth, undefined],
  ['an unreadable start date', firstMonth, 'soon'],
  ['a full month', { ...firstMonth, monthlyFee: 124.75 }, '2028-02-01'],
  ['no monthly fee', { ...firstMonth, monthlyFee: undefined }, '2028-02-01'],
])('with %s the dues are not called prorated', (_, month, startDate) => {
  // A strict comparison also fails on keys that are present but undefined, so a row without a
  // discount or proration must leave them out.
  expect(computeSignupOrderDetails({ ...costs, initiationFeeDiscount: 0, firstMonth: month, startDate })).toStrictEqual(
    [
      { label: 'Initiation fee', sublabel: 'One time payment', amount: '$300.10' },
      { label: 'February dues', amount: '$124.75' },
      { label: 'Taxes', amount: '$12.30' },
    ],
  );
});

test("the selection shows the monthly fee and the order the first month's dues", () => {
  const planProperties = {
    firstMonth,
    initiation: { totalDues: 300 },
    promotionalSavings: 100,
    totalTaxes: 12,
    totalDueToday: 336.75,
  };
  // The plan has no id, so its name stands in for it.
  const plan = { name: 'Select', planDescription: 'One club', planProperties };
  expect(toSelectedMembership(plan)).toMatchObject({ id: 'Select', pricePerMonth: 249.5 });
  expect(buildOrderSummary({ id: '1', name: 'SoHo', region: 'New York', imageUrl: '' }, plan)).toMatchObject({
    membership: { pricePerMonth: 124.75 },
    initiationFee: 300,
    initiationFeeDiscount: 100,
    monthlyRate: 124.75,
    taxes: 12,
    total: 336.75,
  });
});

// In turn: a prorated month passes billing on to the second one; without a second it stays; a full
// month that is the current one counts this year; November is the last of the twelve months tried;
// a name in the wrong case is unknown and gives next month.
test.each([
  [firstMonth, secondMonth, 'March 2027'],
  [firstMonth, undefined, 'February 2027'],
  [{ monthName: 'December', totalDues: 250, monthlyFee: 250 }, secondMonth, 'December 2026'],
  [{ monthName: 'November', totalDues: 250 }, undefined, 'November 2027'],
  [{ monthName: 'march', totalDues: 250 }, undefined, 'January 2027'],
])('billing for %j and %j starts in %s', (first, second, text) => {
  expect(computeBillingStartMonth({ firstMonth: first, secondMonth: second })).toBe(text);
});

test('a start is in the future from the next midnight on', () => {
  const starts = ['2026-12-31', new Date(2026, 11, 31, 23, 59), '2027-01-01', new Date(2027, 0, 1), 'soon', undefined];
  expect(starts.map(isFutureStartDate)).toEqual([false, false, true, true, false, false]);
});
