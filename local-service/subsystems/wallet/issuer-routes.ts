import { randomUUID } from 'node:crypto';
import type { BrowserData } from '@core/features/wallet/card-linking';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { factsOf, walletOf } from './records.ts';

/** One 3-D Secure check of a card. */
interface Check {
  transactionId: string;
  cardId: number;
  /** What the issuer made of the device; it asks the member when it heard nothing. */
  verdict?: 'trusted' | 'challenge' | 'retry' | 'refused';
  /** The member's answer on the issuer's page. */
  isApproved?: boolean;
}

const checks = piece('card-checks', (): Check[] => []);

const addressOf = ({ headers }: Pick<Exchange, 'headers'>, path: string) =>
  `${headers['x-forwarded-proto'] ?? 'http'}://${headers.host}/-/partner/card-issuer${path}`;

export function startCheck(exchange: Exchange, cardId: number) {
  const transactionId = randomUUID();
  checks(exchange.world).push({ transactionId, cardId });
  return { transactionId, methodUrl: addressOf(exchange, `/devices/${transactionId}`) };
}

function checkOf(exchange: Pick<Exchange, 'world' | 'params'>): Check {
  const found = checks(exchange.world).findLast(
    ({ cardId, transactionId }) =>
      String(cardId) === exchange.params.cardId || transactionId === exchange.params.transactionId,
  );
  if (!found) throw refuse({ status: 404, code: 'CHECK_NOT_FOUND' });
  return found;
}

function enroll(exchange: Pick<Exchange, 'world' | 'memberId'>, cardId: number) {
  const facts = factsOf(exchange);
  const card = facts.pendingCards.find(({ id }) => id === cardId);
  if (!card) throw refuse({ status: 404, code: 'CARD_NOT_FOUND' });
  facts.pendingCards = facts.pendingCards.filter((pending) => pending !== card);
  walletOf(exchange).creditCards.push(card);
}

const browserData = z.strictObject({
  fingerprintStatus: z.string(),
  challengeWindowSize: z.literal('05'),
  browserAcceptHeader: z.string(),
  browserColorDepth: z.union([z.literal(24), z.literal(32)]),
  browserJavaEnabled: z.literal(false),
  browserLanguage: z.string(),
  browserScreenHeight: z.number().positive(),
  browserScreenWidth: z.number().positive(),
  browserTZ: z.int(),
  browserUserAgent: z.string().min(1),
});

const ISSUER = { name: 'Card issuer', hue: 245 };

const challengeForm = (transactionId: string, address: string) => `<p>Zelk wants to add your card to a wallet.</p>
<button data-approved="true">Yes, add my card</button><button class="secondary" data-approved="false">No, this isn’t me</button>
<script>for (const button of document.querySelectorAll('button')) button.onclick = async () => {
  await fetch(${JSON.stringify(address)}, { method: 'PUT', headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ transactionId: ${JSON.stringify(transactionId)}, isApproved: button.dataset.approved === 'true' }) });
  (window.ReactNativeWebView ?? { postMessage: (text) => parent.postMessage(text, '*') }).postMessage('three-ds:ended');
};</script>`;

const verdict = z.strictObject({ verdict: z.enum(['trusted', 'challenge', 'retry', 'refused']) });
const answered = z.strictObject({ transactionId: z.string(), isApproved: z.boolean() });
const form = z.strictObject({ creq: z.string() });

export const issuerRoutes: Route[] = [
  {
    host: 'api',
    method: 'PUT',
    path: '/payment/third-party-card/:cardId/verification',
    body: browserData,
    handle: (exchange: Exchange<BrowserData>) => {
      const check = checkOf(exchange);
      const finished = (status: string) => ({ fingerprintAuth: { status, params: {} } });
      if (check.verdict === 'retry') return finished('AUTH_FAILED_CAN_RETRY');
      if (check.verdict === 'refused') return finished('AUTH_FAILED');
      if (check.verdict === 'trusted') {
        enroll(exchange, check.cardId);
        return finished('AUTHENTICATED');
      }
      const params = { acsUrl: addressOf(exchange, '/challenge'), encodedCReq: btoa(check.transactionId) };
      return { fingerprintAuth: { status: 'CHALLENGE_REQUIRED', params } };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/payment/third-party-card/:cardId/verification',
    handle: (exchange) => {
      const check = checkOf(exchange);
      if (check.isApproved) return enroll(exchange, check.cardId);
      throw decline('AUTH_FAILED', 'Your card issuer couldn’t verify this card.', 403);
    },
  },
  {
    // The issuers' side: what they make of a device, the page on which they ask the member, and the answer.
    host: 'partner',
    method: 'PUT',
    path: '/card-issuer/devices/:transactionId',
    testOnly: true,
    body: verdict,
    handle: (exchange: Exchange<z.infer<typeof verdict>>) => {
      checkOf(exchange).verdict = exchange.body.verdict;
    },
  },
  {
    host: 'partner',
    method: 'POST',
    path: '/card-issuer/challenge',
    body: form,
    handle: (exchange: Exchange<z.infer<typeof form>>) => {
      // The page's script gets the stored id, never text from the request.
      const { transactionId } = checkOf({ world: exchange.world, params: { transactionId: atob(exchange.body.creq) } });
      return partnerPage(ISSUER, 'Is this you?', challengeForm(transactionId, addressOf(exchange, '/challenge')));
    },
  },
  {
    host: 'partner',
    method: 'PUT',
    path: '/card-issuer/challenge',
    body: answered,
    handle: ({ world, body }: Exchange<z.infer<typeof answered>>) => {
      checkOf({ world, params: { transactionId: body.transactionId } }).isApproved = body.isApproved;
    },
  },
];
