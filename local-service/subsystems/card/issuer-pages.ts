/** The issuer's own web pages, for the PIN and for disputes. Both end by posting "cardless_exit" to the app. */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { escapeHtml, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { cardOf } from './cards.ts';
import { transactionOf } from './transactions.ts';

const ISSUER = { name: 'Cardless', hue: 265 };
const SESSION_MS = 15 * 60 * 1000;
const REASONS = [
  'I don’t recognize this charge',
  'I was charged the wrong amount',
  'I was charged twice',
  'I never got what I paid for',
];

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
const disputeForm = z.strictObject({ token: z.string(), reason: z.enum(REASONS).optional() });

function savePin(exchange: Exchange<z.infer<typeof pinForm>>) {
  const { card, body } = signedIn(exchange, exchange.params.token);
  if (!/^\d{4}$/.test(body.secret)) return pinPage('Enter four digits.');
  if (body.secret !== body.repeatedSecret) return pinPage('The PINs don’t match.');
  card.userActions = [...new Set([...card.userActions, 'SETUP_PIN' as const])];
  return partnerPage(ISSUER, 'Your PIN is set', `<p>It works right away.</p>${DONE}`);
}

function disputePage(exchange: Exchange<z.infer<typeof disputeForm>>) {
  const { token, reason } = exchange.body;
  const own = signedIn(exchange, token);
  const { transactionId, description, amount, isDisputed } = transactionOf(own);
  if (reason && !isDisputed) own.account.disputedIds.push(transactionId);
  if (reason || isDisputed) {
    return partnerPage(
      ISSUER,
      'We’re looking into it',
      `<p>We’ll email you an update within 10 business days.</p>${DONE}`,
    );
  }
  const choices = REASONS.map(
    (text) => `<button class="secondary" name="reason" value="${text}">${text}</button>`,
  ).join('');
  return partnerPage(
    ISSUER,
    'What went wrong?',
    `<p>${escapeHtml(description)}, $${amount.amount.toFixed(2)}. Choose a reason to open a dispute.</p>
<form method="post"><input type="hidden" name="token" value="${escapeHtml(token)}">${choices}</form>`,
  );
}

function startDispute(exchange: CardExchange) {
  const { transactionId, type, description } = transactionOf(exchange);
  return type === 'PURCHASE'
    ? { disputeFlowType: 'WEBVIEW', disputeFlowData: { webviewUrl: pageUrl(exchange, `/disputes/${transactionId}`) } }
    : {
        disputeFlowType: 'CHATBOT',
        disputeFlowData: { prefilledMessage: `I have a question about “${description}” on my card.` },
      };
}

export const issuerPageRoutes: Route[] = [
  cardRoute(
    'POST',
    '/pin-session',
    (exchange) => ({ url: pageUrl(exchange, `/pin/${startSession(exchange)}`) }),
    nothing,
  ),
  cardRoute('POST', '/transactions/:transactionId/problem', startDispute, nothing),
  {
    host: 'api',
    method: 'POST',
    path: '/zelk-card/issuer-token',
    body: nothing,
    handle: (exchange) => ({ accessToken: startSession(exchange) }),
  },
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
  {
    host: 'partner',
    method: 'POST',
    path: '/card-issuer/cards/:cardId/disputes/:transactionId',
    body: disputeForm,
    handle: disputePage,
  },
];
