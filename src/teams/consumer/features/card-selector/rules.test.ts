import { getHighlightColorWithOpacityForTier, swipeDirectionOf } from './rules';

test.each([
  [-80, 10, 'left'],
  [80, -10, 'right'],
  [-50, 0, undefined],
  [-80, 60, undefined],
])('a pan that peaks at %d and ends %d down is %s', (peakX, finalY, direction) => {
  expect(swipeDirectionOf(peakX, finalY)).toBe(direction);
});

test.each([
  ['SAPREL', 'rgba(36, 71, 240, 0.12)'],
  ['constructor', 'rgba(138, 143, 153, 0.14)'],
])('the highlight of %s is %s', (tier, color) => expect(getHighlightColorWithOpacityForTier(tier)).toBe(color));
