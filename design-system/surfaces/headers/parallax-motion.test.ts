import {
  heroMotion,
  stickyHeaderTitleFadeInEnd,
  stickyHeaderTitleFadeInStart,
  stickyTitleMotion,
} from './parallax-motion';

const HEIGHT = 320;
const SCREEN = 800;
const scaleOf = (offset: number, height = HEIGHT) => heroMotion(offset, height, SCREEN).transform[2]?.scale;
const shiftOf = (offset: number) => heroMotion(offset, HEIGHT, SCREEN).transform[1]?.translateY;

test('at rest the hero is whole and in its place', () => {
  expect(heroMotion(0, HEIGHT, SCREEN).opacity).toBe(1);
  expect([scaleOf(0), shiftOf(0)]).toEqual([1, 0]);
});

test('pulled down by a screen height it covers the gap above it', () => {
  expect(scaleOf(-SCREEN)).toBeCloseTo((HEIGHT + SCREEN) / HEIGHT);
  expect(scaleOf(-SCREEN, 0)).toBe(2);
  expect(shiftOf(-SCREEN)).toBe(0);
});

test('scrolled up it moves at a quarter of the speed and ends unseen', () => {
  expect(shiftOf(SCREEN)).toBe(600);
  expect(heroMotion(SCREEN, HEIGHT, SCREEN).opacity).toBe(0);
});

test.each([
  [stickyHeaderTitleFadeInStart + 1, 0, 9],
  [(stickyHeaderTitleFadeInStart + stickyHeaderTitleFadeInEnd) / 2, 0.5, 4.5],
  [0, 1, 0],
])('with the content %s from the top, the sticky title shows at %s', (distance, opacity, below) => {
  const motion = stickyTitleMotion(distance);
  expect(motion.opacity).toBeCloseTo(opacity);
  expect(motion.transform[0]?.translateY).toBeCloseTo(below);
});
