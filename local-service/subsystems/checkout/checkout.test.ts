/** @jest-environment node */
import type { CheckoutSession } from '@core/features/checkout/types';
import { World } from '../../kit/world.ts';
import { availableCreditsOf, balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { ADA_ID } from '../start/members.ts';
import {
  applyCash,
  applyCredit,
  applyPoints,
  change,
  choosePaymentMethod,
  confirm,
  dropSpentRewards,
} from './changes.ts';
import { amountsOf, findOrder, type Order, pointsPriceOf } from './orders.ts';
import { checkoutRoutes } from './routes.ts';
import { showOrder } from './session-view.ts';

const ZELK_CARD = '2101';
const DEBIT = '2102';
let world: World;
let now: Date;

beforeEach(() => {
  // The clock reads `now` at each call, so a test moves time by assigning the variable.
  world = new World(() => now);
  now = new Date('2026-12-27T15:00:00.000Z');
});

function open(id: string): Order {
  const order = findOrder(world, id) as Order;
  order.paymentMethodId = ZELK_CARD;
  // Showing the order counts as the member seeing it; the demo orders begin with `shownVersion` 0
  // and version 1, which `confirm` would answer with 409.
  showOrder(world, order);
  return order;
}
/**
 * Passes the version of the moment, so the check for an outdated version can't fail here.
 */
const changeNow = (order: Order, apply: () => void) => change(world, order, now, order.version, apply);
const refusal = (code: string) => expect.objectContaining({ refusal: expect.objectContaining({ code }) });
/**
 * Each line gets its exact price in points, which takes off its full amount in cents without a
 * rounding rest.
 */
const wholeLines = (order: Order) => {
  const lines = order.lines.filter(({ takesPoints }) => takesPoints);
  const allocations = lines.map((line) => ({ lineItemSkuId: line.skuId, pointsApplied: pointsPriceOf(order, line) }));
  return {
    pointsAmount: allocations.reduce((total, { pointsApplied }) => total + pointsApplied, 0),
    lineItemPointsAllocations: allocations,
  };
};

test('every reward is spent once, and the card pays exactly the rest', () => {
  const order = open('osteria-lina-dinner');
  const points = wholeLines(order);
  changeNow(order, () => applyPoints(world, order, points));
  changeNow(order, () => applyCredit(world, order, 'dining-15'));
  changeNow(order, () => applyCash(world, order, 1500));
  const { dueCents, totalCents } = amountsOf(world, order);
  // 8400 cents of dishes and wine plus 746 tax make 9146. Points take the 6000 of food, the credit
  // 1500 and cash 1500, which leaves 146 for the card.
  expect([totalCents, dueCents]).toEqual([9146, 9146 - 6000 - 1500 - 1500]);

  confirm(world, order, now);
  expect(order).toMatchObject({ status: 'COMPLETED', receipt: { chargedCents: dueCents, pointsAmount: 10910 } });
  expect(balancesOf(world, ADA_ID)).toMatchObject({ points: 24180 - 10910, pendingPoints: 4, zelkCashCents: 0 });
  expect(availableCreditsOf(world, ADA_ID, 'DINING')).toHaveLength(1);
  expect(() => confirm(world, order, now)).toThrow(refusal('SESSION_ALREADY_CAPTURED'));
});

test('nobody changes or pays an order that is not as they saw it', () => {
  const order = open('osteria-lina-dessert');
  const seen = order.version;
  // Changes the order behind the member's back: the total goes from 1000 to 1400 cents, and `seen`
  // is then one version old.
  order.lines.push({ skuId: 'water', name: 'Water', details: '', quantity: 1, amountCents: 400, takesPoints: false });
  order.version += 1;

  // This 409 also counts as showing the new version, which is why the last confirmation in this
  // test goes through.
  expect(confirm(world, order, now)).toMatchObject({ status: 409, body: { version: order.version } });
  expect(change(world, order, now, seen, () => choosePaymentMethod(world, order, DEBIT))).toMatchObject({
    status: 409,
    body: { error: { code: 'ALLOCATION_CHANGED' }, data: { totals: { totalCents: 1400 } } },
  });
  expect(order.paymentMethodId).toBe(ZELK_CARD);
  expect(confirm(world, order, now)).toMatchObject({ status: 'COMPLETED' });
});

test('Zelk Cash goes no further than the rest of the order, and only with the program’s card', () => {
  const order = open('osteria-lina-dessert');
  changeNow(order, () => applyCash(world, order, 1000));
  // The wish of 1000 covers the whole order at first. Once points pay the 550-cent tiramisù, 450
  // are left and the cash shrinks to that.
  changeNow(order, () => applyPoints(world, order, wholeLines(order)));
  expect(amountsOf(world, order)).toMatchObject({ zelkCashCents: 450, dueCents: 0 });
  changeNow(order, () => choosePaymentMethod(world, order, DEBIT));
  expect(amountsOf(world, order)).toMatchObject({ zelkCashCents: 0, dueCents: 450 });
  expect(() => changeNow(order, () => applyCash(world, order, 1))).toThrow(refusal('INSUFFICIENT_ZELK_CASH_BALANCE'));
  // The refused change didn't raise the version, so the order can still be paid.
  confirm(world, order, now);
  // The restaurant's 3X points are for members with dining rewards.
  expect(balancesOf(world, ADA_ID).pendingPoints).toBe(4);
});

test('Zelk Cash is back with the card that takes it, unless points have taken its place', () => {
  const order = open('osteria-lina-pantry');
  const choose = (id: string) => changeNow(order, () => choosePaymentMethod(world, order, id));
  changeNow(order, () => applyCash(world, order, 1500));
  choose(DEBIT);
  choose(ZELK_CARD);
  // 5400 of goods, 479 tax and 595 shipping make 6474; less 1500 that is 4974. `wantedCashCents`
  // kept the wish through the change of cards.
  expect(amountsOf(world, order)).toMatchObject({ zelkCashCents: 1500, dueCents: 4974 });

  choose(DEBIT);
  // With the debit card no cash is in use, so points are allowed. They pay 5400 of the 6474 and
  // hold the cash at 0 when the first card returns.
  changeNow(order, () => applyPoints(world, order, wholeLines(order)));
  choose(ZELK_CARD);
  expect(amountsOf(world, order)).toMatchObject({ zelkCashCents: 0, dueCents: 1074 });
});

test('rewards that are spent elsewhere leave the order, which counts as changed', () => {
  const order = open('osteria-lina-dinner');
  changeNow(order, () => applyPoints(world, order, wholeLines(order)));
  changeNow(order, () => applyCash(world, order, 1500));
  const seen = order.version;
  // Nothing was spent elsewhere yet, so this call leaves the version alone.
  dropSpentRewards(world, order);
  expect(order.version).toBe(seen);

  const held = balancesOf(world, ADA_ID);
  const spend = (tenders: object) => charge(world, ADA_ID, { description: 'Elsewhere', category: 'REWARDS', tenders });
  // Leaves a balance of 500, less than the 1500 applied.
  spend({ zelkCashCents: held.zelkCashCents - 500 });
  dropSpentRewards(world, order);
  expect([order.version, amountsOf(world, order).zelkCashCents]).toEqual([seen + 1, 500]);
  // Leaves 1000 points where 10,910 are applied, so all of them are dropped.
  spend({ points: held.points - 1000 });
  dropSpentRewards(world, order);
  expect([order.version, amountsOf(world, order).pointsAmount]).toEqual([seen + 2, 0]);
  showOrder(world, order);

  changeNow(order, () => applyCredit(world, order, 'dining-15'));
  // 9146 less the credit of 1500 and the remaining 500 in cash: 7146. After the credit is gone,
  // the card pays 8646.
  const { dueCents } = amountsOf(world, order);
  spend({ credit: { id: 'dining-15', cents: 1500 } });
  // Nobody reads the order between the review and the press.
  expect(confirm(world, order, now)).toMatchObject({ status: 409, body: { error: { code: 'ALLOCATION_CHANGED' } } });
  expect(confirm(world, order, now)).toMatchObject({ status: 'COMPLETED' });
  expect(order.receipt?.chargedCents).toBe(dueCents + 1500);
});

test('an order expires a while after it was first seen', () => {
  const order = open('osteria-lina-dessert');
  // Even an empty change runs `keepTime`, so the 15 minutes are counting by now.
  changeNow(order, () => {});
  now = new Date(now.getTime() + 16 * 60_000);
  expect(() => changeNow(order, () => {})).toThrow(refusal('SESSION_EXPIRED'));
  // The refused change already set the status to EXPIRED.
  expect(showOrder(world, order).status).toBe('EXPIRED');
});

test('a guest sees the order with its secret, on the public path only, and no member does', () => {
  // Calls the handler directly, so the routes' `auth` and `body` settings play no part.
  const read = (path: string, authorization: string, memberId = '') =>
    checkoutRoutes
      .find((route) => route.method === 'GET' && route.path === `${path}/v1/checkout/sessions/:sessionId`)
      ?.handle({
        world,
        memberId,
        now: () => now,
        headers: { authorization },
        params: { sessionId: 'osteria-lina-guest' },
      } as never) as CheckoutSession;

  const session = read('/public', 'Bearer guest-of-osteria-lina');
  expect(session.uiComponents.map(({ type }) => type)).toEqual([
    'PAYMENT_SUMMARY',
    'PAYMENT_METHOD',
    'TERMS_AND_CONDITIONS',
  ]);
  expect(() => read('/public', 'Bearer other')).toThrow(refusal('SESSION_NOT_FOUND'));
  // The right secret doesn't help on the member's path, which compares member ids instead.
  expect(() => read('', 'Bearer guest-of-osteria-lina', ADA_ID)).toThrow(refusal('SESSION_NOT_FOUND'));
});
