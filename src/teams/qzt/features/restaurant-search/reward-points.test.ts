import type { PointMultipliers } from '@core/features/restaurants/types';
import { getEarning } from '../dining-rewards/earning';
import { getMultiplier } from './reward-points';

// A Thursday on the restaurant's clock, wherever the device is.
const VISIT = '2026-12-17T23:30+09:00';

test.each<[PointMultipliers, number]>([
  [{ multiplier: { thursday: 4, friday: 5 } }, 4],
  [{ multiplier: { thursday: 0 } }, 2],
  [{ multiplier: { thursday: 4 }, multipliers: { thursday: { baseMultiplier: 3 } } }, 4],
  [{ multiplier: { thursday: 4 }, multipliers: { thursday: { baseMultiplier: 3 } }, showBaseMultiplier: true }, 3],
  [{ showBaseMultiplier: true }, 2],
])('%p give %i points a dollar', (multipliers, points) => {
  expect(getMultiplier(multipliers, VISIT)).toBe(points);
});

test.each([
  [undefined, undefined],
  [['PENDING true'], undefined],
  [['ENROLLED true'], 'here'],
  [['ENROLLED true', 'ENROLLED false'], 'elsewhere'],
])('a card with the enrollments %p earns %s', (enrollments, earning) => {
  const records = enrollments
    ?.map((text) => text.split(' '))
    .map(([status = '', active]) => ({ status, active: active === 'true' }));
  expect(getEarning({ enrollments: records })).toBe(earning);
});
