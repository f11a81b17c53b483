/*
 * Each row gives the tiles that apply, those last shown and the expected pair, one letter per
 * tile.
 */
import { selectRotatedDoMoreItems } from './do-more';

test.each([
  ['abc', '', 'ab'],
  ['abc', 'ab', 'bc'],
  ['abc', 'bc', 'ca'],
  ['abc', 'ca', 'ab'],
  ['bc', 'ab', 'cb'],
  ['b', 'b', 'b'],
  ['', 'ab', ''],
  ['abc', 'xy', 'ab'],
])('of the tiles "%s", after "%s" come "%s"', (itemIds, lastShown, expected) => {
  expect(selectRotatedDoMoreItems([...itemIds], [...lastShown]).join('')).toBe(expected);
});
