import { type MarkdownNode, parseMarkdown } from '@core/services/text/markdown';
import { safeAddress } from './safe-address';

/** The tree as one line: paragraph(text:Hello strong(text:you)). */
const outline = (nodes: MarkdownNode[]): string =>
  nodes
    .map(({ type, content, children }) => {
      if (children.length > 0) return `${type}(${outline(children)})`;
      return content ? `${type}:${content.trim()}` : type;
    })
    .join(' ');

test.each([
  ['## Terms', 'heading2(text:Terms)'],
  ['Earn **3X** *points*.', 'paragraph(text:Earn strong(text:3X) text: em(text:points) text:.)'],
  ['- one\n- two', 'bullet_list(list_item(paragraph(text:one)) list_item(paragraph(text:two)))'],
  ['[Terms](https://zelk.example/terms)', 'paragraph(link(text:Terms))'],
  ['see https://zelk.example', 'paragraph(text:see link(text:https://zelk.example))'],
  ['a<br/>b <b onclick="x()">c</b>', 'paragraph(text:a hardbreak text:b text:c)'],
  ['<script>steal()</script>', ''],
  ['<div>Only text</div>', 'paragraph(text:Only text)'],
  ['<p>Water &amp; a towel.</p><p>Come early.</p>', 'paragraph(text:Water & a towel.\nCome early.)'],
  ['', ''],
])('%s', (text, expected) => {
  expect(outline(parseMarkdown(text))).toBe(expected);
});

test.each([
  ['https://zelk.example', true],
  ['/terms?next=a:b', true],
  ['zelkrewards://wallet', true],
  ['tel:+12025550100', true],
  ['javascript:alert(1)', false],
  ['JaVa\tScript:alert(1)', false],
  [' \u0001javascript:alert(1)', false],
  ['data:text/html,<script>', false],
  ['file:///etc/passwd', false],
  ['', false],
])('the address %p may be opened: %s', (address, isSafe) => {
  expect(safeAddress(address) !== undefined).toBe(isSafe);
});
