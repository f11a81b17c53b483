import { checkIfVellora, getDateString } from './rules';

beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 5, 15) }));
afterAll(() => jest.useRealTimers());

test.each([
  ['2026-03-01', true, 'Mar 1'],
  ['2026-03-02', false, 'Mar 2'],
  ['2025-12-01', true, 'Dec 1, 2025'],
  [new Date(2026, 2, 1, 0, 5).toISOString(), true, 'Mar 1'],
  [new Date(2026, 2, 1, 23, 55).toISOString(), true, 'Mar 1'],
  [new Date(2026, 1, 28, 23, 55), false, 'Feb 28'],
  ['pending', false, ''],
])('%s: member day %s, shown as "%s"', (date, isMemberDay, text) => {
  expect([checkIfVellora(date), getDateString(date)]).toEqual([isMemberDay, text]);
});
