import { roundTo } from '@core/services/format/decimals';
import {
  asDollars,
  CurrencyCode,
  type DollarAmount,
  type Dollars,
  type PointAmount,
} from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';

/** An amount in the major unit of its currency, never cents. The travel service sends numbers and texts ("0.00"). */
export type TravelAmount = DollarAmount | string;

/** The amount as a number rounded to cents. A missing amount is 0; an unreadable one is NaN, so it can't pass for free. */
export const getCostNumber = (amount: TravelAmount | null | undefined): Dollars =>
  asDollars(roundTo(Number(amount ?? 0), 2));

/** "$12.50"; a dash for an amount that isn't known, which must not read as nothing to pay or to get back. */
export const formatAmount = (amount: TravelAmount | null | undefined, currency?: string | null): string =>
  amount == null ? '—' : toCurrencyString(getCostNumber(amount), { currency: currency || CurrencyCode.USD });

/** Members pay in US dollars. Like in `formatAmount`, an amount without a currency is in dollars. */
export const isInDollars = (currency?: string | null): boolean => !currency || currency === CurrencyCode.USD;

/** 10,000 pts */
export const formatPoints = (points: PointAmount): string => `${formatNumber(points)} pts`;
