import { createHash } from 'node:crypto';
import type { AirportLounges, LoungeMembership } from '@travel/lounges/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { searchAirports } from '../airports/directory.ts';
import { type CardExchange, cardRoute } from '../card/card-route.ts';
import { creditAccountsOf, issueCard } from '../card/cards.ts';
import { parseQuery } from '../town/query.ts';
import { findLounge, loungesOf } from './directory.ts';

const loungesQuery = z.union([
  z.strictObject({ iataCode: z.string().regex(/^[A-Z]{3}$/) }),
  z.strictObject({ loungeId: z.string().min(1) }),
]);

function findAirportLounges(request: z.infer<typeof loungesQuery>): AirportLounges {
  const found = 'loungeId' in request ? findLounge(request.loungeId) : undefined;
  const code = 'iataCode' in request ? request.iataCode : (found?.code ?? '');
  const airport = searchAirports(code, { limit: 50, loungesOnly: false }).find(({ iataCode }) => iataCode === code);
  if (!airport) throw refuse({ status: 404, code: 'NOT_FOUND' });
  return { airport, lounges: found ? [found.lounge] : loungesOf(code) };
}

/** The next anniversary of the account. */
function renewalDate(openedAt: string, now: Date): string {
  const today = now.toISOString().slice(0, 10);
  const day = openedAt.slice(4, 10).replace('-02-29', '-02-28');
  const year = now.getUTCFullYear();
  return `${year}${day}` > today ? `${year}${day}` : `${year + 1}${day}`;
}

/** The number belongs to the account, so a replaced card keeps it. Nobody gets in before the card is activated. */
function membershipOf({ account, card, world }: CardExchange): LoungeMembership {
  if (card.cardProduct !== 'ELBRIN') throw refuse({ status: 404, code: 'NO_LOUNGE_MEMBERSHIP' });
  const hash = createHash('sha256').update(`${account.accountId} ${card.nameOnCard}`).digest();
  const membershipNumber = String(hash.readUIntBE(0, 6) % 1_000_000_000).padStart(9, '0');
  const validThrough = renewalDate(account.openedAt, world.now());
  return {
    isDmcAvailable: card.isActivated,
    barcode: card.isActivated ? `${membershipNumber}-${validThrough.replaceAll('-', '')}` : undefined,
    memberName: card.nameOnCard ?? '',
    membershipNumber,
    validThrough,
    memberEntitlements: { entitlementType: 'UNLIMITED' },
  };
}

const cardholder = z.strictObject({ memberId: z.string(), isActivated: z.boolean() });

/** The member's Morvane card; a new one if they have none. */
function holdMorvaneCard({ world, body: { memberId, isActivated } }: Exchange<z.infer<typeof cardholder>>) {
  const cards = creditAccountsOf(world, memberId).flatMap((account) => account.cards);
  const card =
    cards.find(({ cardProduct }) => cardProduct === 'ELBRIN') ??
    issueCard(world, memberId, { cardProduct: 'ELBRIN' }).cards[0];
  if (card) card.isActivated = isActivated;
  return { cardId: card?.cardId };
}

export const loungeRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/public/airports/lounges',
    auth: false,
    handle: ({ query }) => findAirportLounges(parseQuery(loungesQuery, query)),
  },
  cardRoute('GET', '/lounge-membership', membershipOf),
  // Plays the card issuer.
  {
    host: 'partner',
    method: 'POST',
    path: '/lounges/cardholder',
    testOnly: true,
    body: cardholder,
    handle: holdMorvaneCard,
  },
];
