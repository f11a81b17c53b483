import type { CardTransaction } from '@core/features/zelk-card/types';
import { toDateRange, toSections, totalOf } from './rules';

const transaction = (transactionId: string, day: number, fields: Partial<CardTransaction> = {}): CardTransaction => ({
  transactionId,
  type: 'PURCHASE',
  status: 'SETTLED',
  description: '',
  amount: { amount: 0.1, currencyCode: 'USD' },
  createdAt: new Date(2025, 2, day, 23, 50).toISOString(),
  ...fields,
});

test('pending transactions come first, then local days by the last update', () => {
  const sections = toSections([
    transaction('a', 3),
    transaction('b', 1, { status: 'PENDING' }),
    transaction('c', 3),
    transaction('d', 2, { updatedAt: new Date(2025, 2, 5).toISOString() }),
  ]);
  expect(sections.map(({ date, data }) => [date, data.map(({ transactionId }) => transactionId).join('')])).toEqual([
    ['pending', 'b'],
    ['2025-03-05', 'd'],
    ['2025-03-03', 'ac'],
  ]);
  expect(totalOf([transaction('a', 1), transaction('b', 1), transaction('c', 1)])).toBe(0.3);
});

test.each([
  [true, '2025-03-01T00:00:00Z', '2025-03-31T23:59:59Z', 'Last 30 days'],
  [false, '2024-02-01T00:00:00Z', '2024-02-29T23:59:59Z', 'February, 2024'],
])('a period is in local clock time (last 30 days: %s)', (isLast30Days, start, end, displayName) => {
  expect(toDateRange({ number: 2, name: 'February' }, 2024, isLast30Days, new Date(2025, 2, 31, 23, 50))).toMatchObject(
    { start, end, displayName },
  );
});
