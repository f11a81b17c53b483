import { z } from 'zod';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { hasMortgage } from '../bill-pay/homes.ts';
import { balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { centsOfPoints } from '../loyalty/rates.ts';

const MIN_POINTS = 1000;

interface Purchase {
  memberId: string;
  idempotencyKey: string;
  points: number;
}

const purchases = piece('rent-credit-purchases', (): Purchase[] => []);

const totalOf = ({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>) => ({
  totalValue: balancesOf(world, memberId).rentCreditCents / 100,
});

function purchase(exchange: Exchange<{ points: number }>) {
  const { world, memberId, headers, body } = exchange;
  const { points } = body;
  const cents = centsOfPoints(points, 'RENT_CREDIT');
  charge(world, memberId, {
    description: hasMortgage(exchange) ? 'Payment credit' : 'Rent credit',
    category: 'REWARDS',
    totalCents: cents,
    tenders: { points },
    earn: { rentCreditCents: cents },
  });
  purchases(world).push({ memberId, idempotencyKey: idempotencyKeyOf(headers, body), points });
  return { points, ...totalOf({ world, memberId }) };
}

const findByKey = ({ world, memberId, query }: Exchange) =>
  purchases(world).filter((made) => made.memberId === memberId && made.idempotencyKey === query.get('idempotencyKey'));

export const creditRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/loyalty/credits/rent', handle: totalOf },
  { host: 'api', method: 'GET', path: '/loyalty/credits/rent/purchases', handle: findByKey },
  {
    host: 'api',
    method: 'POST',
    path: '/loyalty/credits/rent/purchase',
    body: z.strictObject({ points: z.int().min(MIN_POINTS) }),
    handle: purchase,
  },
];
