import { timeService } from '@core/services/time/time-service';
import { renderHook } from '@testing-library/react';
import { useVelloraConditionalFilter } from './use-vellora-conditional-filter';

const PERIOD = { velloraPeriodStart: '2027-01-01T05:00:00Z', velloraPeriodEnd: '2027-01-02T05:00:00Z' };
const [TILE, DROPS, WEEK] = ['velloraTile', 'plxPlacement:conditional_vellora', 'plxPlacement:conditional_thisweek'];
const LAYOUT = [TILE, DROPS, WEEK] as string[];

beforeEach(() => jest.spyOn(timeService, 'registerTimeUpdateCallback').mockReturnValue(() => {}));
afterEach(() => jest.restoreAllMocks());

const filterAt = (now: string, period = PERIOD as Partial<typeof PERIOD>) => {
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse(now));
  return renderHook(() => useVelloraConditionalFilter(period)).result.current;
};

test.each([
  ['2027-01-01T05:00:00Z', PERIOD, false],
  ['2027-01-01T05:00:01Z', PERIOD, true],
  ['2027-01-02T05:00:00Z', PERIOD, false],
  ['2027-01-01T12:00:00Z', { velloraPeriodStart: PERIOD.velloraPeriodStart }, false],
])('at %s in %j it is member day: %s', (now, period, isVellora) => {
  expect(filterAt(now, period).isVellora).toBe(isVellora);
});

test('the member day’s own sections come and go with it', () => {
  expect(filterAt('2027-01-01T12:00:00Z').applyVelloraLayout(LAYOUT)).toBe(LAYOUT);
  const { applyVelloraLayout } = filterAt('2027-01-03T12:00:00Z');
  expect(applyVelloraLayout(LAYOUT)).toEqual([WEEK, TILE]);
  expect(applyVelloraLayout([TILE, WEEK, WEEK] as string[])).toEqual([WEEK, TILE, WEEK]);
  expect(applyVelloraLayout([WEEK, 'divider', TILE] as string[])).toEqual([WEEK, 'divider', TILE]);
});
