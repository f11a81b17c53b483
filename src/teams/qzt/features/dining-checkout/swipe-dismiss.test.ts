/*
 * Checks the swipe rules at their edges: how a first move picks the axis, when a release dismisses
 * the banner, and how it fades.
 */
import {
  bannerOpacity,
  directionOf,
  isDismissed,
  type SwipeDirection,
  DISMISS_THRESHOLD_X as X,
  DISMISS_THRESHOLD_Y as Y,
} from './swipe-dismiss';

test.each([
  [5, 4, 'horizontal'],
  [-5, 4, 'horizontal'],
  [5, -5, 'vertical'],
  [0, 0, 'none'],
] as const)('a first move of %d across and %d down is %s', (translationX, translationY, direction) => {
  expect(directionOf({ translationX, translationY })).toBe(direction);
});

// The thresholds are exclusive: exactly X across stays. Travel on the other axis doesn't count,
// and an upward move never dismisses.
test.each<[SwipeDirection, number, number, boolean]>([
  ['horizontal', X + 1, 0, true],
  ['horizontal', -X - 1, 0, true],
  ['horizontal', X, Y + 1, false],
  ['vertical', X + 1, Y, false],
  ['vertical', 0, Y + 1, true],
  ['vertical', 0, -Y - 1, false],
  ['none', X + 1, Y + 1, false],
])('released %s at %d, %d: away is %s', (direction, translationX, translationY, isAway) => {
  expect(isDismissed(direction, { translationX, translationY })).toBe(isAway);
});

// Half the fade is reached at the threshold; 3 * Y would give 1 - 1.5, which is held at 0.
test('a banner fades along the axis it moves on', () => {
  expect(bannerOpacity('none', 0, 0)).toBe(1);
  expect(bannerOpacity('horizontal', -X, Y)).toBeCloseTo(0.5);
  expect(bannerOpacity('vertical', X, 3 * Y)).toBe(0);
});
