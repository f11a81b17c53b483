import type { CardTransaction } from '@core/features/zelk-card/types';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { disputeFlowOf, disputes } from '../activity/disputes.ts';
import { cardBalanceOf, isSettled } from '../books/balances.ts';
import { cardPointsFor } from '../books/earning.ts';
import { REGULARS } from '../books/regulars.ts';
import { charge } from '../books/transactions.ts';
import type { Entry } from '../books/types.ts';
import { centsOfPoints, pointsForCents } from '../loyalty/rates.ts';
import { coverFailedDebits } from '../rent/failed-debits.ts';
import { type CardLine, cardLinesOf, money } from './account.ts';
import { findPurchasers } from './authorized-users.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { creditAccountsOf, issueCard } from './cards.ts';

const PAGE_SIZE = 40;
const MIN_POINTS = 1000;

function typeOf({ entry, cents }: CardLine): string {
  if (cents > 0) return 'PURCHASE';
  return entry.category === 'PAYMENT' ? 'PAYMENT' : 'CREDIT';
}

function shownTransaction(
  world: World,
  line: CardLine,
  refunds: Entry[],
  payoffs: Map<string | undefined, Entry>,
  /** Absent for the card's owner. */
  purchaser?: string,
): CardTransaction {
  const { entry, cents } = line;
  const isPurchase = cents > 0;
  const isUnsettled = isPurchase && !isSettled(world, entry);
  const payoff = payoffs.get(entry.id);
  const isDisputed = entry.id in disputes(world);
  const ownRefunds = refunds.filter(({ refundOf }) => refundOf === entry.id);
  /** What no refund has taken back. */
  const earned = (name: 'points' | 'zelkCashCents') =>
    isPurchase ? ownRefunds.reduce((left, { spent }) => left - (spent[name] ?? 0), entry.received[name] ?? 0) : 0;
  const [points, zelkCashCents] = [earned('points'), earned('zelkCashCents')];
  return {
    transactionId: entry.id,
    type: typeOf(line),
    status: isUnsettled ? 'PENDING' : 'SETTLED',
    amount: money(cents),
    merchant:
      isPurchase && entry.category !== 'PAYMENT'
        ? { name: entry.description, rawName: entry.description.toUpperCase(), category: entry.category }
        : undefined,
    description: entry.description,
    createdAt: entry.at,
    benefitsEligible: isPurchase,
    pointsPaymentEligible:
      isPurchase && entry.category !== 'PAYMENT' && !isUnsettled && !payoff && !isDisputed && ownRefunds.length === 0,
    isCoveredWithPoints: payoff?.spent.points !== undefined,
    isDisputed,
    benefits: [
      ...(points ? [{ name: 'Points earned', amount: points }] : []),
      ...(zelkCashCents
        ? [{ name: 'Zelk Cash', icon: 'money-regular', amount: zelkCashCents / 100, currencyCode: 'USD' }]
        : []),
    ],
    card: purchaser ? { nameOnCard: purchaser, auTransaction: true } : undefined,
  };
}

/** Pending ones first, then newest first. */
function transactionsOf(exchange: CardExchange): CardTransaction[] {
  const lines = cardLinesOf(exchange.world, exchange.memberId, exchange.account);
  const refunds = lines.flatMap(({ entry }) => (entry.refundOf ? entry : []));
  const refundedIds = new Set(refunds.map(({ refundOf }) => refundOf));
  const payoffs = new Map(
    lines.flatMap(({ entry }) => (entry.paysOff && !refundedIds.has(entry.id) ? [[entry.paysOff, entry]] : [])),
  );
  const purchasers = findPurchasers(exchange);
  const all = lines
    .reverse()
    .map((line) => shownTransaction(exchange.world, line, refunds, payoffs, purchasers.get(line.entry.id)));
  return [...all.filter(({ status }) => status === 'PENDING'), ...all.filter(({ status }) => status !== 'PENDING')];
}

function transactionOf(exchange: CardExchange, id = exchange.params.transactionId): CardTransaction {
  const found = transactionsOf(exchange).find(({ transactionId }) => transactionId === id);
  if (!found) throw decline('TRANSACTION_NOT_FOUND', 'We couldn’t find this transaction.', 404);
  return found;
}

/** A period's bounds end in "Z" but are clock times in the device's zone. */
function boundOf(query: URLSearchParams, name: string): number | undefined {
  const text = query.get(name);
  if (!text) return undefined;
  const written = Date.parse(text);
  if (Number.isNaN(written)) throw refuse({ status: 400, code: 'INVALID_PERIOD' });
  const clock = new Date(written).toLocaleString('sv-SE', { timeZone: query.get('timeZone') ?? 'America/New_York' });
  return written - (Date.parse(`${clock.replace(' ', 'T')}Z`) - written);
}

function listTransactions(exchange: CardExchange) {
  const { query } = exchange;
  const start = boundOf(query, 'start') ?? 0;
  const afterEnd = (boundOf(query, 'end') ?? Number.POSITIVE_INFINITY) + 1000;
  const all = transactionsOf(exchange).filter(
    ({ createdAt }) => Date.parse(createdAt) >= start && Date.parse(createdAt) < afterEnd,
  );
  const from = all.findIndex(({ transactionId }) => transactionId === query.get('after')) + 1;
  // The first page has every pending transaction, because the app shows their total.
  const pageEnd = Math.max(from + PAGE_SIZE, all.filter(({ status }) => status === 'PENDING').length);
  const transactions = all.slice(from, Number(query.get('limit')) || pageEnd);
  return {
    transactions,
    nextCursor: from + transactions.length < all.length ? transactions.at(-1)?.transactionId : undefined,
  };
}

const statementCredit = z.strictObject({
  pointAmount: z.int().positive(),
  idempotencyKey: z.string().min(1),
  useCase: z.literal('TRANSACTION_PWP').optional(),
  useCaseIdentifier: z.string().optional(),
});

function createStatementCredit(exchange: CardExchange<z.infer<typeof statementCredit>>) {
  const { world, memberId, account, body } = exchange;
  if (body.pointAmount < MIN_POINTS) throw decline('TOO_FEW_POINTS', 'Minimum of 1,000 points required');
  const covered = body.useCase && transactionOf(exchange, body.useCaseIdentifier ?? '');
  const cents = covered ? toCents(covered.amount.amount) : centsOfPoints(body.pointAmount, 'STATEMENT_CREDIT');
  if (covered && !covered.pointsPaymentEligible)
    throw decline('NOT_ELIGIBLE', 'This purchase can no longer be covered with points.');
  if (covered && body.pointAmount !== pointsForCents(cents, 'STATEMENT_CREDIT')) {
    throw decline('RATE_CHANGED', 'The points needed for this purchase have changed. Please try again.');
  }
  if (cents > cardBalanceOf(world, memberId, account.walletId))
    throw refuse({ status: 422, code: 'INVALID_PAYMENT_AMOUNT' });
  const { id } = charge(world, memberId, {
    description: covered ? `Covered with points: ${covered.description}` : 'Statement credit',
    category: 'REWARDS',
    tenders: { points: body.pointAmount },
    earn: { card: { id: account.walletId, cents } },
    paysOff: covered?.transactionId,
  });
  coverFailedDebits(world, memberId, { id: account.walletId, cents }, covered?.transactionId);
  const credit = { transactionId: id, pointAmount: body.pointAmount, amount: money(cents) };
  account.statementCredits = { ...account.statementCredits, [body.idempotencyKey]: credit };
  return credit;
}

const purchases = z.strictObject({ memberId: z.string(), count: z.int().min(0).max(2000) });

export const transactionRoutes: Route[] = [
  cardRoute('GET', '/transactions', listTransactions),
  cardRoute('GET', '/transactions/:transactionId', (exchange) => transactionOf(exchange)),
  cardRoute(
    'POST',
    '/transactions/:transactionId/problem',
    (exchange) => disputeFlowOf(exchange, transactionOf(exchange).transactionId),
    z.strictObject({}),
  ),
  cardRoute('GET', '/account/statement-credits', ({ account, query }) =>
    Object.entries(account.statementCredits ?? {}).flatMap(([key, credit]) =>
      key === query.get('idempotencyKey') ? [credit] : [],
    ),
  ),
  cardRoute('POST', '/account/statement-credits', createStatementCredit, statementCredit),
  {
    // Plays the card network: small purchases over the last four weeks, on a new card if the member has none.
    host: 'partner',
    method: 'POST',
    path: '/card-network/purchases',
    testOnly: true,
    body: purchases,
    handle: ({ world, now, body: { memberId, count } }: Exchange<z.infer<typeof purchases>>) => {
      const account = creditAccountsOf(world, memberId)[0] ?? issueCard(world, memberId, { cardProduct: 'SAPREL' });
      for (let left = count - 1; left >= 0; left--) {
        const regular = REGULARS[left % REGULARS.length];
        if (!regular) continue;
        const { typicalCents, ...place } = regular;
        const cents = Math.ceil(typicalCents / 20);
        const entry = charge(world, memberId, {
          ...place,
          totalCents: cents,
          tenders: { card: { id: account.walletId, cents } },
          earn: { points: cardPointsFor({ isZelkCard: true }, place.category, cents) },
        });
        entry.at = new Date(now().getTime() - (left / count) * 28 * DAY_MS).toISOString();
      }
      return { cardId: account.cards[0]?.cardId };
    },
  },
];
