import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { hasMortgage } from '../bill-pay/homes.ts';
import { balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { centsOfPoints } from '../loyalty/rates.ts';

const MIN_POINTS = 1000;

const totalOf = ({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>) => ({
  totalValue: balancesOf(world, memberId).rentCreditCents / 100,
});

function purchase(exchange: Exchange<{ points: number }>) {
  const { world, memberId } = exchange;
  const { points } = exchange.body;
  const cents = centsOfPoints(points, 'RENT_CREDIT');
  charge(world, memberId, {
    description: hasMortgage(exchange) ? 'Payment credit' : 'Rent credit',
    category: 'REWARDS',
    totalCents: cents,
    tenders: { points },
    earn: { rentCreditCents: cents },
  });
  return { points, ...totalOf({ world, memberId }) };
}

export const creditRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/loyalty/credits/rent', handle: totalOf },
  {
    host: 'api',
    method: 'POST',
    path: '/loyalty/credits/rent/purchase',
    body: z.strictObject({ points: z.int().min(MIN_POINTS) }),
    handle: purchase,
  },
];
