/** What members get by themselves for their status and for the points they've earned. */
import { DAY_MS } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { booksOf, membersWithBooks } from '../books/balances.ts';
import { award, grantCredit } from '../books/transactions.ts';
import type { Credit } from '../books/types.ts';
import { statusOf } from './record.ts';

interface StatusCredit {
  /** How many come in each period, from the lowest status to the highest. */
  counts: number[];
  periodDays: number;
  terms: Omit<Credit, 'id' | 'expiresAt'>;
}

const CREDITS: StatusCredit[] = [
  {
    counts: [0, 1, 1, 1],
    periodDays: 30,
    terms: { kind: 'FITNESS', description: 'Free fitness class', valueCents: 38_00, coversWholeItem: true },
  },
  {
    counts: [0, 0, 1, 1],
    periodDays: 365,
    terms: { kind: 'HOTEL', description: '$200 hotel credit', valueCents: 200_00 },
  },
  {
    counts: [0, 0, 1, 2],
    periodDays: 365,
    terms: { kind: 'BLADE', description: 'Free BLADE flight', valueCents: 195_00, coversWholeItem: true },
  },
];

const MILESTONES = [50_000, 75_000, 100_000];
const MILESTONE_REWARD = 'Milestone Reward';
const MILESTONE_CENTS = 100_00;

export function grantStatusRewards(world: World) {
  const now = world.now().getTime();
  for (const memberId of membersWithBooks(world)) {
    const { tierPoints, level } = statusOf(world, memberId);
    const countGiven = (name: string, since = 0) =>
      booksOf(world, memberId).entries.filter(({ description, at }) => description === name && Date.parse(at) > since)
        .length;

    for (const { counts, periodDays, terms } of CREDITS) {
      const period = periodDays * DAY_MS;
      const due = (counts[level.order - 1] ?? 0) - countGiven(terms.description, now - period);
      const expiresAt = new Date(now + period).toISOString();
      for (let left = due; left > 0; left--) grantCredit(world, memberId, { ...terms, expiresAt });
    }

    const passed = MILESTONES.filter((points) => tierPoints >= points).length;
    for (let left = passed - countGiven(MILESTONE_REWARD); left > 0; left--) {
      award(world, memberId, MILESTONE_REWARD, { zelkCashCents: MILESTONE_CENTS });
    }
  }
}
