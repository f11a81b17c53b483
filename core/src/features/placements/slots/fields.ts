import { formatPoints } from '@core/services/format/amounts';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import { getValueByPath, isObject } from '@core/services/utilities/value-by-path';
import { formatPriceLevel, formatRating, getPlxDistance } from '../merchant';
import { formatDollars } from '../offer-values';
import type { OfferPrice, PlxOffer } from '../types';
import type { CaseTable, FieldSpec, PlxSlotConfig } from './types';

const hasValue = (value: unknown) => value !== undefined && value !== null && value !== '';

export const textOnly = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** A non-empty text or a number, as text. */
export const toDisplayText = (value: unknown) =>
  typeof value === 'number' ? String(value) : textOnly(value) || undefined;

function resolvePath(offer: PlxOffer, field?: FieldSpec): string | undefined {
  return typeof field === 'string' ? field : field?.find((path) => hasValue(getValueByPath(offer, path)));
}

/** The raw value of a field. */
export function extractFieldValue(offer: PlxOffer, field?: FieldSpec): unknown {
  const path = resolvePath(offer, field);
  return path ? getValueByPath(offer, path) : undefined;
}

export const isDateTimeField = (path: string) => /(^d|\.d|D)ateTime$/.test(path);

export const isPricingArray = (value: unknown): value is OfferPrice[] =>
  Array.isArray(value) &&
  value.length > 0 &&
  value.every((price) => isObject(price) && ('dollars' in price || 'points' in price));

/** "$25 or 2,500 points". */
export const formatPricing = (prices: readonly OfferPrice[]) =>
  prices
    .map((price) => ('dollars' in price ? formatDollars(price.dollars) : `${formatPoints(price.points)} points`))
    .join(' or ');

export const extractDistanceText = (value: unknown) =>
  isObject(value) && typeof value.value === 'number' ? getPlxDistance(value) : undefined;

/** In the event's own zone. A time in UTC or without an offset names none, and reads as Eastern. */
function formatEventTime(text: string): string | undefined {
  if (Number.isNaN(Date.parse(text))) return undefined;
  return parseInTimezone(text, /z$/i.test(text) ? EASTERN_TIMEZONE : undefined).format(DAY_AND_TIME);
}

/** Formats the fields that aren't shown as they come. */
export function processFieldValue(path: string, value: unknown): unknown {
  if (isPricingArray(value)) return formatPricing(value);
  if (path === 'merchant.distance') return extractDistanceText(value);
  if (path === 'merchant.rating') return value ? formatRating(Number(value)) : undefined;
  if (path === 'merchant.priceRange') return formatPriceLevel(String(value));
  if (isDateTimeField(path) && typeof value === 'string') return formatEventTime(value);
  return value;
}

const caseOf = (cases: CaseTable | undefined, key: unknown) =>
  cases && Object.hasOwn(cases, String(key)) ? cases[String(key)] : undefined;

/** Follows a configuration's conditions down to the branch that applies to the offer. */
export function resolveConditionalConfig(
  config: PlxSlotConfig | null | undefined,
  offer: PlxOffer,
): PlxSlotConfig | null {
  if (!config) return null;
  if (!config.conditional) return config;
  const value = extractFieldValue(offer, config.conditional);
  const matchingCase = value === undefined ? undefined : caseOf(config.cases, value);
  return resolveConditionalConfig(matchingCase ?? (value ? config.whenTrue : config.whenFalse), offer);
}

/** The display value of a slot, else its fallback. An empty text counts as no value; 0 and false don't. */
export function extractSlotValue(offer: PlxOffer, slot?: PlxSlotConfig | null): unknown {
  const config = resolveConditionalConfig(slot, offer);
  if (!config) return undefined;
  const path = resolvePath(offer, config.field);
  const value = path && processFieldValue(path, getValueByPath(offer, path));
  return [value, config.fallbackValue, ...(config.fallbackValues ?? [])].find(hasValue);
}

export const extractSlotText = (offer: PlxOffer, slot?: PlxSlotConfig | null) =>
  toDisplayText(extractSlotValue(offer, slot));

/** A text that depends on a count. An exact key wins; otherwise the first "N+" key that the count reaches. */
export function resolveCaseBody(cases: CaseTable, count: number, offer: PlxOffer): string {
  const entry =
    caseOf(cases, count) ??
    Object.entries(cases).find(([key]) => key.endsWith('+') && count >= Number.parseInt(key, 10))?.[1];
  if (entry?.field) return extractSlotText(offer, entry) ?? '';
  return entry?.format?.replaceAll('{count-1}', String(count - 1)) ?? '';
}

export const BENEFIT_BODY_CASES: CaseTable = {
  0: { field: 'displayConfig.inlineLargeDescription' },
  1: { field: 'displayConfig.inlineLargeDescription' },
  2: { format: '+1 more benefit' },
  '3+': { format: '+{count-1} more benefits' },
};

export const resolveBenefitBody = (count: number, offer: PlxOffer) => resolveCaseBody(BENEFIT_BODY_CASES, count, offer);
