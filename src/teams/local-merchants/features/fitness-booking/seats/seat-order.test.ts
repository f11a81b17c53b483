import { findNeighbor, inReadingOrder } from './seat-order';

const seat = (name: string, row: number, columnFromRight: number) => ({
  name,
  position: { top: row * 42, right: columnFromRight * 42, width: 42, height: 42 },
});
//  a . b
//  . c .
//  d . e
const [a, b, c, d, e] = [seat('a', 0, 2), seat('b', 0, 0), seat('c', 1, 1), seat('d', 2, 2), seat('e', 2, 0)];
const ROOM = [e, c, a, d, b];

test.each([
  [a, 'ArrowRight', 'b'],
  [a, 'ArrowDown', 'd'],
  [c, 'ArrowLeft', 'a'],
  [e, 'ArrowUp', 'b'],
  [b, 'ArrowRight', undefined],
  [b, 'Enter', undefined],
])('from %j, %s leads to %s', (from, key, name) => {
  expect(findNeighbor(inReadingOrder(ROOM), from, key)?.name).toBe(name);
});
