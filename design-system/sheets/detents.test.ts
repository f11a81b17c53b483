import { detentHeights, heldHeight, nearestDetentIndex, releasedDetentIndex } from './detents';

test('resting heights are points or a share in whole points, and never more than there is room for', () => {
  expect(detentHeights([100, '50%', '58.2%', 900], 800)).toEqual([100, 400, 466, 800]);
});

test.each([
  ['a tie keeps the lower detent', [100, 300, 500], 200, 0],
  ['the nearest one', [100, 300, 500], 410, 2],
  ['a share of the height as position', [100, 300, 500], '50%', 1],
  ['the whole height', [100, 300, 500], '100%', 2],
  ['only one detent', [100], 700, 0],
  ['a share as detent is never chosen', [100, '50%', 700], 400, 0],
  ['a share as lowest detent is never left', ['10%', 300], 300, 0],
])('snapping to a position: %s', (_, snapPoints, position, expected) => {
  expect(nearestDetentIndex(snapPoints, position, 800)).toBe(expected);
});

test.each([
  ['let go near a detent', 310, 0, true, 1],
  ['let go below the half of the lowest', 40, 0, true, -1],
  ['let go a little above the half', 55, 0, true, -1],
  ['let go near the lowest', 70, 0, true, 0],
  ['far down on a sheet that stays', 40, 0, false, 0],
  ['a flick down from the top passes the middle', 690, 3000, true, 0],
  ['a flick up from the lowest', 110, -1200, true, 1],
  ['a hard flick down closes', 300, 2500, true, -1],
])('releasing: %s', (_, height, velocity, canClose, expected) => {
  expect(releasedDetentIndex([100, 300, 700], height, velocity, canClose)).toBe(expected);
});

test('a finger meets resistance past the ends only', () => {
  expect(heldHeight(250, 100, 300)).toBe(250);
  const little = heldHeight(320, 100, 300) - 300;
  const far = heldHeight(700, 100, 300) - 300;
  expect(little).toBeGreaterThan(0);
  expect(little).toBeLessThan(20);
  expect(far).toBeLessThan(48);
  expect(heldHeight(20, 100, 300)).toBeGreaterThan(52);
});
