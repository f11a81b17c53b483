import { firstAutopayOf } from './rules';

test.each([
  ['2026-12-14', { dueDate: '2026-12-25', day: '2026-12-15' }],
  ['2026-12-15', { dueDate: '2027-01-25', day: '2027-01-15' }],
])('set up on %s to pay ten days early', (today, first) => {
  expect(firstAutopayOf('2026-12-25', 10, today)).toEqual(first);
});
