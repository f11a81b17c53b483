import { placeMenu, placeMenuVertically } from './menu-placement';

const at = (x: number, width: number, componentWidth?: number) => ({
  anchor: { x, width, componentWidth },
  windowWidth: 390,
});

test.each([
  ['not measured yet', { windowWidth: 390 }, 0, 'right'],
  ['right-aligned with the anchor', at(300, 200, 60), 160, 'right'],
  ['near the left edge: starts at the anchor', at(20, 240, 60), 20, 'left'],
  ['near the left edge, offset added', { ...at(20, 240, 60), horizontalOffset: 8 }, 28, 'left'],
  ['too wide from the anchor: centred', at(120, 360, 60), 15, 'center'],
  ['asked to the left', { ...at(300, 200, 60), alignment: 'left' as const }, 190, 'left'],
  ['asked to the right', { ...at(200, 100, 60), alignment: 'right' as const, horizontalOffset: 10 }, 150, 'right'],
  ['wider than the window', at(20, 500, 60), 0, 'left'],
])('across: %s', (_, input, menuLeft, horizontalOrigin) => {
  expect(placeMenu(input)).toEqual({ menuLeft, horizontalOrigin });
});

const window = { windowHeight: 800, insetTop: 0, insetBottom: 0, anchorHeight: 40 };

test('a menu opens below its anchor, above it near the foot of the window, and scrolls when it is too long', () => {
  expect(placeMenuVertically({ ...window, anchorTop: 100, menuHeight: 300 }).top).toBe(146);
  expect(placeMenuVertically({ ...window, anchorTop: 700, menuHeight: 300 })).toMatchObject({
    top: 394,
    verticalOrigin: 'bottom',
  });
  const long = placeMenuVertically({ ...window, anchorTop: 700, menuHeight: 900 });
  expect([long.top, long.maxHeight]).toEqual([8, 686]);
});
