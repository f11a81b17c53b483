import { asCents, type Cents, ZERO_CENTS } from '@core/services/format/money';
import { type DiscountedCost, DiscountTypeEnum, type RideShareDiscount } from './types';

type Discount = Partial<RideShareDiscount> | null;

export const isRideShareFixedDiscountOffer = (discount?: Discount) => discount?.discountType === DiscountTypeEnum.FIXED;
export const isRideSharePercentageDiscountOffer = (discount?: Discount) =>
  discount?.discountType === DiscountTypeEnum.PERCENTAGE;

export const isRideShareNoDiscountOffer = (discount?: Discount) =>
  discount?.discountType === DiscountTypeEnum.NONE ||
  // A discount without an amount takes nothing off.
  (isRideShareFixedDiscountOffer(discount) && (discount?.discountCents ?? 0) === 0) ||
  (isRideSharePercentageDiscountOffer(discount) &&
    ((discount?.discountPercentage ?? 0) === 0 || discount?.maxDiscountCents === 0));

/** 100 percent with a cap is not a free ride. */
export const isRideShareFullyCompedOffer = (discount?: Discount) =>
  isRideSharePercentageDiscountOffer(discount) &&
  discount?.discountPercentage === 100 &&
  (discount.maxDiscountCents ?? null) === null;

export const OfferType = {
  /** The offer isn't known before a destination is chosen. */
  NO_DISCOUNT: 'NO_DISCOUNT',
  FIXED_AMOUNT: 'FIXED_AMOUNT',
  PERCENT_OFF: 'PERCENT_OFF',
  FREE: 'FREE',
} as const;
export type OfferType = (typeof OfferType)[keyof typeof OfferType];

/** An offer as a member sees it. */
export interface RideOffer {
  offerId: string;
  offerType: OfferType;
  title: string;
  description: string;
  discountAmountCents?: Cents;
  discountPercentage?: number;
  /** `null`: no cap. */
  maxDiscountAmountCents?: Cents | null;
}

type Terms = Omit<RideOffer, 'offerId' | 'title' | 'description'>;

export const isFreeOffer = ({ offerType }: Terms) => offerType === OfferType.FREE;
export const isNoDiscountOffer = ({ offerType }: Terms) => offerType === OfferType.NO_DISCOUNT;
export const isPercentageDiscountOffer = ({ offerType }: Terms) => offerType === OfferType.PERCENT_OFF;
export const isFixedDiscountOffer = ({ offerType }: Terms) => offerType === OfferType.FIXED_AMOUNT;

/** The offer that a form names. One that depends on the destination shows in the prices once there is one. */
export const getNamedOffer = (offer: RideOffer | null, destination?: object | null): RideOffer | null =>
  offer && destination && isNoDiscountOffer(offer) ? null : offer;

/** Whether two offers take the same off a ride, whatever they are called. */
export function isSameOffer(a?: Terms | null, b?: Terms | null): boolean {
  if (a === b) return true;
  if (!a || !b || a.offerType !== b.offerType) return false;
  if (isFixedDiscountOffer(a)) return a.discountAmountCents === b.discountAmountCents;
  if (!isPercentageDiscountOffer(a)) return true;
  return (
    a.discountPercentage === b.discountPercentage &&
    (a.maxDiscountAmountCents ?? null) === (b.maxDiscountAmountCents ?? null)
  );
}

function takeOff(costCents: Cents, discountCents: number): DiscountedCost {
  const priceCents = asCents(Math.max(0, costCents - discountCents));
  return { priceCents, compareAtPriceCents: costCents, discountAmountCents: asCents(costCents - priceCents) };
}

export const applyFreeOffer = (costCents: Cents): DiscountedCost => takeOff(costCents, costCents);

export const applyFixedDiscount = (costCents: Cents, { discountAmountCents = ZERO_CENTS }: Partial<RideOffer>) =>
  discountAmountCents === 0 ? { priceCents: costCents } : takeOff(costCents, discountAmountCents);

/** Rounds the discount down to the cent. A percentage has at most two decimals, so whole numbers do. */
export function applyPercentageDiscount(
  costCents: Cents,
  { discountPercentage = 0, maxDiscountAmountCents }: Partial<RideOffer>,
): DiscountedCost {
  if (discountPercentage === 0 || maxDiscountAmountCents === 0) return { priceCents: costCents };
  const discount = Math.floor((costCents * Math.round(discountPercentage * 100)) / 10_000);
  return takeOff(costCents, Math.min(discount, maxDiscountAmountCents ?? discount));
}

/** What the member pays for a ride with this fare. */
export function discountRide(costCents: Cents, offer?: RideOffer | null): DiscountedCost {
  switch (offer?.offerType) {
    case OfferType.FREE:
      return applyFreeOffer(costCents);
    case OfferType.FIXED_AMOUNT:
      return applyFixedDiscount(costCents, offer);
    case OfferType.PERCENT_OFF:
      return applyPercentageDiscount(costCents, offer);
    default:
      return { priceCents: costCents };
  }
}

/** How a list of fares shows its discounts. */
export interface FareEstimateConfig {
  variant: 'stacked-line-through' | 'hidden-discount';
  hideFullyComped?: boolean;
  fullyCompedVariant?: 'gift-box';
}

type PricedFares = readonly { cost: DiscountedCost }[];

/** Free rides among others are marked; where all are free, no prices are shown. */
export class RideShareOfferFormActions {
  hasDiscount = ({ compareAtPriceCents, discountAmountCents }: Partial<DiscountedCost>) =>
    (compareAtPriceCents ?? null) !== null && (discountAmountCents ?? null) !== null;

  isFullyComped = (cost: Partial<DiscountedCost>) => this.hasDiscount(cost) && cost.priceCents === 0;

  allWithNoDiscount = (fares: PricedFares) => fares.every(({ cost }) => !this.hasDiscount(cost));
  allFullyComped = (fares: PricedFares) => fares.every(({ cost }) => this.isFullyComped(cost));
  someFullyComped = (fares: PricedFares) => fares.some(({ cost }) => this.isFullyComped(cost));
  noneFullyComped = (fares: PricedFares) => !this.someFullyComped(fares);

  getFareEstimateConfig = (fares: PricedFares): FareEstimateConfig | undefined => {
    if (fares.length === 0) return undefined;
    if (this.noneFullyComped(fares)) return { variant: 'stacked-line-through' };
    if (this.allFullyComped(fares)) return { variant: 'hidden-discount', hideFullyComped: true };
    return { variant: 'hidden-discount', hideFullyComped: false, fullyCompedVariant: 'gift-box' };
  };
}
