import { z } from 'zod';
import type { Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { balancesOf, booksOf, earnedPointsOf } from '../books/balances.ts';
import { allAccounts, type Caller, partnerAccountsOf } from './accounts.ts';
import { partnerOf } from './partners.ts';
import { INCREMENT, isOwnAccount, requireOwnAccount, sendPoints } from './transfers.ts';

const lifetimePointsOf = ({ world, memberId }: Caller) =>
  booksOf(world, memberId).entries.reduce((total, entry) => total + earnedPointsOf(world, entry), 0);

/** Points can go to only one partner, so this replaces an earlier choice. */
export function enableDirectEarn(caller: Caller, lpid: string) {
  requireOwnAccount(caller, lpid);
  const accounts = partnerAccountsOf(caller);
  if (accounts.directEarn?.lpid !== lpid) accounts.directEarn = { lpid, settledPoints: lifetimePointsOf(caller) };
}

/** Sends each full step of points earned since the member opted in. What they held before stays with them. */
export function runDirectEarn(world: World) {
  for (const [memberId, { directEarn, memberships }] of Object.entries(allAccounts(world))) {
    const caller = { world, memberId };
    const account = directEarn && memberships[directEarn.lpid];
    if (!directEarn || !account?.memberId || !isOwnAccount(caller, account)) continue;
    const unsent = Math.min(lifetimePointsOf(caller) - directEarn.settledPoints, balancesOf(world, memberId).points);
    const partner = partnerOf(directEarn.lpid);
    const { increment = INCREMENT } = partner;
    if (unsent < increment) continue;
    const amount = unsent - (unsent % increment);
    sendPoints(caller, partner, { amount, description: `Automatic transfer to ${partner.name}` });
    directEarn.settledPoints += amount;
  }
}

const SWITCH = '/point-transfer/loyalty-partner/:lpId/direct-earn/auto-exchange';

export const directEarnRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/point-transfer/direct-earn/auto-exchange',
    handle: (exchange) => ({ enabledLpIds: [partnerAccountsOf(exchange).directEarn?.lpid ?? []].flat() }),
  },
  {
    host: 'api',
    method: 'PUT',
    path: SWITCH,
    body: z.strictObject({}),
    handle: (exchange) => enableDirectEarn(exchange, partnerOf(exchange.params.lpId).lpid),
  },
  {
    host: 'api',
    method: 'DELETE',
    path: SWITCH,
    handle(exchange) {
      const accounts = partnerAccountsOf(exchange);
      if (accounts.directEarn?.lpid === exchange.params.lpId) accounts.directEarn = undefined;
    },
  },
];
