import { formatPointsTick, formatSpendTick, getVisibleTickIndices, valueTicks } from './ticks';

test.each([
  [0, 5, ''],
  [8, 5, '0,1,2,3,4,5,6,7'],
  [9, 10, '0,2,4,6,8'],
  [10, 5, '0,2,5,7,9'],
  [31, 5, '0,8,15,23,30'],
  [12, 1, '0,11'],
])('%d periods with at most %d labels', (length, maxLabels, indices) => {
  expect(getVisibleTickIndices(length, maxLabels).join()).toBe(indices);
});

test.each([
  [[1234, 20], formatSpendTick, '$0 $617 $1,234'],
  [[0, 0], formatSpendTick, '$0 $1 $1'],
  [[5000], formatPointsTick, '0k 3k 5k'],
  [[750], formatPointsTick, '0k 375 750'],
])('the axis of %j', (values, format, labels) => {
  expect(valueTicks(values).map(format).join(' ')).toBe(labels);
});

test('a month with more refunds than purchases reads as any other negative amount', () => {
  expect(formatSpendTick(-45.2)).toBe('−$45');
});
