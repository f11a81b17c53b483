import type { ZodType } from 'zod';
import type { Exchange, Method, Route } from '../../kit/types.ts';
import { cardOf } from './cards.ts';

export type CardExchange<Body = unknown> = Exchange<Body> & ReturnType<typeof cardOf>;

/** A route under `/zelk-card/cards/:cardId`. It answers 404 unless the card is on one of the member's accounts. */
export const cardRoute = <Body = unknown>(
  method: Method,
  path: string,
  handle: (exchange: CardExchange<NoInfer<Body>>) => unknown,
  body?: ZodType<Body>,
): Route => ({
  host: 'api',
  method,
  path: `/zelk-card/cards/:cardId${path}`,
  body,
  handle: (exchange: Exchange<Body>) => handle({ ...exchange, ...cardOf(exchange) }),
});
