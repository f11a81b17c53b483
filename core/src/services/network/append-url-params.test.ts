import { appendUrlParams } from './append-url-params';

test.each([
  ['/a.png', '/a.png?w=400&fit=a%26b'],
  ['https://images.test/a.png?v=2#top', 'https://images.test/a.png?v=2&w=400&fit=a%26b#top'],
  ['', ''],
])('"%s" becomes "%s"', (url, expected) => {
  expect(appendUrlParams(url, { w: 400, fit: 'a&b' })).toBe(expected);
});
