import { toWesternDigits } from '../keyboard/western-digits';
import type { ExpirationFormat, VaultCardBrand, VaultFieldState, VaultFieldType } from './types';

const digitsOf = (text: string) => text.replace(/\D/g, '');

const MOST_DIGITS = 19;

function grouped(digits: string): string {
  const sizes = /^3[47]/.test(digits) ? [4, 6, 5] : [4, 4, 4, 4, 3];
  const groups: string[] = [];
  let rest = digits;
  for (const size of sizes) {
    if (rest) groups.push(rest.slice(0, size));
    rest = rest.slice(size);
  }
  return groups.join(' ');
}

/** One digit of a whole date's month was deleted or typed over; the other is about to follow. */
const isCorrectingMonth = (text: string, former: string) =>
  former.length === 5 && text.length === 4 && former.endsWith(text.slice(1));

function monthAndYear(text: string, former: string): string {
  // "1/" is January and not the beginning of October, and "4" can only be April.
  const whole = isCorrectingMonth(text, former)
    ? digitsOf(text)
    : digitsOf(text.replace(/^([1-9])\//, '0$1')).replace(/^[2-9]/, '0$&');
  const month = whole.slice(0, 2);
  // Autofill and some members write the year with all four digits. A 20 begins one: 2020 is long over.
  const year = whole.length === 6 ? whole.slice(4) : whole.slice(2, whole.startsWith('20', 2) ? 5 : 4);
  return year ? `${month}/${year}` : month;
}

const FORMATS: Record<VaultFieldType, (text: string, former: string) => string> = {
  'card-number': (text) => grouped(digitsOf(text).slice(0, MOST_DIGITS)),
  'expiration-date': monthAndYear,
  'security-code': (text) => digitsOf(text).slice(0, 4),
  'zip-code': (text) => digitsOf(text).replace(/^(\d{5})(\d{1,4}).*/, '$1-$2'),
  'postal-code': (text) =>
    text
      .toUpperCase()
      .replace(/[^A-Z0-9 -]/g, '')
      .slice(0, 10),
  text: (text) => text,
};

/** The text as the field shows it while it is typed. `former` is what it showed before. */
export const formatField = (type: VaultFieldType, text: string, former = '') =>
  FORMATS[type](toWesternDigits(text), former);

function hasCheckDigit(digits: string): boolean {
  const sum = [...digits].reverse().reduce((total, digit, index) => {
    const value = Number(digit) * (index % 2 === 0 ? 1 : 2);
    return total + (value > 9 ? value - 9 : value);
  }, 0);
  return sum % 10 === 0;
}

function isStillGood(text: string, now: Date): boolean {
  const [, month, year] = /^(\d\d)\/(\d\d)$/.exec(text) ?? [];
  if (!month || Number(month) < 1 || Number(month) > 12) return false;
  // A card is good until its month has ended.
  return new Date(2000 + Number(year), Number(month), 1) > now;
}

const CHECKS: Record<VaultFieldType, (text: string, now: Date) => boolean> = {
  'card-number': (text) => digitsOf(text).length >= 13 && hasCheckDigit(digitsOf(text)),
  'expiration-date': isStillGood,
  'security-code': (text) => text.length >= 3,
  'zip-code': (text) => /^\d{5}(-\d{4})?$/.test(text),
  'postal-code': (text) => /^[A-Z0-9][A-Z0-9 -]{1,8}[A-Z0-9]$/.test(text),
  text: (text) => text.trim() !== '',
};

export const isValidField = (type: VaultFieldType, text: string, now = new Date()) => CHECKS[type](text, now);

const BRAND_PREFIXES: [VaultCardBrand, RegExp][] = [
  ['VISA', /^4/],
  ['MASTERCARD', /^(5[1-5]|222[1-9]|22[3-9]|2[3-6]|27[01]|2720)/],
  ['AMEX', /^3[47]/],
  ['DISCOVER', /^(6011|64[4-9]|65)/],
];

export function describeField(type: VaultFieldType, text: string, isFocused: boolean): VaultFieldState {
  const state = { isEmpty: text === '', isValid: isValidField(type, text), isFocused };
  if (type !== 'card-number' || !state.isValid) return state;
  const digits = digitsOf(text);
  const cardBrand = BRAND_PREFIXES.find(([, prefix]) => prefix.test(digits))?.[0];
  return { ...state, last4: digits.slice(-4), cardBrand };
}

/** What the vault puts into the request. */
export function writtenField(
  type: VaultFieldType,
  text: string,
  format: ExpirationFormat = 'MM/YYYY',
): string | Record<string, string> {
  if (type === 'card-number') return digitsOf(text);
  if (type !== 'expiration-date') return text.trim();
  const [month = '', year = ''] = text.split('/');
  return format === 'MM/YYYY' ? `${month}/20${year}` : { expirationMonth: month, expirationYear: `20${year}` };
}
