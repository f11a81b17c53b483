/*
 * Activates a card once its holder types its security code or taps it. For a typed code the card
 * comes with the exchange, while a tap has to be matched to the member first and then to one of
 * their cards. Both ways set `isActivated` on the shared card object and answer with its id.
 */
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { takeTap } from '../identity/smart-cards.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { creditAccountsOf } from './cards.ts';
import { securityCodeOf } from './secrets.ts';

const tap = z.strictObject({ activationCode: z.string().min(1) });
const typedCode = z.object({ cvc: z.string() });

function checkPrimaryCard({ account, card }: CardExchange) {
  // The account's first card counts as the primary one. An authorized user's card waits for it,
  // and an owner's passes at once.
  if (card.role === 'OWNER' || account.cards[0]?.isActivated) return;
  throw decline(
    'PRIMARY_CARD_NOT_ACTIVE',
    'The account owner needs to activate their card before you can activate this one.',
  );
}

/** Reached only through the vault. */
export function activateWithSecurityCode(exchange: CardExchange) {
  const { card, body } = exchange;
  checkPrimaryCard(exchange);
  // A body without a usable `cvc` gives `undefined` here and gets the same answer as a wrong code.
  if (typedCode.safeParse(body).data?.cvc !== securityCodeOf(card.cardId)) {
    throw decline('INVALID_CVC', 'Invalid CVC. Please try again.', 400);
  }
  card.isActivated = true;
  return { cardId: card.cardId };
}

function activateByTap(exchange: Exchange<z.infer<typeof tap>>) {
  const { world, memberId, body } = exchange;
  if (takeTap(exchange, body.activationCode) !== memberId)
    throw decline('WRONG_CARD', 'This card belongs to another account.');
  const card = creditAccountsOf(world, memberId)
    .flatMap(({ cards }) => cards)
    .find(({ isActivated }) => !isActivated);
  if (!card) throw decline('ALREADY_ACTIVE', 'This card is already active.', 409);
  card.isActivated = true;
  return { cardId: card.cardId };
}

export const activationRoutes: Route[] = [
  cardRoute('GET', '/activation-check', checkPrimaryCard),
  { host: 'api', method: 'POST', path: '/zelk-card/cards/activations', body: tap, handle: activateByTap },
];
