import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { type Benefit, MERCHANTS, type Merchant } from '../town/merchants.ts';
import { campaignIdOf } from './merchant-offers.ts';
import type { Viewer } from './placement.ts';

const CLAIMABLE = new Set(
  MERCHANTS.flatMap((merchant) =>
    merchant.benefits.filter(({ type }) => type === 'zelk-cash').map((benefit) => campaignIdOf(merchant, benefit)),
  ),
);

/** The status of each claimed campaign, by member. */
const claims = piece('offer-claims', (): Record<string, Record<string, 'ISSUED' | 'REDEEMED'>> => ({}));

export function claimsOf({ world, memberId }: Viewer) {
  const all = claims(world);
  all[memberId] ??= {};
  return all[memberId];
}

type CashBenefit = Extract<Benefit, { type: 'zelk-cash' }>;

/** Marks the offers that the member claimed at a merchant as used, once, and returns them for the caller to grant. */
export function redeemClaimedOffers(viewer: Viewer, merchant: Merchant): CashBenefit[] {
  const claimed = claimsOf(viewer);
  const isClaimed = (benefit: Benefit): benefit is CashBenefit =>
    benefit.type === 'zelk-cash' && claimed[campaignIdOf(merchant, benefit)] === 'ISSUED';
  const redeemed = merchant.benefits.filter(isClaimed);
  for (const benefit of redeemed) claimed[campaignIdOf(merchant, benefit)] = 'REDEEMED';
  return redeemed;
}

export const claimRoutes: Route[] = [
  {
    host: 'brand',
    method: 'GET',
    path: '/marketeer/offers/user',
    auth: true,
    handle: (exchange) => {
      const asked = exchange.query.getAll('externalCampaignId');
      const statuses = Object.entries(claimsOf(exchange)).filter(([id]) => asked.includes(id));
      return { userOfferStatuses: Object.fromEntries(statuses.map(([id, status]) => [id, { status }])) };
    },
  },
  {
    host: 'brand',
    method: 'POST',
    path: '/marketeer/offers/issue',
    auth: true,
    body: z.strictObject({ externalCampaignIds: z.array(z.string()).min(1) }),
    handle(exchange: Exchange<{ externalCampaignIds: string[] }>) {
      const ids = exchange.body.externalCampaignIds;
      if (!ids.every((id) => CLAIMABLE.has(id))) throw refuse({ status: 404, code: 'OFFER_NOT_FOUND' });
      for (const id of ids) claimsOf(exchange)[id] ??= 'ISSUED';
      return {};
    },
  },
];
