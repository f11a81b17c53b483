import { groupedText } from './decimals';
import { formatCurrencyByCurrencyCode } from './money';

/** A text counts up to the first character that can't continue the number: "1,234" is 1. */
const read = (value: number | string) => (typeof value === 'string' ? Number.parseFloat(value) : value);

export function formatNumber(value: number | string, decimals = 0): string {
  const amount = read(value);
  return Number.isFinite(amount) ? groupedText(amount, decimals) : '';
}

/** Thousands as "K" and millions as "M", in whole numbers, above 1000 and 1,000,000 only. */
export function formatShortNumber(value: number): string {
  if (value > 1_000_000) return `${formatNumber(Math.round(value / 1_000_000))}M`;
  if (value > 1000) return `${formatNumber(Math.round(value / 1000))}K`;
  return formatNumber(Math.round(value));
}

interface CurrencyOptions {
  showFreeInsteadOfZero?: boolean;
  round?: boolean;
  currency?: string;
}

export function toCurrency(
  value: number | string,
  { showFreeInsteadOfZero = false, round = false, currency }: CurrencyOptions = {},
): string {
  const amount = read(value);
  if (typeof amount !== 'number' || Number.isNaN(amount)) return '';
  if (amount === 0 && showFreeInsteadOfZero) return 'Free';
  return formatCurrencyByCurrencyCode(typeof currency === 'string' ? currency : 'USD', !round).format(amount);
}

/** A social-security number as far as it is typed: "123 - 45 - 6789". */
export function formatSSN<Text extends string | null | undefined>(text: Text): Text | string {
  if (!text) return text;
  const digits = text.replace(/\D/g, '');
  if (digits.length < 4) return digits;
  if (digits.length < 6) return `${digits.slice(0, 3)} - ${digits.slice(3)}`;
  return `${digits.slice(0, 3)} - ${digits.slice(3, 5)} - ${digits.slice(5, 9)}`;
}

/** The first ten digits as a US number. Numbers that may carry a country code belong to the phone module's namesake. */
export function formatPhoneNumber(text?: string | null, replacement?: string, asTyped = false): string {
  if (replacement) return replacement;
  if (!text) return '';
  const digits = asTyped ? text : text.replace(/\D/g, '');
  if (digits.length < 4) return digits;
  if (digits.length < 7) return `(${digits.slice(0, 3)}) ${digits.slice(3)}`;
  return `(${digits.slice(0, 3)}) ${digits.slice(3, 6)}-${digits.slice(6, 10)}`;
}

const SUFFIXES = ['th', 'st', 'nd', 'rd'];

export function getNumberWithOrdinal(n: number | string): string {
  const rest = read(n) % 100;
  if (Number.isNaN(rest)) return '';
  return `${n}${SUFFIXES[(rest - 20) % 10] ?? SUFFIXES[rest] ?? 'th'}`;
}
