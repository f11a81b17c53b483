/** Rides that merchants pay for, in whole or in part. */
import type { RideShareDiscount, RideShareOffer } from '@core/features/rides/types';
import { decline } from '../../kit/answer.ts';
import { DAY_MS, HOUR_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { isFlagOn } from '../flags/flags.ts';
import { findMerchant, getMerchant } from '../town/merchants.ts';
import { clockToInstant, onClockOf } from '../town/open-days.ts';

/** What some restaurants give their diners for the way home, as often as they dine there. */
const DINERS_DISCOUNTS: Readonly<Record<string, Partial<RideShareDiscount>>> = {
  'osteria-lina': { discountType: 'fixed', discountCents: 10_00 as never },
  'sora-table': { discountType: 'percentage', discountPercentage: 100, maxDiscountCents: null },
  'chez-odile': { discountType: 'fixed', discountCents: 15_00 as never },
};

/** Chez Odile pays for planned rides in the late evening alone: tonight's, or tomorrow's once it is too late. */
function lateRides(world: World): RideShareOffer['restrictions'] {
  const merchant = getMerchant('chez-odile');
  const windowOn = (day: Date) => {
    const date = onClockOf(merchant, day).slice(0, 10);
    return ['21:00', '23:00'].map((time) => clockToInstant(merchant, `${date}T${time}:00`));
  };
  const tonight = windowOn(world.now());
  const isOver = (tonight[1]?.getTime() ?? 0) - world.now().getTime() < HOUR_MS;
  const [start, end] = isOver ? windowOn(new Date(world.now().getTime() + DAY_MS)) : tonight;
  return {
    zelkCarCategory: 'scheduled',
    pickupWindowStart: start?.toISOString(),
    pickupWindowEnd: end?.toISOString(),
  };
}

const PREFIX = 'diners-';

function dinersOffer(world: World, merchantId: string): RideShareOffer | undefined {
  if (!isFlagOn(world, 'app.local-merchants.campaign.zelk-car-service-discount')) return undefined;
  const discount = DINERS_DISCOUNTS[merchantId];
  const merchantName = findMerchant(merchantId)?.name;
  if (!discount || !merchantName) return undefined;
  return {
    provider: 'lyft',
    status: 'active',
    rideshareOfferCode: `${PREFIX}${merchantId}`,
    discount: { offerId: `${PREFIX}${merchantId}`, merchantName, discountType: 'none', ...discount },
    restrictions: merchantId === 'chez-odile' ? lateRides(world) : { zelkCarCategory: 'all' },
  };
}

/** Offers for one ride each, such as invitations. A subsystem that sends them adds them here. */
export const singleRideOffers = piece('rides.offers', (): RideShareOffer[] => []);

const hasEnded = (world: World, { expiresAt }: RideShareOffer) =>
  expiresAt !== undefined && new Date(expiresAt) <= world.now();

/** An ended offer says so in its status. */
export function findOffer(world: World, { code, merchantId }: { code?: string; merchantId?: string }) {
  if (merchantId) return dinersOffer(world, merchantId);
  const single = singleRideOffers(world).find(({ rideshareOfferCode }) => rideshareOfferCode === code);
  if (!single) return code?.startsWith(PREFIX) ? dinersOffer(world, code.slice(PREFIX.length)) : undefined;
  return single.status === 'active' && hasEnded(world, single) ? { ...single, status: 'expired' as const } : single;
}

/** The offer that a booking names, if it can still be used. */
export function requireOffer(world: World, code: string, provider: string): RideShareOffer {
  const offer = findOffer(world, { code });
  if (offer?.provider !== provider) throw decline('OFFER_NOT_FOUND', 'We couldn’t find this ride offer.', 409);
  if (offer.status === 'redeemed' || offer.status === 'reserved') {
    throw decline('OFFER_REDEEMED', 'This ride offer has already been used.', 409);
  }
  if (offer.status !== 'active') throw decline('OFFER_EXPIRED', 'This ride offer has ended.', 409);
  return offer;
}

/** An offer may be for planned rides alone, and for certain hours. */
export function requireOfferedTime(world: World, { restrictions = {} }: RideShareOffer, pickupTimeMs?: number) {
  const { zelkCarCategory, pickupWindowStart, pickupWindowEnd } = restrictions;
  const pickup = pickupTimeMs ?? world.now().getTime();
  const isTooEarly = pickupWindowStart && pickup < Date.parse(pickupWindowStart);
  const isTooLate = pickupWindowEnd && pickup > Date.parse(pickupWindowEnd);
  if ((zelkCarCategory === 'scheduled' && pickupTimeMs === undefined) || isTooEarly || isTooLate) {
    throw decline('OFFER_NOT_APPLICABLE', 'This ride offer doesn’t cover that pickup time.', 409);
  }
}

/** What is left for the passenger to pay. A merchant never pays more than the fare. */
export function discountedCents(priceCents: number, discount?: RideShareDiscount): number {
  if (!discount) return priceCents;
  const { discountType, discountCents = 0, discountPercentage = 0, maxDiscountCents } = discount;
  if (discountType === 'fixed') return Math.max(0, priceCents - discountCents);
  if (discountType !== 'percentage') return priceCents;
  // A percentage may have two decimals.
  const share = Math.floor((priceCents * Math.round(discountPercentage * 100)) / 10_000);
  return Math.max(0, priceCents - Math.min(share, maxDiscountCents ?? share));
}

/** Marks a single-ride offer as used, or gives it back after a cancellation. */
export function setRedeemed(world: World, code: string | undefined, isRedeemed: boolean) {
  const offer = singleRideOffers(world).find(({ rideshareOfferCode }) => rideshareOfferCode === code);
  if (offer) offer.status = isRedeemed ? 'redeemed' : 'active';
}
