import { draggedHeight } from './drag';

/** A finger's way in steps over a list that scrolls as far as the sheet leaves it to. */
function drag(steps: number[], start: { height: number; scrolled: number; isOnScroller: boolean }) {
  let { height, scrolled } = start;
  for (const change of steps) {
    const next = draggedHeight(height, change, { highest: 600, scrolled, isOnScroller: start.isOnScroller });
    if (start.isOnScroller) scrolled = Math.max(0, scrolled - (change - (height - next)));
    height = next;
  }
  return [height, scrolled];
}

test.each([
  [
    'up from the middle: first the sheet, then the list',
    [-100, -100, -100],
    { height: 500, scrolled: 0, isOnScroller: true },
    [600, 200],
  ],
  [
    'down from a scrolled list: first the list, then the sheet',
    [50, 50, 50],
    { height: 600, scrolled: 100, isOnScroller: true },
    [550, 0],
  ],
  [
    'the head moves the sheet however far the list is scrolled',
    [50, 50],
    { height: 600, scrolled: 100, isOnScroller: false },
    [500, 100],
  ],
  ['the head may be pulled past the top', [-50], { height: 600, scrolled: 0, isOnScroller: false }, [650, 0]],
])('%s', (_, steps, start, expected) => {
  expect(drag(steps, start)).toEqual(expected);
});
