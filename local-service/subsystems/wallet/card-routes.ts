import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { factsOf, walletOf } from './records.ts';

const earnings = z.strictObject({
  cardToken: z.string().min(1),
  cardLastFour: z.string().length(4),
  cardNickname: z.string(),
});
const membership = z.strictObject({ isMembershipLinked: z.boolean() });

const notFound = () => refuse({ status: 404, code: 'CARD_NOT_FOUND' });

export const cardRoutes: Route[] = [
  {
    host: 'api',
    method: 'DELETE',
    path: '/wallet/cards/:cardId',
    handle: (exchange) => {
      const wallet = walletOf(exchange);
      const card = wallet.creditCards.find(({ id }) => String(id) === exchange.params.cardId);
      if (!card) throw notFound();
      if (card.isZelkCard) throw refuse({ status: 409, code: 'CARD_NOT_REMOVABLE' });
      wallet.creditCards = wallet.creditCards.filter((known) => known !== card);
      factsOf(exchange).removedCards.push(card);
    },
  },
  {
    host: 'api',
    method: 'DELETE',
    path: '/wallet/prefetched-cards/:cardId',
    handle: (exchange) => {
      const wallet = walletOf(exchange);
      const rest = wallet.preFetchedCreditCards.filter(({ id }) => String(id) !== exchange.params.cardId);
      if (rest.length === wallet.preFetchedCreditCards.length) throw notFound();
      wallet.preFetchedCreditCards = rest;
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/wallet/cards/earnings',
    body: earnings,
    handle: (exchange: Exchange<z.infer<typeof earnings>>) => {
      const card = walletOf(exchange).creditCards.find(({ cardNumber }) => cardNumber === exchange.body.cardToken);
      if (!card) throw notFound();
      card.earnsElsewhere = false;
    },
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/wallet/cards/:cardUuid/membership',
    body: membership,
    handle: (exchange: Exchange<z.infer<typeof membership>>) => {
      const card = walletOf(exchange).creditCards.find(({ uuid }) => uuid === exchange.params.cardUuid);
      if (!card) throw notFound();
      card.isMembershipLinked = exchange.body.isMembershipLinked;
    },
  },
];
