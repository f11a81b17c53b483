import {
  formatNumber,
  formatPhoneNumber,
  formatShortNumber,
  formatSSN,
  getNumberWithOrdinal,
  toCurrency,
} from './locale-formatters';

test.each<[number | string, number | undefined, string]>([
  [1234567.891, undefined, '1,234,568'],
  [1234.5, 2, '1,234.50'],
  ['', undefined, ''],
  ['12.5 pts', 1, '12.5'],
  ['1,234', undefined, '1'],
  ['abc', undefined, ''],
  // What the service left out.
  [undefined as never, undefined, ''],
])('formatNumber(%p, %p) is %p', (value, decimals, text) => {
  expect(formatNumber(value, decimals)).toBe(text);
});

test.each([
  [1000, '1,000'],
  [1001, '1K'],
  [1500, '2K'],
  [999_500, '1,000K'],
  [1_000_000, '1,000K'],
  [1_000_001, '1M'],
  [2_500_000, '3M'],
  [-5000, '-5,000'],
])('formatShortNumber(%p) is %p', (value, text) => {
  expect(formatShortNumber(value)).toBe(text);
});

test.each<[number | string, Parameters<typeof toCurrency>[1], string]>([
  ['abc', undefined, ''],
  [0, { showFreeInsteadOfZero: true }, 'Free'],
  [0, undefined, '$0.00'],
  ['12.5', undefined, '$12.50'],
  [12.5, { round: true }, '$13'],
  [12.5, { currency: 'EUR' }, '€12.50'],
  [12, { currency: 'EUR', round: true }, '€12'],
])('toCurrency(%p, %p) is %p', (value, options, text) => {
  expect(toCurrency(value, options)).toBe(text);
});

test.each([
  ['123456789012', '123 - 45 - 6789'],
  ['12345', '123 - 45'],
  ['1234', '123 - 4'],
  ['12', '12'],
  ['', ''],
])('formatSSN(%p) is %p', (digits, text) => {
  expect(formatSSN(digits)).toBe(text);
});

test('phone numbers are cut after ten digits', () => {
  expect(formatPhoneNumber('1-555-123-4567')).toBe('(155) 512-3456');
  expect(formatPhoneNumber('555-1234')).toBe('(555) 123-4');
  expect(formatPhoneNumber('5551')).toBe('(555) 1');
  expect(formatPhoneNumber(undefined)).toBe('');
  expect(formatPhoneNumber('555', 'Unlisted')).toBe('Unlisted');
});

test('ordinals', () => {
  const suffixed = [0, 1, 2, 3, 4, 11, 12, 13, 20, 21, 22, 23, 30, 101, 111, 112, 113, 122, -1, '3'];
  expect(suffixed.map(getNumberWithOrdinal).join(' ')).toBe(
    '0th 1st 2nd 3rd 4th 11th 12th 13th 20th 21st 22nd 23rd 30th 101st 111th 112th 113th 122nd -1th 3rd',
  );
});
