/*
 * Serves a member's credit score, its six-month history and an estimate of what rent reporting
 * could add. Both routes get the score through the same check, so switching off credit education
 * closes them together. The scores are fixed lists, while their dates are worked out from the
 * world's current day and so move along with it.
 */
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { accountOf } from '../account/world.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';

const SCORES: Record<string, number[]> = {
  [ADA_ID]: [709, 714, 712, 723, 731, 742],
  [BEN_ID]: [661, 658, 664, 668, 667, 673],
  [CORA_ID]: [801, 804, 798, 806, 809, 812],
  [DEV_ID]: [632, 640, 638, 645, 651, 654],
};
/**
 * Used for every member without a list of their own.
 */
const SHORT_HISTORY_SCORES = [676, 676, 679, 681, 680, 684];

/** The last six months, oldest first. */
export const creditScoresOf = (memberId: string) => SCORES[memberId] ?? SHORT_HISTORY_SCORES;

const EXCEPTIONAL_SCORE = 800;
const HIGH_SCORE = 720;

const RECOMMENDATIONS = [
  {
    actionCategory: 'Lower your card balances',
    externalMessage: 'Using less than 30% of your available credit can help your score. Less than 10% is even better.',
  },
  {
    actionCategory: 'Keep older accounts open',
    externalMessage: 'Your accounts are fairly new. A longer credit history usually means a higher score.',
  },
  {
    actionCategory: 'Space out new applications',
    externalMessage: 'Each application for credit can lower your score by a few points for up to a year.',
  },
];

function scoresOf({ world, memberId }: Exchange) {
  // Comes before the scores are read, so a member who opted out gets a 403 from either route.
  if (accountOf(world, memberId).switchedOff.includes('CREDIT_EDUCATION')) {
    throw refuse({ status: 403, code: 'FEATURE_NOT_SUBSCRIBED' });
  }
  const scores = creditScoresOf(memberId);
  return { scores, score: scores.at(-1) ?? 0 };
}

export const scoreRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/experian/get-credit-score',
    body: z.strictObject({}),
    handle: (exchange) => {
      const { scores, score } = scoresOf(exchange);
      // Gives the first day of a month. With six scores, index 0 falls five months back and index
      // 5 in the current month, the same date as updatedOn.
      const monthStart = (monthsAgo: number) => dayInMonth(todayOf(exchange.world), -monthsAgo, 1);
      return {
        score,
        updatedOn: monthStart(0),
        history: scores.map((value, index) => ({ date: monthStart(scores.length - 1 - index), score: value })),
        negativeReasonCodes: score >= EXCEPTIONAL_SCORE ? [] : RECOMMENDATIONS,
      };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/experian/simulation/rental',
    handle: (exchange) => {
      const { score } = scoresOf(exchange);
      // A high score has less room to grow: 742 becomes 748, while 673 becomes 697. A score of
      // exactly 720 gets the smaller step.
      return { currentScore: score, simulatedScore: score + (score >= HIGH_SCORE ? 6 : 24) };
    },
  },
];
