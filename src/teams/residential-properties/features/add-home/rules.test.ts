import { formatUnitName } from './rules';

test.each([
  ['apt. 2c', '2C'],
  ['Apt. No. #2c', '2C'],
  ['Apt-2c', '2C'],
  ['Unit: 2-c', '2-C'],
  ['2nd floor', '2ND FLOOR'],
  ['North', 'NORTH'],
])('the unit “%s” is called %s', (typed, name) => {
  expect(formatUnitName(typed)).toBe(name);
});
