import { DAY_MS } from '../../kit/clock.ts';
import { piece } from '../../kit/world.ts';
import { creditsOf } from '../books/balances.ts';
import { grantCredit } from '../books/transactions.ts';
import type { CreditKind } from '../books/types.ts';
import type { Viewer } from '../placements/placement.ts';

export interface CircleOffer {
  campaignId: string;
  offerId: string;
  /** What the member gets. Without one, the offer is shown at the counter and has nothing to claim. */
  credit?: { kind: CreditKind; description: string; valueCents: number; days: number };
}

/** The offers of the running campaigns. A post names its campaign. */
export const CIRCLE_OFFERS: CircleOffer[] = [
  {
    campaignId: 'circle-form-pilates',
    offerId: 'offer-reformer-class',
    credit: { kind: 'FITNESS', description: '$35 class credit from Form Pilates', valueCents: 35_00, days: 45 },
  },
  {
    campaignId: 'circle-osteria-lina',
    offerId: 'offer-kitchen-table',
    credit: { kind: 'DINING', description: '$20 dining credit from Osteria Lina', valueCents: 20_00, days: 60 },
  },
  {
    campaignId: 'circle-slow-weekend',
    offerId: 'offer-slow-weekend',
    credit: { kind: 'HOTEL', description: '$75 hotel credit for a slow weekend', valueCents: 75_00, days: 90 },
  },
  { campaignId: 'circle-corner-cup', offerId: 'offer-tasting-flight' },
];

/** The credit that each claimed offer became, by member. */
const claims = piece('circle.claims', (): Record<string, Record<string, string>> => ({}));

export function claimsOf({ world, memberId }: Viewer) {
  const all = claims(world);
  all[memberId] ??= {};
  return all[memberId];
}

/** A claimed credit counts as redeemed once it has paid for something. */
function statusOf(viewer: Viewer, { offerId }: CircleOffer) {
  const creditId = claimsOf(viewer)[offerId];
  if (!creditId) return null;
  const credit = creditsOf(viewer.world, viewer.memberId).find(({ id }) => id === creditId);
  return credit?.redeemedAt ? 'REDEEMED' : 'ISSUED';
}

export const campaignsFor = (viewer: Viewer) =>
  CIRCLE_OFFERS.map((offer) => {
    const { campaignId, offerId, credit } = offer;
    const offerValue = credit ? { type: 'CREDIT', amountCents: credit.valueCents } : { type: 'PERK' };
    return { campaignId, ranked: [{ offerId, offerValue, status: statusOf(viewer, offer) }], unranked: [] };
  });

/** Grants the offer's credit, once for each member. */
export function issueOffer(viewer: Viewer, { offerId, credit }: CircleOffer) {
  const claimed = claimsOf(viewer);
  if (!credit || claimed[offerId]) return;
  const { days, ...terms } = credit;
  const expiresAt = new Date(viewer.world.now().getTime() + days * DAY_MS).toISOString();
  claimed[offerId] = grantCredit(viewer.world, viewer.memberId, { ...terms, expiresAt }).id;
}
