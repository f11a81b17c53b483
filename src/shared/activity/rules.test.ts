import type { RewardsActivityEntry } from '@core/features/loyalty/types';
import { amountsOf, describeDay, listPeriods, rangeOf } from './rules';

const now = new Date(2026, 0, 10, 23, 50);
const midnight = (...date: [number, number, number]) => new Date(...date).toISOString();

test('periods reach back over a new year, and each covers whole days on the device', () => {
  expect(
    listPeriods(new Date(2025, 11, 31), now).map((period) => [period.id, period.name, rangeOf(period, now)]),
  ).toEqual([
    ['all-time', 'All time', {}],
    ['last-14-days', 'Last 14 days', { from: midnight(2025, 11, 28) }],
    ['last-30-days', 'Last 30 days', { from: midnight(2025, 11, 12) }],
    ['1-2026', 'January, 2026', { from: midnight(2026, 0, 1), to: midnight(2026, 1, 1) }],
    ['12-2025', 'December, 2025', { from: midnight(2025, 11, 1), to: midnight(2026, 0, 1) }],
  ]);
});

beforeAll(() => jest.useFakeTimers({ now }));
afterAll(() => jest.useRealTimers());

test.each([
  [{ datetime: midnight(2025, 11, 28), viewState: 'SETTLED' }, 'Dec 28, 2025', ['+120 pts', '+$5.00']],
  [{ viewState: 'PENDING', displayBenefits: true }, 'Jan 9 · Pending', ['+120 pts', '+$5.00']],
  [{ viewState: 'SETTLED', displayBenefits: false }, 'Jan 9', ['+120 pts']],
  [{ totalPoints: -940, benefits: [{ name: 'Zelk Cash', amount: -5 }] }, 'Jan 9', ['−940 pts', '−$5.00']],
])('an entry that is %j', (state, day, amounts) => {
  const benefits = [{ name: 'Zelk Cash', amount: 5 }];
  const entry = { datetime: midnight(2026, 0, 9), totalPoints: 120, benefits, ...state } as RewardsActivityEntry;
  expect([describeDay(entry), amountsOf(entry)]).toEqual([day, amounts]);
});
