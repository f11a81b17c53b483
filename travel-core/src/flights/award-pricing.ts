import { asPoints, type PointAmount } from '@core/services/format/money';
import { type DateInput, toInstant } from '@core/services/time/date-time';
import type { AwardPrice } from './award-prices';
import type { FlightCarrier } from './types';

/** The transfer bonus that makes award flights cheaper for a while. */
export interface AwardPricing {
  title: string;
  hasBonus: boolean;
  displayStartDate: string | null;
  displayEndDate: string | null;
  bonusStartTime: string | null;
  /** Part of the member-day event. */
  isVellora: boolean;
  bonusMultiplierPercentage: number;
  /** The bonus applies only to these airlines' programs; absent when it applies to all. */
  bonusAirlineCodes?: string[];
  /** How many points the member can still transfer with the bonus; absent when there is no limit. */
  bonusPointsLeft?: PointAmount;
  /** The steps in which airlines’ programs take points, by airline code, where these aren't the usual ones. */
  transferSteps?: Record<string, PointAmount>;
}

type Bonus = Pick<AwardPricing, 'hasBonus' | 'bonusAirlineCodes' | 'bonusMultiplierPercentage'>;

/** The bonus in percent that lowers the award prices of an airline; 0 for an airline without one. */
export function getAwardBonus(pricing: Bonus | undefined, airlineCode: string): number {
  if (!pricing?.hasBonus) return 0;
  const hasBonus = pricing.bonusAirlineCodes?.includes(airlineCode) ?? true;
  return hasBonus ? pricing.bonusMultiplierPercentage : 0;
}

/** What decides, beside the price and the bonus, how many points have to be transferred. */
export interface TransferTerms {
  bonusPointsLeft?: PointAmount;
  step?: PointAmount;
}

export const getTransferTerms = (pricing: AwardPricing | undefined, airlineCode: string): TransferTerms => ({
  bonusPointsLeft: pricing?.bonusPointsLeft,
  step: pricing?.transferSteps?.[airlineCode],
});

/** A bonus is announced before it starts, and points that are transferred until then get none. */
export const isBonusRunning = (
  { bonusStartTime, displayEndDate }: Pick<AwardPricing, 'bonusStartTime' | 'displayEndDate'>,
  now: number,
): boolean =>
  (!bonusStartTime || now >= toInstant(bonusStartTime)) && (!displayEndDate || now < toInstant(displayEndDate));

export interface AwardSuggestion {
  id: string;
  origin: { iataCode: string; city: string };
  destination: { iataCode: string; city: string; imageUrl?: string };
  /** Absent when no award seat is left. */
  awardPrice?: AwardPrice;
  airline?: FlightCarrier;
  numberOfStops?: number;
}

export interface AwardSuggestions {
  origins: { origin: { airportCode?: string; city: string } }[];
  suggestions: AwardSuggestion[];
}

interface BannerState {
  isVisible: boolean;
  countdownTarget?: string;
  countdownLabel?: string;
}

type Moment = DateInput | null | undefined;

/** Counts down to the start of the bonus, then to its end. */
export function getAwardPricingBannerState(
  now: DateInput,
  displayStartDate: Moment,
  displayEndDate: Moment,
  bonusStartTime: Moment,
): BannerState {
  const at = toInstant(now);
  if (!displayStartDate || !displayEndDate) return { isVisible: false };
  if (at < toInstant(displayStartDate) || at >= toInstant(displayEndDate)) return { isVisible: false };
  if (bonusStartTime && at < toInstant(bonusStartTime)) {
    return {
      isVisible: true,
      countdownTarget: new Date(toInstant(bonusStartTime)).toISOString(),
      countdownLabel: 'Bonus starts in',
    };
  }
  return {
    isVisible: true,
    countdownTarget: new Date(toInstant(displayEndDate)).toISOString(),
    countdownLabel: 'Bonus ends in',
  };
}

/** Points transfer in steps of this many to most programs. */
const TRANSFER_STEP = 1000;

/** The least transfer that covers a price. */
export const roundAwardPriceUp = (points: PointAmount, step: PointAmount = TRANSFER_STEP) =>
  asPoints(Math.ceil(points / step) * step);

/**
 * What has to be transferred when a bonus of `discount` percent is added on arrival, though to no more than
 * `bonusPointsLeft`; null without a bonus.
 */
export function calculateAwardPriceWithDiscount(
  points: PointAmount,
  discount?: number | null,
  bonusPointsLeft: PointAmount = Number.POSITIVE_INFINITY,
) {
  if (!discount || discount <= 0) return null;
  return asPoints(Math.max((points * 100) / (100 + discount), points - (bonusPointsLeft * discount) / 100));
}

export interface RoundedAwardPricing {
  roundedBasePrice: PointAmount;
  roundedDiscountedPrice: PointAmount | null;
  priceToDisplay: PointAmount;
  showDiscount: boolean;
}

export function getRoundedAwardPricing(
  awardPrice: PointAmount | null | undefined,
  discount?: number | null,
  { bonusPointsLeft, step }: TransferTerms = {},
): RoundedAwardPricing | null {
  if (!awardPrice) return null;
  const roundedBasePrice = roundAwardPriceUp(awardPrice, step);
  const discounted = calculateAwardPriceWithDiscount(awardPrice, discount, bonusPointsLeft);
  const roundedDiscountedPrice = discounted === null ? null : roundAwardPriceUp(discounted, step);
  return {
    roundedBasePrice,
    roundedDiscountedPrice,
    priceToDisplay: roundedDiscountedPrice ?? roundedBasePrice,
    showDiscount: roundedDiscountedPrice !== null && roundedDiscountedPrice < roundedBasePrice,
  };
}

export const getOriginLabel = ({ airportCode, city }: { airportCode?: string; city?: string }): string =>
  [city, airportCode && `(${airportCode})`].filter(Boolean).join(' ');
