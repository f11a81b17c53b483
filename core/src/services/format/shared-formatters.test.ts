import { formatNumber, getCountryName, getNumberWithOrdinal, toCurrency, toCurrencyString } from './shared-formatters';

test.each<[number, Parameters<typeof toCurrencyString>[1], string]>([
  [1234.5, undefined, '$1,234.50'],
  [0, { currency: 'USD' }, '$0.00'],
  [99.5, { round: true }, '$100'],
  [5, { onlyPreserveExistingDecimals: true }, '$5'],
  [5.5, { onlyPreserveExistingDecimals: true }, '$5.50'],
  [4.999, { onlyPreserveExistingDecimals: true }, '$5'],
  [-12, undefined, '−$12.00'],
  [80, { currency: 'GBP', round: true }, '£80'],
])('toCurrencyString(%p, %p) is %p', (amount, options, text) => {
  expect(toCurrencyString(amount, options)).toBe(text);
});

test.each<[number | string, Parameters<typeof toCurrency>[1], string]>([
  ['1,234.56', undefined, '$1,234.56'],
  [47.99, { round: true }, '$48'],
  [47.99, { round: true, roundDown: true }, '$47'],
  [0.29 * 100, { round: true, roundDown: true }, '$29'],
  [12, { currency: 'EUR' }, '€12.00'],
  ['soon', undefined, ''],
])('toCurrency(%p, %p) is %p', (value, options, text) => {
  expect(toCurrency(value, options)).toBe(text);
});

test('numbers, days and countries', () => {
  expect([12345, '12,345', 0, 999.5, ''].map((value) => formatNumber(value))).toEqual([
    '12,345',
    '12,345',
    '0',
    '1,000',
    '',
  ]);
  expect([1, 2, 3, 4, 11, 12, 13, 21, 22, 23, 30, 31].map(getNumberWithOrdinal).join(' ')).toBe(
    '1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 23rd 30th 31st',
  );
  expect(getNumberWithOrdinal('soon')).toBe('');
  expect(['US', 'gb', 'HK', 'XX', undefined].map((code) => getCountryName(code))).toEqual([
    'United States',
    'United Kingdom',
    'Hong Kong',
    '',
    '',
  ]);
  expect(getCountryName('HK', false)).toBe('Hong Kong SAR China');
});
