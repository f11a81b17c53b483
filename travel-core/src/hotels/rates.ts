import { roundTo } from '@core/services/format/decimals';
import {
  asDollars,
  asPoints,
  CurrencyCode,
  type DollarAmount,
  type Dollars,
  type Points,
  ZERO_DOLLARS,
} from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { isBeforeCurrentTime } from '@core/services/time/current-time';
import type { HotelRatePromo } from './content';
import { type PaymentType, RateSource, VELLORA_DEAL_TYPE } from './enums';
import type { Hotel, HotelAmounts, HotelPriceDetails, HotelRate, HotelRoom } from './types';

/** The key that is present decides: a null `lowestRate` means no rate, whatever `lowestRateDetails` holds. */
export const getLowestRate = (result: Pick<Hotel, 'lowestRate' | 'lowestRateDetails'>): HotelPriceDetails | undefined =>
  ('lowestRate' in result ? result.lowestRate : result.lowestRateDetails) ?? undefined;

/** The price of the stay, with or without taxes and fees. */
export function getDisplayAmount({ total = 0, taxes = 0, fees = 0 }: HotelAmounts, showFees = false): Dollars {
  return asDollars(roundTo(showFees ? total : total - taxes - fees, 2));
}

/** The points for the same part of the stay as `getDisplayAmount`. Undefined for a price that isn't given in points. */
export function getDisplayPoints({ points, usdAmounts }: HotelPriceDetails, showFees = false): Points | undefined {
  if (points === undefined) return undefined;
  const { total = 0 } = usdAmounts;
  if (showFees || total <= 0) return asPoints(points);
  return asPoints(Math.ceil((points * getDisplayAmount(usdAmounts)) / total));
}

export const getTotalRateFromNightly = (nightly: DollarAmount, numNights: number): Dollars =>
  asDollars(roundTo(nightly * numNights, 2));

/** `numNights` is above 0. */
export const getNightlyRateFromTotal = (total: DollarAmount, numNights: number): Dollars =>
  asDollars(roundTo(total / numNights, 2));

export const isRateExpired = (expiresAt: string | undefined): boolean =>
  expiresAt !== undefined && isBeforeCurrentTime(expiresAt);

/** The curated program sells its rooms, with the benefits, through one channel only. */
export const isDvraRate = ({ source }: Pick<HotelRate, 'source'>): boolean => source === RateSource.VIRTUOSO;

/** What the content service says about a rate. On the member day, member rates have a promotion of their own. */
export const findRatePromo = ({ source, dealTypes = [] }: HotelRate, promos: HotelRatePromo[] = []) =>
  promos.find(
    ({ rateSource, isForVellora }) =>
      rateSource === source && Boolean(isForVellora) === dealTypes.includes(VELLORA_DEAL_TYPE),
  );

export interface MinPrices {
  minPriceCash?: Dollars;
  minPricePoints?: Points;
  minPricePaymentType?: PaymentType;
}

/** The cheapest rate of a hotel's rooms; of equal ones the first. */
export function getMinPrices(rooms: HotelRoom[] | undefined, showFees = false): MinPrices {
  const amountOf = ({ priceDetails }: HotelRate) => getDisplayAmount(priceDetails.usdAmounts, showFees);
  const [first, ...others] = (rooms ?? []).flatMap(({ rates }) => rates);
  if (!first) return {};
  const cheapest = others.reduce((lowest, rate) => (amountOf(rate) < amountOf(lowest) ? rate : lowest), first);
  return {
    minPriceCash: amountOf(cheapest),
    minPricePoints: getDisplayPoints(cheapest.priceDetails, showFees),
    minPricePaymentType: cheapest.paymentType,
  };
}

export interface HotelTotalCost {
  total: Dollars;
  currencyCode: string;
  isForeignCurrency: boolean;
}

/** In the rate's own currency, or in US dollars when that total is missing. */
export function getHotelTotalCost({ priceDetails }: Pick<HotelRate, 'priceDetails'>): HotelTotalCost {
  const { currencyCode = CurrencyCode.USD, usdAmounts, foreignAmounts } = priceDetails;
  const foreignTotal = currencyCode === CurrencyCode.USD ? undefined : foreignAmounts?.total;
  if (foreignTotal !== undefined) return { total: asDollars(foreignTotal), currencyCode, isForeignCurrency: true };
  return {
    total: asDollars(usdAmounts.total ?? ZERO_DOLLARS),
    currencyCode: CurrencyCode.USD,
    isForeignCurrency: false,
  };
}

/** What a rate costs beyond the booking that it would replace: "+$12.30", "-$12.30" or "$0.00". */
export function formatPriceDiff(priceDiff: DollarAmount): string {
  const rounded = Math.round(priceDiff * 100) / 100;
  const text = toCurrencyString(Math.abs(rounded));
  if (rounded > 0) return `+${text}`;
  return rounded < 0 ? `-${text}` : text;
}

/** Colors only a difference that shows in whole dollars. */
export function getPriceDiffColorToken<Token extends string = 'action/foreground/content/secondary'>(
  priceDiff: DollarAmount,
  defaultToken = 'action/foreground/content/secondary' as Token,
) {
  const rounded = Math.round(priceDiff);
  if (rounded > 0) return 'validation/foreground/content/error' as const;
  return rounded < 0 ? ('validation/foreground/content/success' as const) : defaultToken;
}
