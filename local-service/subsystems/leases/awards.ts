/*
 * Keeps the awards that residents may claim and pays them out. An award starts as an option with
 * one or more bundles, either seeded or added by releaseLeaseRewards when a lease is complete. The
 * claim route pays the chosen bundle through deposit, removes the option and records a claim in
 * its place. The summary combines open options, past claims and the campaigns that apply to the
 * member now. The flag isRewardReleased on the lease offer keeps one lease from paying twice.
 */
import { randomUUID } from 'node:crypto';
import type {
  AwardBundle,
  AwardClaim,
  AwardOption,
  CampaignOffer,
  EscrowAccountsResponse,
} from '@core/features/awards/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS, easternDayOf } from '../../kit/clock.ts';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { award, grantCredit } from '../books/transactions.ts';
import { ALDER_COURT } from '../residence/buildings.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { homeOf } from '../residence/homes.ts';
import { ADA_ID, members } from '../start/members.ts';
import { chosenOption, isComplete, item, leaseOffers, listingOfOffer, offerOn, stepOf } from './offers.ts';

/**
 * Amounts are in cents except for points, so 50_00 is a gift card of $50 while 2500 is a number of
 * points. The memberId is for lookups here and is stripped before an option is sent.
 */
const awards = piece('resident-awards', () => ({
  options: [
    {
      id: 'award-referral-5102',
      memberId: ADA_ID,
      campaignType: 'REFERRAL',
      propertyName: ALDER_COURT.name,
      bundles: [
        { id: 'referral-gift-cards', items: [item('GIFT_CARD', 50_00)] },
        { id: 'referral-points', items: [item('FIXED_POINT_AMOUNT', 2500), item('ZELK_CASH', 15_00)] },
        { id: 'referral-rent', items: [item('RENT_CONCESSION', 60_00)] },
      ],
    },
  ] as (AwardOption & { memberId: string })[],
  claims: [] as { memberId: string; idempotencyKey?: string; claim: AwardClaim; feedback?: object }[],
}));

/**
 * Pays every item of the bundle: "referral-points" books 2500 points and, separately, 1500 cents
 * of Zelk Cash. A unit that has no branch of its own, such as ZELK_CREDIT, ends as a FITNESS
 * credit. Credits expire 365 days from now.
 */
function deposit(world: World, memberId: string, propertyName: string, { items }: AwardBundle) {
  const description = `Award from ${propertyName}`;
  const expiresAt = new Date(world.now().getTime() + 365 * DAY_MS).toISOString();
  for (const { unit, amount } of items) {
    if (unit === 'FIXED_POINT_AMOUNT') award(world, memberId, description, { points: amount });
    else if (unit === 'ZELK_CASH') award(world, memberId, description, { zelkCashCents: amount });
    else if (unit === 'RENT_CONCESSION') award(world, memberId, description, { rentCreditCents: amount });
    else
      grantCredit(world, memberId, {
        kind: unit === 'GIFT_CARD' ? 'GIFT_CARD' : 'FITNESS',
        description,
        valueCents: amount,
        expiresAt,
      });
  }
}

/** After the countersignature a package waits to be claimed. A rent concession arrives by itself when the lease starts. */
export function releaseLeaseRewards(world: World) {
  // Goes through all offers at every call and can be called again at any time, since released ones
  // are skipped.
  for (const offer of leaseOffers(world).offers) {
    const option = chosenOption(offer);
    const { building, apartment } = listingOfOffer(offer);
    const memberId = apartment.tenants[0]?.memberId;
    // The reward goes to the apartment's first tenant alone. An offer skipped here keeps its flag
    // unset and is looked at again at the next call.
    if (offer.isRewardReleased || !option || !memberId || !isComplete(world, offer)) continue;
    const bundle = option.bundles.find(({ id }) => id === offer.bundleId);
    if (bundle?.items.some(({ unit }) => unit === 'RENT_CONCESSION')) {
      // Leaves the flag unset too, so a later call pays the concession once the lease has started.
      if (option.startDate && world.now() < new Date(option.startDate)) continue;
      deposit(world, memberId, building.name, bundle);
    } else {
      const campaignType = offer.kind === 'new_lease' ? 'NEW_LEASE' : 'EARLY_LEASE_RENEWAL';
      // With a bundle already picked, the option holds just that one. Without one, the member gets
      // all bundles of the term and picks when claiming.
      awards(world).options.push({
        id: `award-${offer.id}`,
        memberId,
        campaignType,
        propertyName: building.name,
        bundles: bundle ? [bundle] : option.bundles,
      });
    }
    // Set after both branches, and not reached by any of the skips above.
    offer.isRewardReleased = true;
  }
}

const optionsOf = (world: World, memberId: string) =>
  awards(world).options.filter((option) => option.memberId === memberId);
const claimsOf = (world: World, memberId: string) => awards(world).claims.filter((made) => made.memberId === memberId);

/**
 * The app is sent the id and the type; title and text appear on the web page that looks a campaign
 * up by its id. Because of "as const", a new campaign type fails to compile until hasOccasion
 * covers it.
 */
const CAMPAIGNS = [
  {
    id: 'campaign-referral',
    campaignType: 'REFERRAL',
    title: 'Refer a Friend',
    text: 'Know someone who’s looking for a home? When they sign a lease at Alder Court and mention your name, you’ll get an award of your choice.',
  },
  {
    id: 'campaign-birthday',
    campaignType: 'RESIDENT_BIRTHDAY',
    title: 'Happy Birthday Bonus!',
    text: 'Alder Court celebrates its residents. Look for a gift under Awards in the Zelk app on your birthday.',
  },
] as const;

/** The app thanks the resident for the referral, and wishes them a happy birthday. */
const hasOccasion: Record<(typeof CAMPAIGNS)[number]['campaignType'], (world: World, memberId: string) => boolean> = {
  // Past claims count as well, so the campaign doesn't vanish when the award is claimed.
  REFERRAL: (world, memberId) =>
    [...optionsOf(world, memberId), ...claimsOf(world, memberId).map(({ claim }) => claim)].some(
      ({ campaignType }) => campaignType === 'REFERRAL',
    ),
  RESIDENT_BIRTHDAY(world, memberId) {
    const { dateOfBirth } = members(world).find(({ id }) => id === memberId) ?? {};
    // Positions 5 and 6 of a YYYY-MM-DD date are the month, so someone born on 1994-03-14 matches
    // on every day of March. Without a date of birth the left side is undefined and matches
    // nothing.
    return dateOfBirth?.slice(5, 7) === easternDayOf(world.now()).slice(5, 7);
  },
};

function campaignOffersOf(world: World, memberId: string): CampaignOffer[] {
  const home = homeOf(world, memberId);
  const offer = offerOn(world, home?.leaseId);
  // Counted from the moment of the request, so it stays 60 days ahead.
  const offerExpiration = new Date(world.now().getTime() + 60 * DAY_MS).toISOString();
  // These campaigns belong to Alder Court; a member without a home, or with one elsewhere, gets
  // none.
  const campaigns: CampaignOffer[] =
    home?.propertyId === ALDER_COURT.id
      ? CAMPAIGNS.filter(({ campaignType }) => hasOccasion[campaignType](world, memberId)).map(
          ({ id, campaignType }) => ({ id, campaignType, offerExpiration }),
        )
      : [];
  // A new lease is advertised while it waits for a signature, a renewal while the member hasn't
  // decided. At any other step the lease is left out and the campaigns remain.
  if (!offer || stepOf(world, offer) !== (offer.kind === 'new_lease' ? 'ready_to_sign' : 'none')) return campaigns;
  return [
    {
      id: offer.id,
      campaignType: offer.kind === 'new_lease' ? 'NEW_LEASE' : 'EARLY_LEASE_RENEWAL',
      offerExpiration: offer.deadline,
    },
    ...campaigns,
  ];
}

/**
 * An option with a single bundle is no choice and is left out of userChoices. Each bundle is
 * represented by its first item, so the seeded referral shows 5000 cents, 2500 points and 6000
 * cents, without the cash that comes with the points. The history is newest first; reverse works
 * on the array that map has just made, so the stored order stays.
 */
export const awardSummaryOf = (world: World, memberId: string): Omit<Required<EscrowAccountsResponse>, 'accounts'> => ({
  userChoices: optionsOf(world, memberId)
    .filter(({ bundles }) => bundles.length > 1)
    .map(({ id, bundles }) => ({
      id,
      userChoiceOptions: bundles
        .flatMap(({ items }) => items.slice(0, 1))
        .map(({ amount, amountStrategy, unit }) => ({
          awardAmount: amount,
          awardAmountStrategy: amountStrategy,
          awardUnit: unit,
        })),
    })),
  campaignOffers: campaignOffersOf(world, memberId),
  awardHistory: claimsOf(world, memberId)
    .map(({ claim }) => claim)
    .reverse(),
});

export const awardRoutes: Route[] = [
  apiRoute('GET', '/residential/escrow/award-options', ({ world, memberId }) =>
    optionsOf(world, memberId).map(({ memberId: _, ...option }) => option),
  ),
  apiRoute(
    'POST',
    '/residential/escrow/claims',
    ({ world, memberId, headers }, { awardOptionRewardId, selectedBundleId }) => {
      // Searches the member's own options, so another member's id gets the same 404 as one that
      // was already claimed.
      const option = optionsOf(world, memberId).find(({ id }) => id === awardOptionRewardId);
      const bundle = option?.bundles.find(({ id }) => id === selectedBundleId);
      if (!option || !bundle) throw refuse({ status: 404, code: 'AWARD_NOT_AVAILABLE' });
      deposit(world, memberId, option.propertyName, bundle);
      const all = awards(world);
      // Once the option is gone, repeating the request gives a 404 and pays nothing more.
      all.options = all.options.filter((other) => other !== option);
      const claim = {
        id: randomUUID(),
        awardOptionRewardId,
        campaignType: option.campaignType,
        bundle,
        claimedAt: world.now().toISOString(),
      };
      // The key lets a caller who lost the answer find the claim through the GET route below. A
      // claim made without the header has an undefined key, which doesn't equal the null of a
      // query without one.
      all.claims.push({ memberId, idempotencyKey: headers['idempotency-key'], claim });
      return claim;
    },
    z.strictObject({ awardOptionRewardId: z.string(), selectedBundleId: z.string() }),
  ),
  apiRoute('GET', '/residential/escrow/claims', ({ world, memberId, query }) =>
    claimsOf(world, memberId)
      .filter(({ idempotencyKey }) => idempotencyKey === query.get('idempotencyKey'))
      .map(({ claim }) => claim),
  ),
  apiRoute(
    'POST',
    '/residential/escrow/claims/:claimId/feedback',
    ({ world, memberId, params }, feedback) => {
      const made = claimsOf(world, memberId).find(({ claim }) => claim.id === params.claimId);
      if (!made) throw refuse({ status: 404, code: 'CLAIM_NOT_FOUND' });
      // Changes the stored record itself; sending feedback again replaces the earlier one.
      made.feedback = feedback;
      return {};
    },
    z.strictObject({ rating: z.int().min(1).max(5), comment: z.string().max(1000) }),
  ),
  {
    host: 'web',
    method: 'GET',
    path: '/residentoffers',
    handle({ query }) {
      const campaign = CAMPAIGNS.find(({ id }) => id === query.get('offerEventId'));
      return campaign
        ? page(campaign.title, `<p>${escapeHtml(campaign.text)}</p>`)
        : page('Offer not found', '<p>This offer is no longer available.</p>', 404);
    },
  },
];
