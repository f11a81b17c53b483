import { emailSchema } from './email-schema';
import { interpolateText, parseDescriptionWithLinks } from './interpolation';
import { achAccountRegex, achNicknameRegex, airlineCode, currencyRegex, email, phone } from './patterns';
import { sanitizeSearchInput } from './search-input';
import { hasWords, wordsOf } from './words';

test.each<[string, Record<string, string | number>, string]>([
  ['{a} and {a}, {b}', { a: 1 }, '1 and 1, {b}'],
  ['{a}', { a: '{b}', b: 'filled in turn' }, 'filled in turn'],
  ['{b}', { a: 'too early', b: '{a}' }, '{a}'],
  ['Pay {price}', { price: '$&5' }, 'Pay $&5'],
])('interpolateText(%p, %p) is %p', (text, values, filled) => {
  expect(interpolateText(text, values)).toBe(filled);
});

const terms = { key: 'terms', text: 'the {rules}', url: '/terms' };
const rules = { key: 'rules', text: 'Rules', url: '/rules' };
const shown = (text: string | undefined, links?: (typeof terms)[]) =>
  parseDescriptionWithLinks(text, links).map((part) => (part.type === 'text' ? part.content : `<${part.url}>`));

test.each([
  ['{terms}', ['</terms>']],
  ['{terms}{rules} apply', ['</terms>', '</rules>', ' apply']],
  ['See {rules}, {rules}.', ['See ', '</rules>', ', ', '</rules>', '.']],
  ['No {other} here', ['No {other} here']],
  ['', []],
])('links in %p', (text, parts) => {
  expect(shown(text, [terms, rules])).toEqual(parts);
});

test('a text without links is one segment', () => {
  expect(shown('{terms}', [])).toEqual(['{terms}']);
  expect(shown(undefined)).toEqual([]);
});

test.each<[RegExp, string[], string[]]>([
  [email, ['a.b@zelk.example', '"a b"@x.co', 'a@[10.0.0.1]'], ['a@b', 'a..b@x.co', 'a b@x.co', 'a@x.c']],
  [phone, ['2125550123'], ['12125550123', '212-555-012']],
  [achAccountRegex, ['12345', '12345678901234567'], ['1234', '123456789012345678', '12 345']],
  [achNicknameRegex, ['My bank_1'], ['', 'my-bank']],
  [currencyRegex, ['1,234,567.89', '-12', '1234', '+5.00'], ['1,23', '1.5', '.50', '1,234.5']],
  [airlineCode, ['B6', 'UA'], ['ua', 'UAL']],
])('%s', (pattern, accepted, refused) => {
  expect(accepted.filter((text) => !pattern.test(text))).toEqual([]);
  expect(refused.filter((text) => pattern.test(text))).toEqual([]);
});

test.each([
  ['Kapiʻolani Café', 'kapiolani cafe'],
  ['Kapiolani Cafe', 'Kapi‘olani Café'],
  ['Butter & Jam', 'butter and jam'],
])('%p is found by %p', (name, typed) => {
  expect(hasWords(name, wordsOf(typed))).toBe(true);
});

test('search texts are cleaned, addresses checked', async () => {
  expect(sanitizeSearchInput(`  joe's   <b>"pizza"</b>\n bar `)).toBe('joes bpizza/b bar');
  expect(sanitizeSearchInput(7)).toBe('');
  await expect(emailSchema.validate(' a@zelk.example ')).resolves.toBe('a@zelk.example');
  await expect(emailSchema.validate('a@zelk')).rejects.toThrow('Enter a valid email address');
  await expect(emailSchema.validate(' ')).rejects.toThrow('Enter your email address');
});
