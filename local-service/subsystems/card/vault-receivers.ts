/*
 * Picks the handler for card data by the tail of its path, and hands it the exchange with the
 * card's own fields merged in.
 */
import type { Exchange } from '../../kit/types.ts';
import { activateWithSecurityCode } from './activation.ts';
import { lookUpInstitution } from './balance-transfers.ts';
import type { CardExchange } from './card-route.ts';
import { cardOf } from './cards.ts';

/** The paths under `/zelk-card/cards/:cardId/` that card data may reach through the vault. */
const RECEIVERS = new Map<string, (exchange: CardExchange) => unknown>([
  ['activate', activateWithSecurityCode],
  ['balance-transfers/lookup-institution', lookUpInstitution],
]);

export function cardReceiverOf(path: string) {
  // `zelk-card/cards/7/activate` gives '7' and 'activate'; for an unmatched path the function
  // returns undefined instead of a receiver.
  const [, cardId = '', rest = ''] = /^zelk-card\/cards\/([^/]+)\/(.+)$/.exec(path) ?? [];
  const receive = RECEIVERS.get(rest);
  return receive && ((exchange: Exchange) => receive({ ...exchange, ...cardOf({ ...exchange, params: { cardId } }) }));
}
