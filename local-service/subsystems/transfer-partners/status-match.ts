import type { StatusMatchDetails, StatusMatchOption } from '@core/features/status-match/types';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { loyaltyUserOf } from '../loyalty/record.ts';
import { allAccounts, type Caller, partnerAccountsOf, requireMembership } from './accounts.ts';
import { ACCOR, FLYING_BLUE, partnerOf } from './partners.ts';

export interface Match extends StatusMatchOption {
  minimumTransfer?: number;
  benefits: string[];
}

// biome-ignore format: one match a line
export const MATCHES: Match[] = [
  { lpId: FLYING_BLUE, configID: 1, partnerTier: 'Silver', benefits: ['Priority check-in and boarding', 'One extra checked bag', 'Free seat selection'] },
  { lpId: ACCOR, configID: 2, partnerTier: 'Gold', minimumTransfer: 5000, benefits: ['Room upgrades when available', 'Early check-in or late checkout', 'A welcome drink'] },
  { lpId: ACCOR, configID: 3, partnerTier: 'Silver', benefits: ['Late checkout when available', 'A welcome drink'] },
];

const GOLD_ORDER = 3;
/** How long a partner takes to confirm. */
const PROCESSING_MS = 2 * MINUTE_MS;
const STATUS_LENGTH_MS = 365 * DAY_MS;

function optionsOf(caller: Caller): Match[] {
  if (loyaltyUserOf(caller.world, caller.memberId).currentTierId < GOLD_ORDER) return [];
  return MATCHES.filter(({ lpId }) => !partnerAccountsOf(caller).statusMatches[lpId]);
}

export function requireOption(caller: Caller, lpId: string, configID: number): Match {
  const match = optionsOf(caller).find((it) => it.lpId === lpId && it.configID === configID);
  if (!match) throw decline('STATUS_MATCH_UNAVAILABLE', 'This status match isn’t available.');
  return match;
}

export function recordStatusMatch(caller: Caller, { lpId, partnerTier }: Match) {
  partnerAccountsOf(caller).statusMatches[lpId] = { partnerTier, requestedAt: caller.world.now().toISOString() };
}

function detailsOf(caller: Caller): StatusMatchDetails[] {
  return Object.entries(partnerAccountsOf(caller).statusMatches).map(([lpId, { partnerTier, requestedAt }]) => {
    const age = caller.world.now().getTime() - Date.parse(requestedAt);
    if (age < PROCESSING_MS) return { lpId, partnerTier, status: 'REQUESTED' };
    const expiresAt = new Date(Date.parse(requestedAt) + STATUS_LENGTH_MS).toISOString();
    return { lpId, partnerTier, status: age < STATUS_LENGTH_MS ? 'ACTIVE' : 'EXPIRED', expiresAt };
  });
}

/** Sends the email that a request promises, once the partner has granted the status. */
export function confirmStatusMatches(world: World) {
  for (const [memberId, { statusMatches }] of Object.entries(allAccounts(world))) {
    for (const [lpId, match] of Object.entries(statusMatches)) {
      if (match.isConfirmed || world.now().getTime() - Date.parse(match.requestedAt) < PROCESSING_MS) continue;
      match.isConfirmed = true;
      const to = findMember(world, memberId)?.email;
      const text = `Your ${partnerOf(lpId).shortName} ${match.partnerTier} status is active. Enjoy!`;
      if (to) sendMessage(world, { channel: 'EMAIL', to, text });
    }
  }
}

const requestBody = z.strictObject({ lpId: z.string(), configID: z.int() });

function requestMatch(exchange: Exchange<z.infer<typeof requestBody>>) {
  const { lpId, configID } = exchange.body;
  const find = () => detailsOf(exchange).find((details) => details.lpId === lpId);
  const asked = MATCHES.find((it) => it.lpId === lpId && it.configID === configID);
  const held = find();
  if (held && held.status !== 'EXPIRED' && held.partnerTier === asked?.partnerTier) return held;
  const match = requireOption(exchange, lpId, configID);
  requireMembership(exchange, lpId);
  if (match.minimumTransfer) throw decline('TRANSFER_REQUIRED', 'This status match needs a points transfer.');
  recordStatusMatch(exchange, match);
  return find();
}

export const statusMatchRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/point-transfer/status-match/eligibility',
    handle: (exchange) => ({
      statusMatchOptions: optionsOf(exchange).map(({ benefits, minimumTransfer, ...option }) => option),
    }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/point-transfer/status-match/details',
    handle: (exchange) => ({ statusMatchDetails: detailsOf(exchange) }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/point-transfer/status-match/requests',
    body: requestBody,
    handle: requestMatch,
  },
];
