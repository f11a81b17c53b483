import { replaceTemplateVariables } from './template-variables';
import { pluralizeUnit, slugifyString, spellOutCode, toTitleCase } from './words';

test.each<[Partial<Parameters<typeof pluralizeUnit>[0]> & { count: number }, string]>([
  [{ count: 0 }, '0 nights'],
  [{ count: 1 }, '1 night'],
  [{ count: 0.5 }, '0.5 night'],
  [{ count: -2 }, '-2 night'],
  [{ count: 2, pluralUnitName: 'people' }, '2 people'],
  [{ count: 2, pluralUnitName: '', showCount: false }, ''],
  [{ count: 0, zeroUnitName: 'Nonstop', showCount: false }, 'Nonstop'],
  [{ count: 0, zeroUnitName: '' }, '0 nights'],
])('pluralizeUnit(%p) is %p', (input, text) => {
  expect(pluralizeUnit({ singularUnitName: 'night', showCount: true, ...input })).toBe(text);
});

test('slugs and title case', () => {
  const slugs = [' Café Déjà Vu! ', 'Rock & Roll', '& more - or less !'].map(slugifyString);
  expect(slugs).toEqual(['cafe-deja-vu', 'rock-roll', '-more-or-less-']);
  expect(['hELLO  wORLD', undefined].map(toTitleCase)).toEqual(['Hello  World', '']);
});

const slot = (name: string) => `\${${name}}`;

test.each<[string, Record<string, string | number>, string | null]>([
  [`${slot('BONUS')} + ${slot('BONUS')} ${slot('OTHER')}`, { BONUS: '25%' }, `25% + 25% ${slot('OTHER')}`],
  [slot('A'), { A: slot('B'), B: 0 }, '0'],
  [`Pay ${slot('PRICE')}`, { PRICE: '$&5' }, 'Pay $&5'],
  ['', { A: 1 }, null],
])('replaceTemplateVariables(%p, %p) is %p', (template, variables, text) => {
  expect(replaceTemplateVariables(template, variables)).toBe(text);
});

test.each([
  ['IN_REVIEW', 'In review'],
  ['HELD', 'Held'],
  ['Action Required', 'Action Required'],
  ['', ''],
])('the code "%s" reads "%s"', (code, text) => expect(spellOutCode(code)).toBe(text));
