import { countryNames, SHORT_COUNTRY_NAMES } from './country-names';
import { groupedText, roundTo } from './decimals';
import { CurrencyCode, type DollarAmount, formatCurrencyByCurrencyCode } from './money';

/** Unlike the locale formatters, these read a grouped text such as "1,234.50" as a whole. */
const read = (value: number | string) =>
  typeof value === 'string' ? Number.parseFloat(value.replaceAll(',', '')) : value;

interface CurrencyTextOptions {
  currency?: string;
  /** Whole units. */
  round?: boolean;
  /** Decimals only when there are cents: $5, but $5.50. */
  onlyPreserveExistingDecimals?: boolean;
}

export function toCurrencyString(
  amount: DollarAmount,
  { currency = CurrencyCode.USD, round = false, onlyPreserveExistingDecimals = false }: CurrencyTextOptions = {},
): string {
  const isWhole = Number.isInteger(roundTo(amount, 2));
  return formatCurrencyByCurrencyCode(currency, !round && !(onlyPreserveExistingDecimals && isWhole)).format(amount);
}

interface CurrencyOptions {
  /** Whole units. */
  round?: boolean;
  /** With `round`: never more than the amount, as for credit that can be spent. */
  roundDown?: boolean;
  currency?: string;
  showFreeInsteadOfZero?: boolean;
}

export function toCurrency(
  value: DollarAmount | string,
  {
    round = false,
    roundDown = false,
    currency = CurrencyCode.USD,
    showFreeInsteadOfZero = false,
  }: CurrencyOptions = {},
): string {
  const amount = read(value);
  if (amount === 0 && showFreeInsteadOfZero) return 'Free';
  // A sum of cents can end a hair below its dollar (28.999999999999996), which is no reason to lose one.
  const shown = round && roundDown ? Math.floor(roundTo(amount, 6)) : amount;
  return formatCurrencyByCurrencyCode(currency, !round).format(shown);
}

/** A grouped number; nothing for a text that holds none. */
export function formatNumber(value: number | string, decimals = 0): string {
  const amount = read(value);
  return Number.isFinite(amount) ? groupedText(amount, decimals) : '';
}

/** The English name of a country; nothing for a code that no country has. */
export function getCountryName(countryCode?: string | null, isShort = true): string {
  const code = countryCode?.toUpperCase() ?? '';
  const shortName = isShort && Object.hasOwn(SHORT_COUNTRY_NAMES, code) ? SHORT_COUNTRY_NAMES[code] : undefined;
  return shortName ?? countryNames().get(code) ?? '';
}

/** A day of the month with its suffix: 21st. Nothing for a text that holds no number. */
export function getNumberWithOrdinal(day: number | string): string {
  const number = Math.abs(read(day));
  if (!Number.isFinite(number)) return '';
  const isTeen = number % 100 >= 11 && number % 100 <= 13;
  return `${day}${(isTeen ? undefined : ['th', 'st', 'nd', 'rd'][number % 10]) ?? 'th'}`;
}
