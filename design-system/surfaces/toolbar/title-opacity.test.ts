import { titleOpacity } from './title-opacity';

test.each([
  [-40, 0],
  [0, 0],
  [30, 0.5],
  [60, 1],
  [200, 1],
])('scrolled %s of 100, the inline title shows at %s', (scrollY, opacity) => {
  expect(titleOpacity(scrollY, 100)).toBe(opacity);
});
