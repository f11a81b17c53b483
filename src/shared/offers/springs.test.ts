import { CARD_WIDTH, CAROUSEL_SPACING, cardSlot, dragTargets, dragTilt, slotTargets, stepSpring } from './springs';

test('a spring ends in the same place whatever the frame rate, and a stalled frame counts as 64 ms', () => {
  const half = stepSpring(100, 0, 40, 16, 0.8, 0.032);
  const twice = stepSpring(half.position, 0, half.velocity, 16, 0.8, 0.032);
  const stalled = stepSpring(100, 0, 40, 16, 0.8, 0.2);
  expect(stalled.position).toBeCloseTo(twice.position);
  expect(stalled.velocity).toBeCloseTo(twice.velocity);
  expect(stalled.position).toBeLessThan(half.position);
  expect(stepSpring(1.005, 1, 0.05, 16, 0.8, 0.016)).toEqual({ position: 1, velocity: 0 });
});

test('only the front card’s neighbors show, and a drag brings the one behind it forward', () => {
  const poses = [0, 1, 2, 3, 4].map((index) => slotTargets(cardSlot(index, 2)));
  expect(poses.map(({ opacity }) => opacity)).toEqual([0, 1, 1, 1, 0]);
  expect(poses.map(({ rot }) => rot)).toEqual([0, -8, 0, 8, 0]);

  expect(dragTargets(1, -2 * CAROUSEL_SPACING)).toEqual(slotTargets(0));
  expect(dragTargets(2, -CAROUSEL_SPACING / 2)).toEqual({ ...slotTargets(2), opacity: 0 });
  expect([dragTilt(-CARD_WIDTH / 4), dragTilt(CARD_WIDTH)]).toEqual([-4, 8]);
});
