import { withoutSeparators } from './account-number';

test.each([
  ['typed in groups', ' 0012 3456-78'],
  ['with the dashes of a statement', '0012\u20113456\u201378'],
  ['with what a web page hides in it', '\u202A0012\u00A03456\u200B78\u202C'],
])('a number %s', (_, text) => {
  expect(withoutSeparators(text)).toBe('0012345678');
});
