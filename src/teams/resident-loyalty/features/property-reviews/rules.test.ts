import { getStarFills, getSuggestionPreview } from './rules';

test.each([
  [3.46, null, [100, 100, 100, 46, 0]],
  [4.999, null, [100, 100, 100, 100, 100]],
  [-1, null, [0, 0, 0, 0, 0]],
  [1, 2, [100, 100, 100, 0, 0]],
])('a score of %p with star %p touched', (score, hovered, fills) => {
  expect(getStarFills(score, hovered)).toEqual(fills);
});

test.each([
  ['Short and sweet.', 'Short and sweet.'],
  ['a b c d e f g h i j, k', 'a b c d e f g h i j...'],
  ['x'.repeat(81), `${'x'.repeat(30)}...`],
])('the preview of %p', (suggestion, preview) => {
  expect(getSuggestionPreview(suggestion)).toBe(preview);
});
