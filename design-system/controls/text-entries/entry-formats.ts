import { toWesternDigits } from '@platform/keyboard/western-digits';
import { Platform } from 'react-native';

export type EntryType = 'text' | 'card' | 'currency' | 'password' | 'phone' | 'search';

const digitsOf = (text: string) => text.replace(/\D/g, '');

/**
 * What a copied text carries unseen: direction marks around a number from Contacts, places where a line may break, and
 * spaces and hyphens that hold one together. A member couldn't tell why a form refuses them.
 */
const withoutUnseen = (text: string) =>
  text
    .replace(/[\u00AD\u061C\u200B\u200E\u200F\u202A-\u202E\u2060\u2066-\u2069\uFEFF]/g, '')
    .replace(/[\u00A0\u202F]/g, ' ')
    .replace(/\u2011/g, '-');

/** An Android phone leaves the line breaks of a pasted text in a field of one line, which only shows them as spaces. */
export const onOneLine = (text: string) => text.replace(/^[\r\n]+|[\r\n]+$/g, '').replace(/[\r\n]+/g, ' ');

function groupsOf(digits: string, sizes: number[]) {
  const groups: string[] = [];
  let start = 0;
  for (const size of sizes) {
    if (start >= digits.length) break;
    groups.push(digits.slice(start, start + size));
    start += size;
  }
  return groups;
}

/** Cards starting with 34 or 37 are embossed 4-6-5, all others in fours. */
function cardNumber(digits: string) {
  const sizes = /^3[47]/.test(digits) ? [4, 6, 5] : [4, 4, 4, 4, 3];
  return groupsOf(digits, sizes).join(' ');
}

/** Address books and phones fill in US numbers with their country code, which is no part of the ten digits. */
const withoutUsCode = (digits: string) => (/^1\d{10}$/.test(digits) ? digits.slice(1) : digits);

function phoneNumber(text: string) {
  const typed = digitsOf(text);
  const digits = withoutUsCode(typed);
  if (digits === typed && text.trimStart().startsWith('+')) return `+${digits.slice(0, 15)}`;
  const [area = '', exchange, line] = groupsOf(digits, [3, 3, 4]);
  if (!exchange) return area;
  return line ? `(${area}) ${exchange}-${line}` : `(${area}) ${exchange}`;
}

const hasDecimalComma = () => Platform.OS === 'ios' || (1.5).toLocaleString().includes(',');

/**
 * Where 1,5 is written, the keypad has a comma in place of the point. An iPhone's never has both, so a typed comma always
 * begins the cents; elsewhere it may group digits, as in 1,250.
 */
const withDecimalPoint = (typed: string) =>
  typed.endsWith(',') && hasDecimalComma() ? `${typed.slice(0, -1)}.` : typed;

/**
 * "1.234,50" and "948,5", as they are copied where 1,5 is written. What the field itself shows begins with "$", and its
 * commas group digits: "$1,23" is what a deleted digit leaves of "$1,234".
 */
const COPIED_WITH_COMMA = /^([^$]*\d),(\d{1,2})\D*$/;

/** A line that is copied from a bill may hold other numbers too: "Rent due Jan. 1: $1,650.00". */
const AMOUNT_AMONG_WORDS = /^(?=.*\s)(?=.*\p{L}).*?\$\s*(\S+).*$/su;

/** Up to $999,999,999. A `maxLength` would cut a pasted "Total due: $1,650.00" before it is read. */
const MOST_DOLLAR_DIGITS = 9;

/** "1234.5" as typed: at most one point and two decimals, no superfluous zeros in front. */
function plainAmount(text: string) {
  const [whole = '', ...rest] = withDecimalPoint(text)
    .replace(COPIED_WITH_COMMA, (_, dollars: string, cents: string) => `${digitsOf(dollars)}.${cents}`)
    .replace(AMOUNT_AMONG_WORDS, '$1')
    // "Amt. due: 948" has a point in front of its amount.
    .replace(/^\D*?(?=\.?\d)/, '')
    .replace(/[^\d.]/g, '')
    .split('.');
  const dollars = whole.replace(/^0+(?=\d)/, '').slice(0, MOST_DOLLAR_DIGITS);
  if (rest.length === 0) return dollars;
  return `${dollars || '0'}.${rest.join('').slice(0, 2)}`;
}

function currencyAmount(text: string) {
  const plain = plainAmount(text);
  if (!plain) return '';
  const [dollars = '', cents] = plain.split('.');
  const grouped = dollars.replace(/\B(?=(\d{3})+$)/g, ',');
  return cents === undefined ? `$${grouped}` : `$${grouped}.${cents}`;
}

/** What the field shows for what was typed. */
export function formatEntry(type: EntryType, entered: string) {
  if (type === 'password') return entered;
  const text = toWesternDigits(withoutUnseen(entered));
  if (type === 'card') return cardNumber(digitsOf(text));
  if (type === 'phone') return phoneNumber(text);
  if (type === 'currency') return currencyAmount(text);
  return text;
}

/** A phone's suggestions put a blank after an address. Keyboards and emails curl the apostrophe of o'neil@zelk.example. */
export const formatEmail = (entered: string) => formatEntry('text', entered).trim().replace(/[‘’]/g, "'");

/** The value behind a formatted text: digits, or an amount with a point. */
export function unmaskEntry(type: EntryType, text: string) {
  if (type === 'card') return digitsOf(text);
  if (type === 'phone') return text.startsWith('+') ? `+${digitsOf(text)}` : digitsOf(text);
  if (type === 'currency') return plainAmount(text);
  return text;
}
