import { getDelinquencyConfig } from './delinquency';

test.each([
  ['ACTIVE', 0.01, ['overdue', null, true, true, false]],
  ['ACTIVE', undefined, [null, null, false, false, false]],
  ['DELINQUENT', 35, ['frozen', 'frozen', true, true, true]],
  ['DELINQUENT', -5, ['being-restored', 'being-restored', false, false, true]],
  ['CLOSED', 35, [null, null, false, false, false]],
])('a %s account with %s overdue', (status, overdue, config) => {
  expect(Object.values(getDelinquencyConfig(status, overdue))).toEqual(config);
});
