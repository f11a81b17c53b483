import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { accountToPay } from './pay.ts';
import { centsOfPoints, POINT_VALUE, pointsOf } from './points.ts';

const LEAST_POINTS = 1000;

const totalOf = (exchange: Pick<Exchange, 'world' | 'memberId' | 'now'>) => ({
  totalValue: accountToPay(exchange).rentCreditCents / 100,
});

/** What points are worth in rent, and how many an amount costs. */
function convert({ query }: Exchange) {
  const [points, dollars] = [query.get('pointAmount'), query.get('dollarAmount')];
  if (points !== null) {
    const value = centsOfPoints(Number(points)) / 100;
    return { pointsValue: value, defaultPointsValue: value };
  }
  const needed = Math.ceil(Number(dollars) / POINT_VALUE - 1e-6);
  return { pointsAmount: needed, defaultPointsAmount: needed };
}

export const creditRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/loyalty/credits/rent', handle: totalOf },
  {
    host: 'api',
    method: 'POST',
    path: '/loyalty/credits/rent/purchase',
    body: z.strictObject({ points: z.int().min(LEAST_POINTS) }),
    handle: (exchange: Exchange<{ points: number }>) => {
      const { points } = exchange.body;
      const balance = pointsOf(exchange.world, exchange.memberId);
      if (points > balance.availablePoints) {
        throw refuse({
          status: 422,
          code: 'INSUFFICIENT_POINTS',
          message: 'You have fewer points than that.',
          humanReadableMessage: true,
        });
      }
      balance.availablePoints -= points;
      accountToPay(exchange).rentCreditCents += centsOfPoints(points);
      return { points, ...totalOf(exchange) };
    },
  },
  { host: 'api', method: 'GET', path: '/loyalty/points/conversion', handle: convert },
];
