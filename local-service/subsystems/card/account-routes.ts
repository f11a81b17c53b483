/*
 * Serves a member's card account over HTTP: reading cards, statements and offers, freezing a card,
 * and recording finished set-up steps. Routes made with `cardRoute` hand their handler a `card`
 * and an `account`, while the others work from the exchange itself. Handlers that change something
 * write straight to the shared card object, so the next read shows it. Balances and statements
 * aren't stored here but computed by account.ts when asked for.
 */
import type { CardAccountAttributes } from '@core/features/zelk-card/types';
import type { CardStatus } from '@core/features/zelk-card/vocabulary';
import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { accountSummaryOf, statementsOf } from './account.ts';
import { findApplicationHold } from './applications.ts';
import { cardArtRoute } from './art.ts';
import { cardsOf, sendInvitations } from './authorized-users.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { creditAccountsOf, shownCard } from './cards.ts';
import { productList } from './editions.ts';

/**
 * Strict, so a body with any key in it fails to parse.
 */
const nothing = z.strictObject({});
const userAction = z.strictObject({
  actionType: z.enum(['SETUP_PIN', 'KNOT_LINK_CARD', 'CONFIGURE_BANK_ACCOUNT', 'ADD_AUTHORIZED_USER']),
});

/**
 * Sets the status whatever it was before, so freezing a frozen card changes nothing.
 */
const setStatus =
  (status: CardStatus) =>
  ({ card }: CardExchange) => {
    card.cardStatus = status;
  };

/**
 * Who pays with other cards gets the offer as a slide among them. While an application is in review, the wallet's offer leads
 * to it.
 */
function attributesOf({ world, memberId }: Exchange): CardAccountAttributes {
  const isActiveCardholder = creditAccountsOf(world, memberId).length > 0;
  const hold = findApplicationHold(world, memberId);
  // Cardholders and declined applicants get no offer at all.
  if (isActiveCardholder || hold === 'DECLINED') return { isActiveCardholder, wallet: {}, upsellPlacements: [] };
  const hasOtherCards = accountsOf(world, memberId).wallet.creditCards.length > 0;
  const upsellPlacements = hasOtherCards ? ['GETTING_STARTED'] : ['GETTING_STARTED', 'WALLET'];
  // With another credit card and no hold, this gives `WALLET_UPSELL` and `GETTING_STARTED`. Any
  // other hold empties the placements but keeps the wallet's part.
  return {
    isActiveCardholder,
    wallet: hasOtherCards ? { cardTreatment: 'WALLET_UPSELL' } : { banner: 'UPSELL' },
    upsellPlacements: hold ? [] : upsellPlacements,
  };
}

export const accountRoutes: Route[] = [
  cardArtRoute,
  {
    host: 'api',
    method: 'GET',
    path: '/zelk-card/cards/account/attributes',
    handle: attributesOf,
  },
  {
    host: 'api',
    method: 'GET',
    path: '/zelk-card/cards/products',
    handle: productList,
  },
  {
    host: 'api',
    method: 'GET',
    path: '/zelk-card/cards',
    // Without `scope=ACCOUNT` the list has one card per account, its first. `slice` rather than an
    // index lets an account without cards add nothing.
    handle: ({ world, memberId, query }) =>
      creditAccountsOf(world, memberId)
        .flatMap((account) =>
          query.get('scope') === 'ACCOUNT' ? cardsOf({ world, memberId, account }) : account.cards.slice(0, 1),
        )
        .map(shownCard),
  },
  cardRoute('GET', '', ({ card }) => shownCard(card)),
  cardRoute('POST', '/freeze', setStatus('FROZEN'), nothing),
  cardRoute('POST', '/unfreeze', setStatus('ACTIVE'), nothing),
  cardRoute('GET', '/account', ({ world, memberId, account }) => accountSummaryOf(world, memberId, account)),
  cardRoute('GET', '/account/statements', ({ world, memberId, account, query }) =>
    statementsOf(world, memberId, account).filter(
      ({ startDate, endDate }) =>
        endDate >= (query.get('startDate') ?? '') && startDate <= (query.get('endDate') ?? startDate),
    ),
  ),
  cardRoute('GET', '/user-actions', ({ card }) =>
    card.userActions.map((actionType) => ({ cardId: card.cardId, actionType })),
  ),
  cardRoute(
    'POST',
    '/user-actions',
    (exchange) => {
      const { card, body } = exchange;
      // Invitations drafted during set-up go out when that step is finished.
      if (body.actionType === 'ADD_AUTHORIZED_USER') sendInvitations(exchange);
      // The set keeps the first occurrence, so a step that is reported twice stays listed once, in
      // its old place.
      card.userActions = [...new Set([...card.userActions, body.actionType])];
    },
    userAction,
  ),
];
