import { parseMarkdownLinks } from './markdown-links';

const text = (content: string) => ({ type: 'text', content });
const link = (words: string, url: string) => ({ type: 'link', text: words, url });

test.each([
  ['', []],
  ['[a](/x)', [link('a', '/x')]],
  ['See [a](/x) and [b](/y).', [text('See '), link('a', '/x'), text(' and '), link('b', '/y'), text('.')]],
  ['[a](/x', [text('[a](/x')]],
  ['[](/x)', [text('[](/x)')]],
])('%j', (content, segments) => {
  expect(parseMarkdownLinks(content)).toEqual(segments);
});
