import { formatMerchantScope } from '../knowledge-documents';
import { isSafeLink } from './links';
import { safeLogger, setConciergeLoggingEnabled } from './log';
import { splitIntoMarkdownChunks, splitTextByUrls } from './text';
import { formatMessageTimestamp, formatRelativeTime } from './time';

const now = new Date(2026, 2, 10, 0, 1);

test.each([
  [new Date(2026, 2, 10, 0, 0, 30), 'Now'],
  [new Date(2026, 2, 9, 23, 59), 'Yesterday · 11:59 PM'],
  [new Date(2026, 2, 4, 9, 5), 'Wednesday · 9:05 AM'],
  [new Date(2026, 2, 3, 9, 5), 'Mar 3 · 9:05 AM'],
  [new Date(2024, 0, 5, 12, 0), 'Jan 5, 2024 · 12:00 PM'],
])('a message of %s is stamped %s', (time, text) => expect(formatMessageTimestamp(time, now)).toBe(text));

test.each([
  [-5, 'just now', 'now'],
  [59, '59m ago', '59m'],
  [13 * 1440, '13d ago', '1w'],
  [45 * 1440, '45d ago', '1mo'],
])('%d minutes ago is "%s"', (minutes, ...texts) => {
  const time = new Date(now.getTime() - minutes * 60_000);
  expect([false, true].map((compact) => formatRelativeTime(time, { now, compact }))).toEqual(texts);
});

test('only web addresses become links, without the punctuation after them', () => {
  const segments = splitTextByUrls('See https://a.test/x?y=1, (www.b.test). javascript:alert(1)');
  expect(segments.flatMap((segment) => (segment.type === 'url' ? segment.href : []))).toEqual([
    'https://a.test/x?y=1',
    'https://www.b.test',
  ]);
});

test.each([
  'javascript:alert(1)',
  ' javascript:x//https://',
  'data:text/html,x',
  'file:///etc',
  'intent://zelkrewards://',
])('%s is not opened', (url) => expect(isSafeLink(url)).toBe(false));

test('chunks add up to the text and keep constructs whole', () => {
  const text = '- **Sora Table** has [a menu](https://a.test), 2 * 3 **open\n\n`a b` 🍣';
  const chunks = splitIntoMarkdownChunks(text);
  expect(chunks.join('')).toBe(text);
  expect(chunks).toEqual(expect.arrayContaining(['- ', '**Sora Table**', '[a menu](https://a.test)', '`a b`', '🍣']));
});

test('the log is silent until switched on, and survives circular data', () => {
  const error = jest.spyOn(console, 'error').mockImplementation(() => {});
  const data: Record<string, unknown> = {};
  data.self = data;
  safeLogger.error('Failed', data);
  setConciergeLoggingEnabled(true);
  safeLogger.error('Failed', data);
  expect(error.mock.calls).toEqual([[expect.stringContaining('"[Circular]": true')]]);
});

test.each([
  [[], 'All locations'],
  [['a', 'x', 'b'], 'SoHo, Chelsea and 1 other'],
  [['x', 'y'], '2 locations'],
])('the scope of %j is "%s"', (ids, text) => {
  const locations = [
    { id: 'a', label: 'SoHo' },
    { id: 'b', label: 'Chelsea' },
  ];
  expect(formatMerchantScope(ids, locations)).toBe(text);
});
