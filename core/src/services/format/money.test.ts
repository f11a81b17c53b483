import {
  asCents,
  asDollars,
  asPoints,
  type Cents,
  convertCentsToDollarTyped,
  convertDollarsToCentsTyped,
  createDollarString,
  formatCents,
  formatCurrencyByCurrencyCode,
  formatCurrencyDollarsOnly,
  formatCurrencyIncludingCents,
  fromCurrencyStringToNumber,
  toCents,
} from './money';
import { toCurrencyString } from './shared-formatters';

test('the compiler keeps cents, dollars and points apart', () => {
  const takesCents = (cents: Cents) => cents;
  // @ts-expect-error dollars are no cents
  takesCents(asDollars(1));
  // @ts-expect-error a plain number has to be named first
  takesCents(1);
  // @ts-expect-error cents would read as a hundred times the dollars
  expect(toCurrencyString(asCents(100))).toBe('$100.00');
  // @ts-expect-error points are no money
  toCurrencyString(asPoints(100));
  // @ts-expect-error dollars would read as a hundredth
  formatCents(asDollars(1));
  // @ts-expect-error cents are no dollars to convert
  toCents(asCents(100));
  expect(toCurrencyString(asDollars(1))).toBe('$1.00');
  expect(formatCents(asCents(123_450))).toBe('$1,234.50');
});

test.each([
  [19.99, 1999],
  [0.29, 29],
  [1.005, 101],
  [1234.56, 123456],
  [-8.45, -845],
])('%p dollars are %p whole cents', (dollars, cents) => {
  expect(toCents(String(dollars))).toBe(cents);
  expect(convertDollarsToCentsTyped(asDollars(dollars))).toBe(cents);
  expect(convertCentsToDollarTyped(asCents(cents))).toBe(cents / 100);
});

test.each([
  [0, '$0.00', '$0'],
  [1234.5, '$1,234.50', '$1,235'],
  [1.005, '$1.01', '$1'],
  [-5.5, '−$5.50', '−$6'],
  [-0.001, '$0.00', '$0'],
  [1_234_567.891, '$1,234,567.89', '$1,234,568'],
  ['12.50' as never, '$12.50', '$13'],
  ['' as never, '', ''],
  [Number.NaN, '', ''],
])('%p reads %p and %p', (amount, withCents, whole) => {
  expect(formatCurrencyIncludingCents.format(amount)).toBe(withCents);
  expect(formatCurrencyDollarsOnly.format(amount)).toBe(whole);
});

test('other currencies bring their symbol, and a code that is none is shown as it came', () => {
  expect(formatCurrencyByCurrencyCode('EUR', true).format(1234.5)).toBe('€1,234.50');
  expect(formatCurrencyByCurrencyCode('GBP', false).format(2.5)).toBe('£3');
  expect(formatCurrencyByCurrencyCode('??', true).format(5)).toBe('?? 5.00');
});

test.each([
  ['$1,234.50', 1234.5],
  ['12', 12],
  ['-$5.00', -5],
  ['−$5.00', -5],
  ['$0.00', 0],
  ['', Number.NaN],
  ['n/a', Number.NaN],
  ['1.2.3', Number.NaN],
])('the text %p holds %p', (text, amount) => {
  expect(fromCurrencyStringToNumber(text)).toBe(amount);
});

test('price levels', () => {
  expect([1, 2, 3, 4, 0, 9, Number.NaN].map(createDollarString)).toEqual(['$', '$$', '$$$', '$$$$', '', '$$$$', '']);
});
