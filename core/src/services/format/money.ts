import { groupedText, roundTo } from './decimals';

declare const unit: unique symbol;

/** A whole number of US cents. */
export type Cents = number & { readonly [unit]: 'cents' };
/** An amount of currency units with a fractional part; US dollars unless a currency code travels beside it. */
export type Dollars = number & { readonly [unit]: 'dollars' };
/** A whole number of loyalty points. */
export type Points = number & { readonly [unit]: 'points' };

/** Takes `Dollars` and plain numbers, and refuses `Cents` and `Points` when compiled. */
export type DollarAmount = number & { readonly [unit]?: 'dollars' };
/** Takes `Cents` and plain numbers, and refuses `Dollars` and `Points` when compiled. */
export type CentAmount = number & { readonly [unit]?: 'cents' };
/** Takes `Points` and plain numbers, and refuses money when compiled. */
export type PointAmount = number & { readonly [unit]?: 'points' };

export const asCents = (amount: number) => amount as Cents;
export const asDollars = (amount: number) => amount as Dollars;
export const asPoints = (amount: number) => amount as Points;

export const ZERO_CENTS = asCents(0);
export const ZERO_DOLLARS = asDollars(0);
export const ZERO_POINTS = asPoints(0);

export const convertCentsToDollar = (cents: number): number => cents / 100;
export const convertCentsToDollarTyped = (cents: Cents): Dollars => asDollars(cents / 100);

/** The nearest whole cent. Some services send dollars as a text: "12.50". */
export const toCents = (dollars: DollarAmount | string): Cents =>
  asCents(Math.round(roundTo(Number(dollars), 2) * 100));
export const convertDollarsToCentsTyped: (dollars: Dollars) => Cents = toCents;

export enum CurrencyCode {
  USD = 'USD',
  AED = 'AED',
  AUD = 'AUD',
  BRL = 'BRL',
  CAD = 'CAD',
  CHF = 'CHF',
  CNY = 'CNY',
  CZK = 'CZK',
  DKK = 'DKK',
  EUR = 'EUR',
  GBP = 'GBP',
  HKD = 'HKD',
  HUF = 'HUF',
  IDR = 'IDR',
  ILS = 'ILS',
  INR = 'INR',
  JPY = 'JPY',
  KRW = 'KRW',
  MXN = 'MXN',
  MYR = 'MYR',
  NOK = 'NOK',
  NZD = 'NZD',
  PHP = 'PHP',
  PLN = 'PLN',
  SEK = 'SEK',
  SGD = 'SGD',
  THB = 'THB',
  TRY = 'TRY',
  TWD = 'TWD',
  ZAR = 'ZAR',
}

export interface AmountFormatter {
  format(amount: DollarAmount): string;
}

const usDollarText = (amount: number, decimals: number) => {
  const text = groupedText(amount, decimals);
  return text.startsWith('-') ? `−$${text.slice(1)}` : `$${text}`;
};

function foreignFormatter(code: string, decimals: number): (amount: number) => string {
  try {
    const formatter = new Intl.NumberFormat('en-US', {
      style: 'currency',
      currency: code,
      minimumFractionDigits: decimals,
      maximumFractionDigits: decimals,
    });
    return (amount) => formatter.format(roundTo(amount, decimals)).replace('-', '−');
  } catch {
    // A code that is no currency code comes from the service: the amount still has to be readable.
    return (amount) => `${code} ${groupedText(amount, decimals)}`.trimStart();
  }
}

/** Some services send amounts as text: "12.50". */
const readAmount = (amount: unknown) =>
  (typeof amount === 'string' && amount.trim() !== '' ? Number(amount) : amount) as number;

const formatters = new Map<string, AmountFormatter>();

/** A formatter of one currency, made once: the platform's own are slow to make. What is owed back reads "−$5.00". */
export function formatCurrencyByCurrencyCode(currencyCode: string, includeCents: boolean): AmountFormatter {
  const key = `${currencyCode}${includeCents}`;
  const known = formatters.get(key);
  if (known) return known;

  const decimals = includeCents ? 2 : 0;
  const write =
    currencyCode === CurrencyCode.USD
      ? (amount: number) => usDollarText(amount, decimals)
      : foreignFormatter(currencyCode, decimals);
  const formatter = {
    format(amount: number) {
      const value = readAmount(amount);
      return Number.isFinite(value) ? write(value) : '';
    },
  };
  formatters.set(key, formatter);
  return formatter;
}

export const formatCurrencyIncludingCents = formatCurrencyByCurrencyCode(CurrencyCode.USD, true);
export const formatCurrencyDollarsOnly = formatCurrencyByCurrencyCode(CurrencyCode.USD, false);

/** 1250 is "$12.50". */
export const formatCents = (cents: CentAmount): string => formatCurrencyIncludingCents.format(cents / 100);

/** A price level from 1 to 4 as that many dollar signs; nothing for a level that is none. */
export const createDollarString = (level: number): string =>
  '$'.repeat(Math.min(Math.max(Math.trunc(level) || 0, 0), 4));

/** Reads "$1,234.50", "−$5", "-$5" or "12.5"; NaN for anything else. */
export function fromCurrencyStringToNumber(text: string): number {
  const match = /^([+-]?)\$?([+-]?)(\d[\d,]*(?:\.\d*)?|\.\d+)$/.exec(
    String(text ?? '')
      .replace(/\s/g, '')
      .replace('−', '-'),
  );
  if (!match || (match[1] && match[2])) return Number.NaN;
  const amount = Number(match[3]?.replaceAll(',', ''));
  return match[1] === '-' || match[2] === '-' ? -amount : amount;
}
