/** @jest-environment node */
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { visitsOf } from '../dining/orders.ts';
import { BEN_ID, DEMO_MEMBERS } from '../start/members.ts';
import { reservationRoutes } from './reservations.ts';

test('whoever books a table once more for a larger party has one table, for all of them', () => {
  const world = new World(() => new Date('2026-12-27T23:00:00.000Z'));
  const body = { email: DEMO_MEMBERS.find(({ id }) => id === BEN_ID)?.email };
  const reserve = reservationRoutes.find(({ method }) => method === 'POST');
  for (const guests of ['2', '4']) {
    const query = new URLSearchParams({ sd: '2026-12-28T19:30', p: guests });
    reserve?.handle({ world, query, body, params: { merchantId: 'chez-odile' } } as unknown as Exchange<never>);
  }
  expect(visitsOf(world, BEN_ID).map(({ partySize }) => partySize)).toEqual([4]);
});
