/** @jest-environment node */
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { spendInsightsOf } from '../activity/insights.ts';
import { balancesOf, cardBalanceOf } from '../books/balances.ts';
import { placeOrder } from '../pharmacy/orders.ts';
import { lyftAccountOf } from '../ride-accounts/lyft-account.ts';
import { ADA_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { zelkCashBenefitRoutes } from './benefits.ts';

let world: World;
beforeEach(() => {
  world = new World(() => new Date('2026-12-26T20:00:00.000Z'));
});

const redeem = (memberId: string, path: string, itemId = '') =>
  zelkCashBenefitRoutes
    .find((route) => route.method === 'POST' && route.path === path)
    ?.handle({ world, memberId, params: { itemId }, headers: {}, body: {} } as unknown as Exchange<never>);

test('a Lyft credit arrives in the member’s Lyft account, and costs nothing without one', () => {
  const path = '/loyalty/zelk-cash/benefits/:itemId/redemptions';
  redeem(CORA_ID, path, 'LYFT');
  expect(lyftAccountOf(world, CORA_ID).cashCents).toBe(5_00);

  const before = balancesOf(world, DEV_ID);
  expect(() => redeem(DEV_ID, path, 'LYFT')).toThrow('You need a Lyft account');
  expect(balancesOf(world, DEV_ID)).toEqual(before);
});

test('what Zelk Cash is turned into is no spending yet, and its partner no merchant', () => {
  const insights = () => spendInsightsOf(world, CORA_ID, { months: 1, includeHousing: false });
  const before = insights();
  redeem(CORA_ID, '/benefits/grubhub/promo-codes');
  expect(insights()).toEqual(before);
});

test('a Walgreens credit goes toward the next order there, once', () => {
  const card = 2101;
  const order = (requestId: string) => {
    const before = cardBalanceOf(world, ADA_ID, card);
    const transactionId = '9a4c11d2-7e35-4b60-8f1d-000000002401';
    const body = { transactionId, itemIds: ['item-1'], creditCardId: card, totalCents: 18_99, requestId };
    placeOrder({ world, memberId: ADA_ID, body } as Parameters<typeof placeOrder>[0]);
    return cardBalanceOf(world, ADA_ID, card) - before;
  };
  redeem(ADA_ID, '/benefits/walgreens/redemptions');
  expect([order('1'), order('2')]).toEqual([8_99, 18_99]);
});
