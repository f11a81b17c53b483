import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

// Tests and browsers run on engines that know more than a phone's, so a call of something it lacks would only show there.

const REGEX = String.raw`\/(?![/*])(?:\\.|\[(?:\\.|[^\]\\\n])*\]|[^/\\\n[])+\/`;

const LACKING: [what: string, use: RegExp][] = [
  ['Array.fromAsync', /\bArray\.fromAsync\b/],
  ['Uint8Array.prototype.toBase64', /\.toBase64\(|\bUint8Array\.fromBase64\b/],
  ['the regex flag v', new RegExp(String.raw`(?:[=(,:?[]\s*${REGEX}|RegExp\([^\n]+, ['"])[dgimsy]*v[dgimsy]*\b`)],
  ['all of Intl but three formats', /\bIntl\.(?!Collator|DateTimeFormat|NumberFormat)/],
  ['dates such as "Jan 5, 2026" and "01/05/2026"', /\b(?:new Date|Date\.parse)\(['"](?:[A-Z][a-z]+ \d|\d+\/)/],
];

const findUses = (source: string) => LACKING.filter(([, use]) => use.test(source)).map(([what]) => what);

test('no file for phones uses what their engine lacks', () => {
  const folders = ['src', 'core', 'travel-core', 'concierge-mobile', 'design-system', 'platform'];
  const uses = findSourceFiles(/^(?!.*\.web\.tsx?$)/, folders).flatMap((file) =>
    findUses(readFileSync(join(ROOT, file), 'utf8')).map((what) => `${file}: ${what}`),
  );
  expect(uses).toEqual([]);
});

test.each([
  ['const all = await Array.fromAsync(pages)', 1],
  ['bytes.toBase64()', 1],
  ['text.replace(/[\\p{L}--[a-z]]/v, "")', 1],
  ["new RegExp(pattern, 'gv')", 1],
  ['new Intl.PluralRules("en")', 1],
  ["new Date('Jan 5, 2026')", 1],
  ["fetch('/api/v2/rent', { path: `/v` }); new Intl.NumberFormat('en'); new Date('2026-01-05'); text.match(/a|v/g)", 0],
])('%s', (source, count) => expect(findUses(source)).toHaveLength(count));
