import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { cardEntriesOf, paidCentsOf } from '../books/activity.ts';
import { booksOf, isSettled } from '../books/balances.ts';

const TOKEN_LIFE_MS = 15 * MINUTE_MS;
const REASONS = [
  'I don’t recognize this charge',
  'The amount is wrong',
  'I was charged twice',
  'I’m missing points',
] as const;

/** Good for the dispute page only. */
const tokens = piece('dispute-tokens', () => new Map<string, { memberId: string; expiresAt: number }>());
/** The member's reason, by transaction id. */
export const disputes = piece('disputes', (): Record<string, string> => ({}));

/** A charge that hasn't settled can't be disputed on the page yet, so the concierge takes the report. */
export function disputeFlowOf({ world, memberId, headers }: Exchange, entryId: string) {
  const entry = booksOf(world, memberId).entries.find(({ id }) => id === entryId);
  if (!entry?.spent.card || isSettled(world, entry)) {
    const webviewUrl = `http://${headers.host}/-/web/disputes/${entryId}`;
    return { disputeFlowType: 'WEBVIEW', disputeFlowData: { webviewUrl } };
  }
  const amount = (entry.spent.card.cents / 100).toFixed(2);
  const prefilledMessage = `I’d like to dispute a pending charge of $${amount} from ${entry.description}.`;
  return { disputeFlowType: 'CHATBOT', disputeFlowData: { prefilledMessage } };
}

function disputeFlow(exchange: Exchange) {
  const { world, memberId, params } = exchange;
  const entry = cardEntriesOf(world, memberId, Number(params.cardId)).find(({ id }) => id === params.transactionId);
  if (!entry) throw refuse({ status: 404, code: 'TRANSACTION_NOT_FOUND' });
  return disputeFlowOf(exchange, entry.id);
}

function issueToken({ world, memberId, now }: Exchange) {
  const accessToken = randomUUID();
  tokens(world).set(accessToken, { memberId, expiresAt: now().getTime() + TOKEN_LIFE_MS });
  return { accessToken };
}

const formBody = z.strictObject({ token: z.string(), reason: z.enum(REASONS).optional() });

function disputePage({ world, params, now, body: { token, reason } }: Exchange<z.infer<typeof formBody>>) {
  const holder = tokens(world).get(token);
  const isValid = holder && holder.expiresAt > now().getTime();
  const entry = isValid && booksOf(world, holder.memberId).entries.find(({ id }) => id === params.transactionId);
  if (!entry) return page('This page has expired', '<p>Close it and choose “Report a problem” again.</p>');

  if (reason) disputes(world)[entry.id] ??= reason;
  const charge = `<p>${escapeHtml(entry.description)} · $${(Math.abs(paidCentsOf(entry)) / 100).toFixed(2)}</p>`;
  if (disputes(world)[entry.id])
    return page('We’re looking into it', `${charge}<p>You’ll hear from us within 10 business days.</p>`);
  const choices = REASONS.map(
    (text) => `<button class="secondary" name="reason" value="${text}">${text}</button>`,
  ).join('');
  return page(
    'What went wrong?',
    `${charge}<form method="post"><input type="hidden" name="token" value="${escapeHtml(token)}">${choices}</form>`,
  );
}

export const disputeRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/card/:cardId/transactions/:transactionId/dispute-flow', handle: disputeFlow },
  { host: 'api', method: 'POST', path: '/card/disputes/token', handle: issueToken },
  { host: 'web', method: 'POST', path: '/disputes/:transactionId', body: formBody, handle: disputePage },
];
