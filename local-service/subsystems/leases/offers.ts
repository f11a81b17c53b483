/*
 * Holds the offers for renewals and new leases and works out where each one stands. An offer
 * records what the member did and when; stepOf compares those times with the world's clock, so
 * steps of the property and the roommates pass without timers. The views for the app, the decision
 * about the current home and the release of rewards all build on that step. Lease dates are
 * counted from offeredAt, which is set once when the offers are created, so they stay put when the
 * clock moves.
 */
import { randomUUID } from 'node:crypto';
import type { AwardBundleItem, AwardUnit } from '@core/features/awards/types';
import type {
  LeaseRenewalOffer,
  LeaseRenewalOption,
  ManagedLease,
  NewLeaseOffer,
  PropertyFee,
} from '@core/features/lease-management/types';
import type { ResidentUnit } from '@core/features/residence/types';
import { addDays, DAY_MS, easternDayOf } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { dayInMonth } from '../autopay/world.ts';
import { LISTINGS, type Listing, toResidentUnit } from '../residence/buildings.ts';
import { homeOf, homesOf, listingsMatching } from '../residence/homes.ts';

/** How long the property and the roommates take over each step. */
const STEP_MS = 4000;

/** A renewal or a new lease, from the offer to the countersignature. */
export interface Offer {
  kind: 'lease_renewal' | 'new_lease';
  id: string;
  esignatureId: string;
  leaseId: string;
  apartmentId: number;
  /**
   * False for a lease on paper, which skips the signing steps and goes from pending to confirmed.
   */
  isSignedInApp: boolean;
  deadline: string;
  options: LeaseRenewalOption[];
  /**
   * The leaseRenewalEventId of the chosen term. If decidedAt is set and this is not, the member
   * declined.
   */
  optionId?: string;
  /**
   * May stay unset; the reward is then released with all bundles of the term to choose from.
   */
  bundleId?: string;
  /** When the member chose a term or declined. */
  decidedAt?: number;
  vacateReason?: string;
  /**
   * In milliseconds like decidedAt. Once it is set, the deadline no longer matters.
   */
  signedAt?: number;
  isRewardReleased?: boolean;
}

/**
 * A fee without a maximum count is required; one with a count is optional, up to that many.
 */
const fee = (feeId: string, name: string, amount: string, frequencyCode: string, maxCount?: number): PropertyFee => ({
  feeId,
  name,
  amount,
  frequencyCode,
  maxCount,
  isRequired: !maxCount,
});

const FEES = [
  fee('water', 'Water and sewer', '45.00', 'monthly'),
  fee('parking', 'Parking space', '45.00', 'monthly', 2),
  fee('storage', 'Storage locker', '30.00', 'monthly', 2),
  fee('pet-rent', 'Pet rent', '35.00', 'monthly', 2),
  fee('key-fob', 'Extra key fob', '25.00', 'once', 4),
];
/**
 * Has to match the required monthly fees in FEES. Water and sewer is the one such fee, at 45.00;
 * parking costs the same but is optional.
 */
const REQUIRED_MONTHLY_CENTS = 45_00;

/**
 * The amount is in points or in cents, depending on the unit. The id comes from the unit, so two
 * items of the same unit in one bundle would share an id.
 */
export const item = (unit: AwardUnit, amount: number): AwardBundleItem => ({
  id: unit.toLowerCase(),
  unit,
  amount,
  amountStrategy: unit === 'FIXED_POINT_AMOUNT' ? 'POINTS' : 'USD_CENTS',
});

/** Day 0 is the last of the month before. */
const dayIn = (now: Date, monthsAhead: number, day: number) => dayInMonth(easternDayOf(now), monthsAhead, day);

/** Late afternoon in New York, which is the same calendar day across the US. */
const closeOfBusinessIn = (now: Date, days: number) => `${addDays(easternDayOf(now), days)}T22:00:00.000Z`;

const RENEWAL_STARTS_IN_MONTHS = 3;

/**
 * The cast assumes that each offer's apartment is among the listings; an unknown id would give
 * undefined and fail at the first use.
 */
export const listingOfOffer = ({ apartmentId }: Pick<Offer, 'apartmentId'>) =>
  LISTINGS.find(({ apartment }) => apartment.id === apartmentId) as Listing;

function makeOffer(
  now: Date,
  kind: Offer['kind'],
  apartmentId: number,
  terms: [months: number, raiseDollars: number][],
): Offer {
  const startsIn = kind === 'new_lease' ? 1 : RENEWAL_STARTS_IN_MONTHS;
  // For the term [12, 60] offered in January 2026, the lease runs from 1 April 2026 to 31 March
  // 2027, the day 0 of the month 15 months ahead. The rent rises by 6000 cents. The bundles are
  // worth 12,000 points with cash and credit, a concession of $300, or gift cards of $240.
  const options = terms.map(([months, raiseDollars]): LeaseRenewalOption => {
    const id = `term-${apartmentId}-${months}`;
    const monthlyRentCents = listingOfOffer({ apartmentId }).apartment.rentCents + raiseDollars * 100;
    return {
      leaseRenewalEventId: id,
      leaseLengthMonths: months,
      startDate: dayIn(now, startsIn, 1),
      endDate: dayIn(now, startsIn + months, 0),
      monthlyRentCents,
      totalRentWithFeesCents: monthlyRentCents + REQUIRED_MONTHLY_CENTS,
      bundles: [
        {
          id: `${id}-points`,
          items: [item('FIXED_POINT_AMOUNT', months * 1000), item('ZELK_CASH', 50_00), item('ZELK_CREDIT', 40_00)],
        },
        { id: `${id}-rent`, items: [item('RENT_CONCESSION', months * 25_00)] },
        { id: `${id}-gift-cards`, items: [item('GIFT_CARD', months * 20_00)] },
      ],
    };
  });
  return {
    kind,
    apartmentId,
    options,
    id: `b7d41c06-2e95-4a3f-9c18-00000000${apartmentId}`,
    esignatureId: randomUUID(),
    leaseId: `lease-${apartmentId}-2026`,
    isSignedInApp: true,
    deadline: closeOfBusinessIn(now, kind === 'new_lease' ? 5 : 18),
    // The terms of a new lease were settled with the application.
    ...(kind === 'new_lease' && { optionId: options[0]?.leaseRenewalEventId, decidedAt: now.getTime() - DAY_MS }),
  };
}

/** Ada renews in the app, Ben's property renews on paper, and Eli has a new lease to sign. */
export const leaseOffers = piece('lease-offers', (world) => {
  // One moment serves all offers and offeredAt, so their dates agree.
  const now = world.now();
  return {
    offeredAt: now.toISOString(),
    offers: [
      makeOffer(now, 'lease_renewal', 5102, [
        [12, 60],
        [15, 45],
        [18, 30],
      ]),
      {
        ...makeOffer(now, 'lease_renewal', 1203, [
          [12, 40],
          [24, 20],
        ]),
        isSignedInApp: false,
      },
      makeOffer(now, 'new_lease', 5023, [[12, 0]]),
    ],
  };
});

/**
 * Every offer has a leaseId, so a call without one finds nothing.
 */
export const offerOn = (world: World, leaseId?: string) =>
  leaseOffers(world).offers.find((offer) => offer.leaseId === leaseId);

/** The member's leases belong to their homes, and a new one also to the apartment that they haven't moved into yet. */
export function leasedHomesOf(world: World, memberId: string): ResidentUnit[] {
  const { connected } = homesOf(world, memberId);
  // A home that is already connected is left out here, otherwise it would be listed twice.
  const upcoming = listingsMatching(memberId)
    .map(toResidentUnit)
    .filter(
      ({ uuid, leaseId }) =>
        offerOn(world, leaseId)?.kind === 'new_lease' && !connected.some((home) => home.uuid === uuid),
    );
  return [...connected, ...upcoming];
}

export const chosenOption = ({ options, optionId }: Offer) =>
  options.find(({ leaseRenewalEventId }) => leaseRenewalEventId === optionId);

/**
 * The order of the checks matters: no decision, then declined, then paper, then unsigned, then
 * signed. Each check relies on the earlier ones having been ruled out.
 */
export function stepOf(world: World, offer: Offer) {
  const now = world.now().getTime();
  // Moves one step for each full STEP_MS since the given time and stays at the last. After 9000
  // ms, 9000 / 4000 rounds down to 2, the third step. If the clock was set back, the first step is
  // returned.
  const after = <const Step>(since: number, ...steps: Step[]) =>
    steps[Math.max(0, Math.min(Math.floor((now - since) / STEP_MS), steps.length - 1))] as Step;
  const isLate = now > Date.parse(offer.deadline);
  if (offer.decidedAt === undefined) return isLate ? 'lease_deadline_missed' : 'none';
  if (!offer.optionId) return after(offer.decidedAt, 'vacate_pending', 'vacate_confirmed');
  // The repeated "pending" doubles the wait, so the confirmation comes after 8 seconds instead of
  // 4.
  if (!offer.isSignedInApp) return after(offer.decidedAt, 'pending', 'pending', 'confirmed');
  // The document is ready 8 seconds after the decision and can be signed until the deadline. A new
  // lease was decided a day before it was offered, so it is ready at once.
  if (offer.signedAt === undefined)
    return isLate
      ? 'esign_deadline_missed'
      : after(offer.decidedAt, 'pending', 'document_being_prepared', 'ready_to_sign');
  // With roommates there is one more step to wait for, so completion takes 8 seconds instead of 4.
  return listingOfOffer(offer).apartment.tenants.length > 1
    ? after(offer.signedAt, 'current_user_signed_waiting', 'all_signed_waiting_for_pm', 'fully_signed_complete')
    : after(offer.signedAt, 'all_signed_waiting_for_pm', 'fully_signed_complete');
}

export const isComplete = (world: World, offer: Offer) =>
  ['confirmed', 'fully_signed_complete'].includes(stepOf(world, offer));

const renewalOn = (world: World, offer: Offer | undefined): LeaseRenewalOption | undefined =>
  offer?.kind === 'lease_renewal' && isComplete(world, offer) ? chosenOption(offer) : undefined;

/**
 * The day before a renewal would start. For offers made in January it is 31 March, however far the
 * clock has moved since.
 */
const leaseEndOf = (world: World) => dayIn(new Date(leaseOffers(world).offeredAt), RENEWAL_STARTS_IN_MONTHS, 0);

export interface LeaseDecision {
  renewed?: LeaseRenewalOption;
  /** The lease's last day, for a member who moves out. */
  movesOutOn?: string;
}

/** What becomes of the lease of the member's current home. */
export function leaseDecisionOf(world: World, memberId: string): LeaseDecision {
  const offer = offerOn(world, homeOf(world, memberId)?.leaseId);
  // True as soon as the member declines, without waiting for the step "vacate_confirmed".
  const isDeclined = offer?.kind === 'lease_renewal' && offer.decidedAt !== undefined && !offer.optionId;
  return { renewed: renewalOn(world, offer), movesOutOn: isDeclined ? leaseEndOf(world) : undefined };
}

/**
 * The status is put together from two parts, as in "esign_on_ready_to_sign" or
 * "esign_off_confirmed". The cast hides the result from the compiler, so a new step in stepOf also
 * has to exist in the app's status types.
 */
const sharedFields = <Status>(world: World, offer: Offer) => ({
  leaseId: offer.leaseId,
  status: `esign_${offer.isSignedInApp ? 'on' : 'off'}_${stepOf(world, offer)}` as Status,
  expirationTime: offer.deadline,
  fees: FEES,
  selectedBundleId: offer.bundleId,
  amortizationStrategy: 'FRONT_LOAD',
  isPrimaryLeaseholder: true,
});

export const toRenewalOffer = (world: World, offer: Offer): LeaseRenewalOffer => ({
  ...sharedFields<LeaseRenewalOffer['status']>(world, offer),
  campaignOfferEventId: offer.id,
  selectedLeaseRenewalEventId: offer.optionId,
  leaseRenewalOptions: offer.options,
});

/** The dates and the rent of one lease, and its offer until the lease that it brings has begun. */
export function leaseDetailsOf(world: World, leaseId: string, { building, apartment }: Listing): Partial<ManagedLease> {
  const offer = offerOn(world, leaseId);
  const seededAt = new Date(leaseOffers(world).offeredAt);
  // The rent ledger of a home whose lease is up for renewal begins 11 months ago.
  const [startsIn, endsIn] = offer ? [-11, RENEWAL_STARTS_IN_MONTHS] : [-4, 8];
  // In a world seeded in January 2026, a lease with an offer runs from 1 February 2025 to 31 March
  // 2026, and one without from 1 September 2025 to 31 August 2026.
  const details = {
    startDate: dayIn(seededAt, startsIn, 1),
    endDate: dayIn(seededAt, endsIn, 0),
    monthlyRentCents: apartment.rentCents,
    leasingContactEmail: `leasing@${building.name.toLowerCase().replaceAll(' ', '')}.test`,
  };
  if (!offer) return details;
  const agreed = isComplete(world, offer) ? chosenOption(offer) : undefined;
  // Dates in the form YYYY-MM-DD sort as text. From its first day the agreed lease replaces the
  // old dates and rent, and the offer is no longer sent.
  if (agreed?.startDate && agreed.startDate <= easternDayOf(world.now())) {
    const { startDate, endDate, monthlyRentCents } = agreed;
    return { ...details, startDate, endDate, monthlyRentCents };
  }
  if (offer.kind === 'lease_renewal') return { ...details, leaseRenewalOffer: toRenewalOffer(world, offer) };
  // A new lease has a single term, settled beforehand, so the first option is the whole offer. Its
  // event id is left out, as there is nothing to select.
  const { leaseRenewalEventId, ...option } = offer.options[0] as LeaseRenewalOption;
  const newLeaseSelectionState = isComplete(world, offer) ? 'SIGNED' : 'APPROVED';
  const newLeaseOffer = { ...sharedFields<NewLeaseOffer['status']>(world, offer), option, newLeaseSelectionState };
  // The dates are those of the new lease, since the member has no earlier one for this apartment;
  // the rent stays the listing's, to which the seeded term adds nothing.
  return { ...details, startDate: option.startDate, endDate: option.endDate, newLeaseOffer };
}
