import { getCardPose } from './carousel-pose';

test('cards lie behind one another, and the front one leaves to the left', () => {
  const poses = [0, 1, 2].map((distance) => getCardPose(distance, 3, 300));
  expect(poses.map(({ zIndex }) => zIndex)).toEqual([30, 20, 10]);
  expect(poses.map(({ translateY }) => translateY)).toEqual([-18, 0, 18]);
  expect(poses[2]?.scale).toBeCloseTo(0.9);
  const swiped = getCardPose(-0.5, 3, 300);
  expect(swiped.translateX).toBe(-150);
  expect(swiped.opacity).toBeCloseTo(0.94, 2);
});
