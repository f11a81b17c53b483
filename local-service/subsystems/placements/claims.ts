import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { MERCHANTS, type Merchant } from '../town/merchants.ts';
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

/** Uses up the offers that the member claimed at a merchant. Tells which ones, and the Zelk Cash that they bring. */
export function redeemClaimedOffers(viewer: Viewer, merchant: Merchant) {
  const claimed = claimsOf(viewer);
  const redeemed = merchant.benefits.flatMap((benefit) => {
    const id = campaignIdOf(merchant, benefit);
    return benefit.type === 'zelk-cash' && claimed[id] === 'ISSUED' ? { id, cents: benefit.amountCents } : [];
  });
  for (const { id } of redeemed) claimed[id] = 'REDEEMED';
  return { offerIds: redeemed.map(({ id }) => id), cents: redeemed.reduce((sum, { cents }) => sum + cents, 0) };
}

/** Lets offers be used again whose purchase was refunded. */
export function reopenClaimedOffers(viewer: Viewer, offerIds: string[]) {
  for (const id of offerIds) claimsOf(viewer)[id] = 'ISSUED';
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
