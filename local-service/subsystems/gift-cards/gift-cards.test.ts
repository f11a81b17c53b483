/** @jest-environment node */
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { spendInsightsOf } from '../activity/insights.ts';
import { availableCreditsOf, balancesOf } from '../books/balances.ts';
import { grantCredit } from '../books/transactions.ts';
import { CORA_ID } from '../start/members.ts';
import { cardsOf, type Redemption, redeem } from './cards.ts';

/** Cora starts with $25 of gift card credit. */
function shop() {
  const world = new World(() => new Date('2026-12-10T15:00:00Z'));
  const held = balancesOf(world, CORA_ID).points;
  return {
    world,
    buy(order: Partial<Redemption>) {
      const body = { brandId: 'story-corner-books', creditAmountDollars: 0, sendAfterPurchase: false, ...order };
      return redeem({ world, memberId: CORA_ID, headers: {}, body, now: world.now } as Exchange<Redemption>);
    },
    spentPoints: () => held - balancesOf(world, CORA_ID).points,
    credits: () => availableCreditsOf(world, CORA_ID, 'GIFT_CARD').map(({ valueCents }) => valueCents),
  };
}

test('credit pays first, and what is left of it stays with the member', () => {
  const { world, buy, spentPoints, credits } = shop();
  grantCredit(world, CORA_ID, {
    kind: 'GIFT_CARD',
    description: 'Award',
    valueCents: 20_00,
    expiresAt: '2027-12-10T15:00:00Z',
  });
  buy({ giftcardAmountDollars: 30, creditAmountDollars: 30, pointsAmount: 0 });
  expect([spentPoints(), credits()]).toEqual([0, [15_00]]);
  buy({ giftcardAmountDollars: 50, creditAmountDollars: 15, pointsAmount: 5000 });
  expect([spentPoints(), credits()]).toEqual([5000, []]);
});

test('turning points into a card is no spending, and its brand no merchant yet', () => {
  const { world, buy } = shop();
  const insights = () => spendInsightsOf(world, CORA_ID, { months: 1, includeHousing: false });
  const before = insights();
  buy({ giftcardAmountDollars: 35, pointsAmount: 5000 });
  expect(insights()).toEqual(before);
});

test.each<[string, Partial<Redemption>]>([
  ['GIFT_CARD_PRICE_CHANGED', { giftcardAmountDollars: 35, pointsAmount: 4999 }],
  ['GIFT_CARD_PRICE_CHANGED', { giftcardAmountDollars: 10, creditAmountDollars: 25, pointsAmount: 0 }],
  ['GIFT_CARD_AMOUNT_UNAVAILABLE', { giftcardAmountDollars: 33, pointsAmount: 4715 }],
  ['GIFT_CARD_SOLD_OUT', { brandId: 'blue-heron-shoes', giftcardAmountDollars: 50, pointsAmount: 7143 }],
  ['INSUFFICIENT_CREDIT', { giftcardAmountDollars: 30, creditAmountDollars: 30, pointsAmount: 0 }],
  [
    'INSUFFICIENT_POINTS',
    { brandId: 'hearthside-home', giftcardAmountDollars: 1000, creditAmountDollars: 25, pointsAmount: 139_286 },
  ],
])('%s takes nothing', (code, order) => {
  const { world, buy, spentPoints, credits } = shop();
  const held = cardsOf(world, CORA_ID).length;
  expect(() => buy(order)).toThrow(expect.objectContaining({ refusal: expect.objectContaining({ code }) }));
  expect([spentPoints(), credits(), cardsOf(world, CORA_ID).length]).toEqual([0, [25_00], held]);
});
