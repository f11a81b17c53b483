/** @jest-environment node */
import type { DiningPaymentRequest } from '@core/features/dining/types';
import { World, worldAt } from '../../kit/world.ts';
import { availableCreditsOf, balancesOf, booksOf, cardBalanceOf } from '../books/balances.ts';
import { buy } from '../books/transactions.ts';
import { messages } from '../identity/messages.ts';
import { ADA_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { dining, findOrder, isClosed, type Order, totalsOf } from './orders.ts';
import { payCheck, pointsFor } from './pay.ts';
import { seatGuest } from './seating.ts';

/**
 * The card each paying member uses by default. `Payment` limits `memberId` to these keys, so a new
 * payer needs an entry here first.
 */
const CARDS = { [ADA_ID]: 2101, [CORA_ID]: 2301 };
let world: World;
let order: Order;

// A new world for each test keeps payments and splits from reaching the next one. `pay` hands this
// same `order` object to `payCheck`, so a test can set `order.split` on it directly.
beforeEach(() => {
  world = new World(() => new Date('2026-12-27T23:00:00.000Z'));
  order = findOrder(world, 'order-1042');
});

interface Payment {
  requestId?: string;
  memberId?: keyof typeof CARDS;
  share: number;
  tip?: number;
  card?: number;
  points?: number;
  credit?: number;
  split?: { splitType: string; numberOfShares?: number; sharesSelected?: number };
  items?: string[];
  due?: number;
}

/**
 * Gives each payment without an id a new one. With a repeated id it would get the first result
 * back instead of being tried.
 */
let requests = 0;

/**
 * The defaults make a payment that adds up: a share of 100_00 with a tip of 20_00 and a credit of
 * 15_00 puts 105_00 on the card. Points aren't taken off, so a test that redeems them passes
 * `card` itself. Total and due are read from the order at the time of the call, so a second
 * payment sees what the first left.
 */
function pay({ memberId = ADA_ID, share, tip = 0, points = 0, credit = 0, ...rest }: Payment) {
  const { totalCents, dueCents } = totalsOf(order);
  requests += 1;
  return payCheck(world, memberId, order, {
    requestId: rest.requestId ?? `request-${requests}`,
    paymentRequest: {
      amountDetails: { requiredAmountCents: share, electiveTipAmountCents: tip },
      checkDetails: { requiredTotalAmountCents: totalCents, dueAmountCents: rest.due ?? dueCents },
      methodDetails: {
        cardCharge: { amountCents: rest.card ?? share + tip - credit, cardId: CARDS[memberId] },
        pointsRedemption: { pointAmount: points },
        creditRedemptions: credit ? [{ type: 'DINING_UNIVERSAL', valueCents: credit, amountCents: credit }] : [],
      },
      itemDetails: rest.items?.map((itemId) => ({ itemId })),
    },
    expectedSplitPaymentConfig: rest.split,
  } as DiningPaymentRequest);
}

/**
 * Matches on the code alone, so the wording and status of a refusal can change without breaking
 * these tests.
 */
const refusal = (code: string) => expect.objectContaining({ refusal: expect.objectContaining({ code }) });
/**
 * The world's clock stands still, so entries stamped with exactly this moment are those the test
 * made. Dining entries from earlier times stay out of the result.
 */
const spentOnDining = (memberId: string) =>
  booksOf(world, memberId)
    .entries.filter(({ at, category }) => category === 'DINING' && at === world.now().toISOString())
    .map(({ totalCents }) => totalCents);

test('a whole check is paid once, from every tender, and the books hold what the receipt says', () => {
  const { totalCents } = totalsOf(order);
  const owed = cardBalanceOf(world, ADA_ID, 2101);
  const held = balancesOf(world, ADA_ID).points;
  const payment = { requestId: 'one', share: totalCents, tip: 20_00, credit: 15_00, points: 2000 };
  // The 2000 points are worth 11_00, so with the tip added and the credit taken off, the card pays
  // 6_00 less than the check's total.
  const card = totalCents + 20_00 - 15_00 - 11_00;
  const result = pay({ ...payment, card });
  // Points are earned on the card's part alone, three per dollar and rounded down: a card charge
  // of 100_50 would earn 301.
  expect(result).toMatchObject({
    checkDetails: { dueAmountCents: 0 },
    methodDetails: {
      cardCharge: { amountCents: card },
      cardPaymentDetails: { network: 'mastercard', lastFour: '0087' },
    },
    estimatedPointsEarned: Math.floor((card * 3) / 100),
  });
  // A repeated request gets the first result.
  expect(pay({ ...payment, card })).toEqual(result);
  // This call gets a new request id, so it counts as a second payment and meets the closed order.
  expect(() => pay({ share: totalCents })).toThrow(refusal('ORDER_CLOSED'));
  // The books hold one entry for the full spend with its tip, however it was paid. The card's
  // balance below grows by the card's part only.
  expect(spentOnDining(ADA_ID)).toEqual([totalCents + 20_00]);
  expect(cardBalanceOf(world, ADA_ID, 2101)).toBe(owed + card);
  expect(balancesOf(world, ADA_ID).points).toBe(held - 2000 + Math.floor((card * 3) / 100));
  expect(availableCreditsOf(world, ADA_ID, 'DINING')).toHaveLength(1);
});

test('two members pay by item, nobody pays for the other’s, and the last takes the remainder', () => {
  order.split = { splitType: 'BY_ITEM' };
  const split = { splitType: 'BY_ITEM' };
  const [first = '', ...rest] = order.lines.map(({ id }) => id);
  const { totalCents } = totalsOf(order);
  // The first item's share is 18/109 of the total, rounded down: a total of 120_00 would give
  // 19_81. The second member pays the total less this share, so the cent lost in rounding doesn't
  // keep the check open.
  const firstShare = Math.floor((18_00 * totalCents) / 109_00);
  pay({ share: firstShare, items: [first], split });
  // The amount is right for this item, so the refusal comes from the item having been paid
  // already.
  expect(() => pay({ memberId: CORA_ID, share: firstShare, items: [first], split })).toThrow(
    refusal('STALE_ITEM_SELECTION'),
  );
  pay({ memberId: CORA_ID, share: totalCents - firstShare, items: rest, split });
  expect(isClosed(order)).toBe(true);
  expect([...spentOnDining(ADA_ID), ...spentOnDining(CORA_ID)]).toEqual([firstShare, totalCents - firstShare]);
});

// Each row holds a function because the table is built before `beforeEach` has made an order. The
// total is passed in when the test runs.
test.each<[string, (total: number) => Payment, string]>([
  ['a check that has changed since', (total) => ({ share: total, due: total - 1 }), 'INVALID_PAYMENT_AMOUNT'],
  ['a share that is too low', (total) => ({ share: total - 1 }), 'INVALID_PAYMENT_AMOUNT'],
  ['tenders that don’t add up', (total) => ({ share: total, card: total - 1 }), 'INVALID_PAYMENT_AMOUNT'],
  [
    'another split than the table’s',
    (total) => ({ share: total, split: { splitType: 'BY_ITEM' }, items: ['1042-1'] }),
    'SPLIT_PAYMENT_CONFIG_MISMATCH',
  ],
])('%s is refused and costs nothing', (_, build, code) => {
  expect(() => pay(build(totalsOf(order).totalCents))).toThrow(refusal(code));
  expect(spentOnDining(ADA_ID)).toEqual([]);
});

test('even shares add up to the check', () => {
  order.split = { splitType: 'EVEN_SPLIT', numberOfShares: 3 };
  const { totalCents } = totalsOf(order);
  const split = { splitType: 'EVEN_SPLIT', numberOfShares: 3 };
  // A total of 100_00 would give 33_33 for one share and leave 66_67 for the other two, so the
  // last payer covers the odd cent.
  const third = Math.floor(totalCents / 3);
  pay({ share: third, split: { ...split, sharesSelected: 1 } });
  // Claims three shares but pays for one, so the amount doesn't fit the number of shares.
  expect(() => pay({ share: third, split: { ...split, sharesSelected: 3 } })).toThrow(
    refusal('INVALID_EVEN_SPLIT_PAYMENT_AMOUNT'),
  );
  pay({ memberId: CORA_ID, share: totalCents - third, split: { ...split, sharesSelected: 2 } });
  expect(isClosed(order)).toBe(true);
});

test.each([
  ['off', ADA_ID, 100],
  ['on', DEV_ID, 300],
])(
  'with dining rewards %s, a restaurant’s points are earned accordingly, however it is paid',
  (_, memberId, points) => {
    // A spend of 100_00 earns one point per dollar with dining rewards off and three with them on.
    // `pointsFor` and `buy` are both checked, so the estimate can't drift from what the books
    // receive.
    const merchantId = 'osteria-lina';
    expect(pointsFor({ world, memberId }, 100_00, false, merchantId)).toBe(points);
    const card = accountsOf(world, memberId).wallet.creditCards.find(({ isZelkCard }) => !isZelkCard);
    const tenders = { card: { id: card?.id ?? 0, cents: 100_00 } };
    const entry = buy(world, memberId, { description: 'Dinner', category: 'DINING', merchantId, tenders });
    expect(entry.received.points).toBe(points);
  },
);

test('guests who have come for their reservations are sent to different tables, once', () => {
  const come = (memberId: string, merchantId: string) => {
    const id = `${memberId} ${merchantId}`;
    // A negative `startedMinutesAgo` puts the start ahead, here by ten minutes, which is the
    // moment `later` is set to.
    dining(world).visits.push({ id, reservationId: id, memberId, merchantId, startedMinutesAgo: -10, partySize: 2 });
  };
  for (const merchantId of ['sora-table', 'piccolo-faro']) {
    come(ADA_ID, merchantId);
    come(CORA_ID, merchantId);
  }
  // One member is listed twice, so the counts below also show that seating the same guest again
  // sends nothing more.
  const guests = [ADA_ID, CORA_ID, DEV_ID, DEV_ID];
  for (const guest of guests) seatGuest(world, guest);
  expect(messages(world)).toHaveLength(1);

  const later = worldAt(world, '2026-12-27T23:10:00.000Z');
  for (const guest of guests) seatGuest(later, guest);
  const texts = messages(world).map(({ text }) => text);
  // The one message from before, plus one for each of the four visits added above. Comparing with
  // a set shows that no two texts are alike.
  expect(texts).toHaveLength(5);
  expect(new Set(texts).size).toBe(5);
});
