import { axisTicks, ringShares } from './geometry';

test.each([
  [0, 1840, [0, 500, 1000, 1500, 2000]],
  [0, 0, [0, 1, 2, 3, 4]],
  [0, 9, [0, 5, 10, 15, 20]],
  [-120, 260, [-200, 0, 200, 400, 600]],
  [688, 742, [680, 700, 720, 740, 760]],
])('the axis for %d to %d is %j', (min, max, ticks) => {
  expect(axisTicks(min, max, 4)).toEqual(ticks);
});

test.each<[number[], number | undefined, number[]]>([
  [[30, -5, 10], undefined, [0.75, 0, 0.25]],
  [[30, 10], 80, [0.375, 0.125]],
  [[30, 10], 20, [0.75, 0.25]],
  [[0, Number.NaN], undefined, [0, 0]],
])('%j of a total of %s fill %j of the ring', (values, total, shares) => {
  expect(ringShares(values, total).map(({ share }) => share)).toEqual(shares);
});
