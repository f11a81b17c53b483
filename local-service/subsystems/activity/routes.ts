import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { activityOf, paidCentsOf, rowsOf, toActivityEntry } from '../books/activity.ts';
import { booksOf } from '../books/balances.ts';
import { award } from '../books/transactions.ts';
import { parse } from '../loyalty/routes.ts';
import { disputeRoutes, disputes } from './disputes.ts';
import { spendInsightsOf } from './insights.ts';

const feedQuery = z.strictObject({
  activitySource: z.array(z.enum(['POINTS', 'CARD_TRANSACTIONS', 'CREDITS'])).min(1),
  limit: z.coerce.number().int().min(1).max(100),
  from: z.iso.datetime().optional(),
  to: z.iso.datetime().optional(),
  after: z.string().optional(),
});

/** Pages by the last entry's id, so that a new entry at the top doesn't repeat a row. */
function feed({ world, memberId, query }: Exchange) {
  const request = { ...Object.fromEntries(query), activitySource: query.getAll('activitySource') };
  const { activitySource, limit, from = '', to, after } = parse(feedQuery, request);
  const all = activityOf(world, memberId, activitySource).filter(
    ({ datetime }) => datetime >= from && (!to || datetime < to),
  );
  const start = all.findIndex(({ uuid }) => uuid === after) + 1;
  // A list of credits alone states the credit as the amount; this feed always states what was paid.
  const rows = booksOf(world, memberId).entries.flatMap(rowsOf);
  const paid = new Map(rows.map((entry) => [entry.id, paidCentsOf(entry) / 100]));
  const entries = all.slice(start, start + limit).map((row) => ({ ...row, transactionAmount: paid.get(row.uuid) }));
  return { entries, nextCursor: start + limit < all.length ? entries.at(-1)?.uuid : undefined };
}

function details({ world, memberId, params }: Exchange) {
  const entry = booksOf(world, memberId)
    .entries.flatMap(rowsOf)
    .find(({ id }) => id === params.id);
  if (!entry) throw refuse({ status: 404, code: 'TRANSACTION_NOT_FOUND' });
  return { ...toActivityEntry(world, entry), isDisputed: entry.id in disputes(world) };
}

const insightsQuery = z.strictObject({
  months: z.coerce.number().int().min(1).max(24),
  includeHousing: z.stringbool(),
});

export const activityRoutes: Route[] = [
  ...disputeRoutes,
  { host: 'api', method: 'GET', path: '/loyalty/activity', handle: feed },
  { host: 'api', method: 'GET', path: '/loyalty/activity/:id', handle: details },
  {
    host: 'api',
    method: 'GET',
    path: '/loyalty/spend-insights',
    handle: ({ world, memberId, query }) =>
      spendInsightsOf(world, memberId, parse(insightsQuery, Object.fromEntries(query))),
  },
  {
    // A long history for the benchmark. The newest entry is "Bonus no. 1".
    host: 'web',
    method: 'POST',
    path: '/demo/activity',
    testOnly: true,
    body: z.strictObject({ memberId: z.string(), count: z.int().min(1).max(5000) }),
    handle({ world, body: { memberId, count } }: Exchange<{ memberId: string; count: number }>) {
      for (let number = count; number > 0; number--) award(world, memberId, `Bonus no. ${number}`, { points: 10 });
      return {};
    },
  },
];
