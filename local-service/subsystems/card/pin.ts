/** The issuer's PIN page. It ends by posting "cardless_exit" to the app; the PIN itself is never kept. */

import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import { partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { cardOf } from './cards.ts';

const ISSUER = { name: 'Cardless', hue: 265 };
const SESSION_MS = 15 * MINUTE_MS;

const sessions = piece('card-issuer-sessions', () => new Map<string, { memberId: string; expiresAt: number }>());

function startSession({ world, memberId, now }: Exchange): string {
  const token = randomUUID();
  sessions(world).set(token, { memberId, expiresAt: now().getTime() + SESSION_MS });
  return token;
}

function signedIn<Body>(exchange: Exchange<Body>, token = ''): CardExchange<Body> {
  const session = sessions(exchange.world).get(token);
  if (!session || session.expiresAt < exchange.now().getTime()) throw refuse({ status: 403, code: 'SESSION_EXPIRED' });
  const own = { ...exchange, memberId: session.memberId };
  return { ...own, ...cardOf(own) };
}

const pageUrl = ({ headers, card }: CardExchange, path: string) =>
  `${headers['x-forwarded-proto'] ?? 'http'}://${headers.host}/-/partner/card-issuer/cards/${card.cardId}${path}`;

const DONE = `<button onclick="(window.ReactNativeWebView ?? { postMessage: (text) => parent.postMessage(text, '*') }).postMessage('cardless_exit')">Done</button>`;

const pinField = (name: string, label: string) =>
  `<label>${label}<input name="${name}" type="password" inputmode="numeric" maxlength="4" autocomplete="off" required></label>`;

const pinPage = (problem = '') =>
  partnerPage(
    ISSUER,
    'Choose your PIN',
    `<p>You’ll use these four digits at ATMs and some checkouts abroad.</p>
<form method="post">${pinField('secret', 'New PIN')}${pinField('repeatedSecret', 'Confirm PIN')}
${problem && `<p role="alert">${problem}</p>`}<button>Save PIN</button></form>`,
  );

const nothing = z.strictObject({});
// The request log masks fields with these names.
const pinForm = z.strictObject({ secret: z.string(), repeatedSecret: z.string() });

function savePin(exchange: Exchange<z.infer<typeof pinForm>>) {
  const { card, body } = signedIn(exchange, exchange.params.token);
  if (!/^\d{4}$/.test(body.secret)) return pinPage('Enter four digits.');
  if (body.secret !== body.repeatedSecret) return pinPage('The PINs don’t match.');
  card.userActions = [...new Set([...card.userActions, 'SETUP_PIN' as const])];
  return partnerPage(ISSUER, 'Your PIN is set', `<p>It works right away.</p>${DONE}`);
}

export const pinRoutes: Route[] = [
  cardRoute(
    'POST',
    '/pin-session',
    (exchange) => ({ url: pageUrl(exchange, `/pin/${startSession(exchange)}`) }),
    nothing,
  ),
  {
    host: 'partner',
    method: 'GET',
    path: '/card-issuer/cards/:cardId/pin/:token',
    handle: (exchange) => {
      signedIn(exchange, exchange.params.token);
      return pinPage();
    },
  },
  { host: 'partner', method: 'POST', path: '/card-issuer/cards/:cardId/pin/:token', body: pinForm, handle: savePin },
];
