import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { centsOfPoints } from '../loyalty/rates.ts';
import { lyftAccountOf, memberByPhone } from './lyft-account.ts';

const POINT_AMOUNTS = [1000, 2500, 5000, 10_000];

type Handle<Body> = (exchange: Exchange<Body>, memberId: string) => object;

/** A request of the simulated Lyft app, which is signed in with the phone number. */
const appRoute = <Extra extends z.ZodRawShape>(
  path: string,
  extra: Extra,
  handle: Handle<z.infer<z.ZodObject<Extra>>>,
): Route => ({
  host: 'partner',
  method: 'POST',
  path: `/lyft/${path}`,
  testOnly: true,
  body: z.strictObject({ phoneNumber: z.string(), ...extra }),
  handle(exchange: Exchange<z.infer<z.ZodObject<Extra>> & { phoneNumber: string }>) {
    const member = memberByPhone(exchange.world, exchange.body.phoneNumber);
    if (!member) throw refuse({ status: 404, code: 'UNKNOWN_ACCOUNT' });
    return handle(exchange, member.id);
  },
});

export const lyftAppRoutes: Route[] = [
  appRoute('account', {}, ({ world }, memberId) => ({ link: lyftAccountOf(world, memberId).link })),
  appRoute('links', { link: z.enum(['UNLINKED', 'LINKED']) }, ({ world, body }, memberId) => {
    lyftAccountOf(world, memberId).link = body.link;
    return {};
  }),
  appRoute('points', {}, ({ world }, memberId) => {
    const { points } = balancesOf(world, memberId);
    const amounts = POINT_AMOUNTS.filter((amount) => amount <= points);
    return {
      points,
      cashCents: lyftAccountOf(world, memberId).cashCents,
      offers: amounts.map((amount) => ({ points: amount, cents: centsOfPoints(amount, 'LYFT') })),
    };
  }),
  appRoute('conversions', { token: z.string(), points: z.int().positive() }, ({ world, body }, memberId) => {
    const account = lyftAccountOf(world, memberId);
    if (account.link !== 'LINKED') throw refuse({ status: 409, code: 'NOT_LINKED' });
    const { token, points } = body;
    if (!account.conversions[token]) {
      const cents = centsOfPoints(points, 'LYFT');
      charge(world, memberId, { description: 'Lyft Cash', category: 'REWARDS', tenders: { points } });
      account.conversions[token] = { points, cents };
      account.cashCents += cents;
    }
    return { ...account.conversions[token], cashCents: account.cashCents };
  }),
];
