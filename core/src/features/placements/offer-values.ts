import { formatPoints } from '@core/services/format/amounts';
import type { DollarAmount } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { isObject } from '@core/services/utilities/value-by-path';
import { captureProcessingError, ErrorCategory, type ProcessingErrorReporter } from './processing-errors';
import { isMultiplierOffer } from './rules';
import type { PlxOffer, ValueType } from './types';

export const OfferValueErrorText = { MISSING: 'Missing value', INVALID: 'Invalid value' } as const;

// Every formatter gives "" for a value that is not a number.

const formatPointsValue = (value: string) => formatPoints(Number(value));

/** A points multiplier with all its decimals: rounding 1.5X up would promise more than the offer gives. */
export function formatZelkPoints(value: number | string): string {
  const multiplier = Number(value);
  const text = formatNumber(multiplier, String(multiplier).split('.')[1]?.length ?? 0);
  return text && `${text}X`;
}

/** "$1,250", "$12.50". Takes dollars; its namesake in `format/amounts` takes `Cents` and always shows them. */
export const formatDollars = (value: DollarAmount | string) =>
  toCurrencyString(Number(value), { onlyPreserveExistingDecimals: true });

const leadingNumber = (value: number | string) => Number.parseFloat(String(value));

/** At most one decimal, with halves rounded toward positive infinity. */
export function formatDollarPercentage(value: number | string): string {
  const percentage = Math.round(leadingNumber(value) * 10) / 10;
  return Number.isFinite(percentage) ? `${percentage}%` : '';
}

const greatestCommonDivisor = (a: number, b: number): number => (b === 0 ? a : greatestCommonDivisor(b, a % b));

/** A transfer rate, given as partner points per 100 of ours: 50 is "2:1". Above 100 it reads as a percentage. */
export function formatOtherPoints(value: number | string): string {
  const rate = leadingNumber(value);
  if (!(rate > 0)) return '';
  if (rate > 100) return formatDollarPercentage(rate);
  for (let theirs = 1; theirs <= 10; theirs++) {
    const exact = (100 / rate) * theirs;
    const ours = Math.round(exact);
    if (Math.abs(ours - exact) < 0.1) {
      const divisor = greatestCommonDivisor(ours, theirs);
      return `${ours / divisor}:${theirs / divisor}`;
    }
  }
  return '';
}

type ValueFormatter = (value: string) => string;

const FORMATTERS: Partial<Record<ValueType, ValueFormatter>> = {
  EARN_POINTS: formatPointsValue,
  REDEEM_POINTS: formatPointsValue,
  TRANSFER_POINTS: formatOtherPoints,
  EARN_DOLLAR_CREDIT: formatDollars,
  REDEEM_DOLLAR_CREDIT: formatDollars,
};

function formatterOf(offer: PlxOffer): ValueFormatter | undefined {
  if (isMultiplierOffer(offer)) return formatZelkPoints;
  if (offer.offerConfig?.valueFormat?.toUpperCase() === 'PERCENTAGE') return formatDollarPercentage;
  const known = offer.valueType && FORMATTERS[offer.valueType];
  // An amount of money is one in every kind of offer, also in those that the service adds.
  return known ?? (offer.offerConfig?.currency === 'USD' ? formatDollars : undefined);
}

/**
 * The offer's primary value as members read it. A kind of offer that needs none gives it as it came, or "". Where one is
 * needed, a missing or unusable value is reported and gives an `OfferValueErrorText`.
 */
export function formatOfferValue(offer: PlxOffer, reporter?: ProcessingErrorReporter): string {
  const format = formatterOf(offer);
  const primaryValue = String(offer.offerConfig?.primaryValue ?? '').trim();
  if (!format) return primaryValue;
  const text = primaryValue && leadingNumber(primaryValue) >= 0 ? format(primaryValue) : '';
  if (text) return text;

  const message = primaryValue ? OfferValueErrorText.INVALID : OfferValueErrorText.MISSING;
  captureProcessingError(
    {
      message,
      component: 'formatOfferValue',
      errorCategory: ErrorCategory.INVALID_OFFER_DATA,
      context: { campaignId: offer.campaignId, valueType: offer.valueType, primaryValue },
    },
    reporter,
  );
  return message;
}

/** A deep copy with `change` applied to every text. */
export function mapTexts<Value>(value: Value, change: (text: string) => string): Value {
  if (typeof value === 'string') return change(value) as Value;
  if (Array.isArray(value)) return value.map((entry) => mapTexts(entry, change)) as Value;
  if (!isObject(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, mapTexts(entry, change)])) as Value;
}

/**
 * Writes the offer's value over the first placeholder of each text, at any depth, and gives the merchant the display
 * cover in place of its own. Lists of offers go through `transformOffers`, which also handles stacked offers.
 */
export function createFormattedOffer(offer: PlxOffer, reporter?: ProcessingErrorReporter): PlxOffer {
  const valueText = formatOfferValue(offer, reporter);
  const { merchant, displayConfig } = offer;
  const base: PlxOffer = {
    ...offer,
    merchant: {
      ...merchant,
      zelkMerchantId: merchant?.zelkMerchantId || '',
      zelkMerchantName: merchant?.zelkMerchantName || '',
      assets: { ...merchant?.assets, coverImageUrl: displayConfig?.coverImageUrl },
    },
  };
  if (!valueText) return base;
  // A replacer function, because "$" has a meaning of its own in a replacement text.
  return mapTexts(base, (text) => text.replace('{{offerConfig.primaryValue}}', () => valueText));
}

/** "Date+Night%20Dining" becomes "date-night-dining". Throws on a malformed escape. */
export const transformEncodedString = (encoded: string) =>
  decodeURIComponent(encoded.replaceAll('+', ' ')).replaceAll(' ', '-').toLowerCase();
