/** @jest-environment node */
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { scheduledPaymentsOf } from '../account/scheduled-payments.ts';
import { booksOf } from '../books/balances.ts';
import { ADA_ID, CORA_ID } from '../start/members.ts';
import { requireClub } from './clubs.ts';
import { chargeGymDues } from './dues.ts';
import { gymAccountOf, memberDetailsOf } from './membership.ts';
import { priceOf } from './plans.ts';
import { gymRoutes } from './routes.ts';

test('a sign-up is charged at the price that the member saw, or refused, and its dues each month after', () => {
  let now = new Date('2027-01-10T15:00:00Z');
  const world = new World(() => now);
  const order = { facilityId: 'equinox', planId: 'all-access', startDate: '2027-01-15' };
  const cents = priceOf(requireClub(order.facilityId), order.planId, order.startDate)?.totalCents ?? 0;
  const paymentMethod = { paymentType: 'CREDIT_CARD', paymentMethodId: '2101' };
  const join = (totalDueToday: number) =>
    gymRoutes
      .find(({ method, path }) => method === 'POST' && path === '/equinox/member')
      ?.handle({ world, memberId: ADA_ID, body: { ...order, paymentMethod, totalDueToday } } as Exchange<never>);

  const before = booksOf(world, ADA_ID).entries.length;
  expect(() => join((cents - 1) / 100)).toThrow('The price has changed.');
  expect([booksOf(world, ADA_ID).entries.length, gymAccountOf(world, ADA_ID).linkStatus]).toEqual([before, 'NO_USER']);
  join(cents / 100);
  expect(booksOf(world, ADA_ID).entries.at(-1)).toMatchObject({ totalCents: cents });

  const [dues] = scheduledPaymentsOf(world, ADA_ID).filter(({ title }) => title.endsWith('dues'));
  expect(dues).toMatchObject({ date: '2027-02-01', cardId: 2101, isOutside: true });
  now = new Date('2027-03-02T15:00:00Z');
  chargeGymDues(world);
  const charged = booksOf(world, ADA_ID).entries.filter(({ description }) => description === dues?.title);
  expect(charged.map(({ at, totalCents }) => [at.slice(0, 10), totalCents])).toEqual([
    ['2027-02-01', dues?.amountCents],
    ['2027-03-01', dues?.amountCents],
  ]);
});

test.each([
  ['2027-02-01T15:00:00Z', 1],
  ['2027-02-20T15:00:00Z', 7],
])('on %s, a member has checked in no more often this month than it has had days', (now, count) => {
  expect(memberDetailsOf(new World(() => new Date(now)), CORA_ID).checkIns?.count).toBe(count);
});
