import { capitalizeAddress, capitalizeFirstLetter } from './addresses';
import { formatCompactPoints, formatNumberWithAbbreviation } from './compact-numbers';
import { getInitialsFromFullName } from './initials';
import { buildTruncatedUnitName, capitalizeName } from './names';

test.each<[number, Parameters<typeof formatNumberWithAbbreviation>[1], string]>([
  [999, undefined, '999'],
  [12.5, undefined, '12.5'],
  [999, { asCurrency: true }, '$999.00'],
  [-5.5, { asCurrency: true }, '-$5.50'],
  [1500, { asCurrency: true }, '$1.5K'],
  [-1500, undefined, '-1.5K'],
  [1950, undefined, '2K'],
  [1950, { roundDown: true }, '1.9K'],
  [8450, undefined, '8.5K'],
  [999_950, undefined, '1000K'],
  [999_950, { roundDown: true }, '999.9K'],
  [2_000_000, undefined, '2M'],
])('formatNumberWithAbbreviation(%p, %p) is %p', (value, options, text) => {
  expect(formatNumberWithAbbreviation(value, options)).toBe(text);
});

test('compact points never promise more than there are', () => {
  const points = [999, 1250, 12_345, 99_899, 99_900, 99_950, 150_000, 1_234_567, 1_999_999];
  expect(points.map(formatCompactPoints).join(' ')).toBe('999 1.2k 12.3k 99.8k 99k 99k 150k 1m 1m');
});

test.each([
  ['123 MAIN ST, APT 4', '123 Main St'],
  ['12B W  2ND #5B APT12', '12b W  2nd #5B Apt12'],
  [undefined, ''],
])('capitalizeAddress(%p) is %p', (address, text) => {
  expect(capitalizeAddress(address)).toBe(text);
});

test.each([
  ["JEAN-LUC O'BRIEN", "Jean-Luc O'Brien"],
  ['ÁNGEL MUÑOZ-ÁLVAREZ', 'Ángel Muñoz-Álvarez'],
  ['ʻIOLANI KAʻAHUMANU', 'ʻIolani Kaʻahumanu'],
  ['  anna  maria', '  Anna  Maria'],
  ['', ''],
  ["12 ST MARY'S AVE", "12 St Mary's Ave"],
  ["ANA D'SÁ", "Ana D'Sá"],
])('capitalizeName(%p) is %p', (name, text) => {
  expect(capitalizeName(name)).toBe(text);
});

test.each([
  ['ʻIolani Kahananui-Reyes', 'IK'],
  ["'ana de la Peña y Álvarez", 'AÁ'],
  ['Bo', 'B'],
  ['🎂 Birthday guests 🎉', '🎂🎉'],
  ['ßa ßo', 'SS'],
  [' ', ''],
])('the initials of %p are %p', (name, initials) => {
  expect(getInitialsFromFullName(name)).toBe(initials);
});

test('words and unit names', () => {
  expect(['mAIN', '5B', ''].map(capitalizeFirstLetter)).toEqual(['Main', '5B', '']);
  const long = 'The Residences at the Old Harbor Warehouse';
  expect(buildTruncatedUnitName(long, '4B', 40)).toBe('The Residences at the Old Harbor Warehou..., 4B');
  expect(buildTruncatedUnitName('Elm House', undefined, 40)).toBe('Elm House');
  expect(buildTruncatedUnitName(undefined, '4B', 40)).toBe('4B');
});
