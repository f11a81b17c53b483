import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { partnerAccountsOf } from './accounts.ts';
import { UNITED } from './partners.ts';

/** A card whose number starts with this is a United card, such as 4147 2000 0000 0002. */
export const UNITED_CARD_BIN = '414720';

const cardBody = z.strictObject({ cardId: z.string() });
const linkBody = cardBody.extend({ loyaltyId: z.string() });

function loyaltyIdsFor(exchange: Exchange<z.infer<typeof cardBody>>) {
  const { creditCards } = accountsOf(exchange.world, exchange.memberId).wallet;
  const card = creditCards.find(({ uuid }) => uuid === exchange.body.cardId);
  if (card?.cardProduct !== 'UNITED_CARD') throw refuse({ status: 404, code: 'CARD_NOT_FOUND' });
  return partnerAccountsOf(exchange).cardLoyaltyIds;
}

/** The number is known when the member has linked United for transfers. */
function discover(exchange: Exchange<z.infer<typeof cardBody>>) {
  const { cardId } = exchange.body;
  const ids = loyaltyIdsFor(exchange);
  if (ids[cardId] === null) return { found: false, hasOptedOut: true };
  const known = ids[cardId] ?? partnerAccountsOf(exchange).memberships[UNITED]?.memberId;
  if (known) ids[cardId] = known;
  return { found: Boolean(known) };
}

function link(exchange: Exchange<z.infer<typeof linkBody>>) {
  const { cardId, loyaltyId } = exchange.body;
  const ids = loyaltyIdsFor(exchange);
  if (!/^[A-Z0-9]{8,11}$/i.test(loyaltyId)) throw decline('INVALID_LOYALTY_ID', 'That number isn’t valid.');
  ids[cardId] = loyaltyId.toUpperCase();
  return { success: true };
}

function optOut(exchange: Exchange<z.infer<typeof cardBody>>) {
  loyaltyIdsFor(exchange)[exchange.body.cardId] = null;
}

export const partnerCardRoutes: Route[] = [
  { host: 'api', method: 'POST', path: '/loyalty/partners/UNITED/discover', body: cardBody, handle: discover },
  { host: 'api', method: 'POST', path: '/loyalty/partners/UNITED/link', body: linkBody, handle: link },
  { host: 'api', method: 'POST', path: '/loyalty/partners/UNITED/opt-out', body: cardBody, handle: optOut },
];
