/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { rentOf } from '../rent/world.ts';
import { ADA_ID, DEMO_MEMBERS } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { activityOf, cardEntriesOf } from './activity.ts';
import {
  availableCreditOf,
  availableCreditsOf,
  balancesOf,
  booksOf,
  cardBalanceOf,
  zelkCashUsedThisMonth,
} from './balances.ts';
import { award, charge, grantCredit, type Purchase, refund, refundPart } from './transactions.ts';
import type { Amounts } from './types.ts';

const ZELK_CARD = 2101;
const CHECKING = 3101;
/**
 * Exactly one day after the time each test starts at, and 10 in the morning in New York.
 */
const TOMORROW = '2026-12-28T15:00:00.000Z';
/**
 * The world reads this variable through a closure, so assigning a new date moves its clock without
 * losing the books.
 */
let now: Date;
let world: World;

// Books are seeded at a member's first read, not here, so a test that sets `now` before that read
// gets a seed for its own date.
beforeEach(() => {
  now = new Date('2026-12-27T15:00:00.000Z');
  world = new World(() => now);
});

/**
 * One snapshot of all that a purchase can move. Comparing it whole also catches a balance that
 * shouldn't have changed.
 */
const holdings = () => ({
  ...balancesOf(world, ADA_ID),
  creditCents: availableCreditsOf(world, ADA_ID, 'DINING').reduce((sum, { valueCents }) => sum + valueCents, 0),
  cardCents: cardBalanceOf(world, ADA_ID, ZELK_CARD),
  bankCents: accountsOf(world, ADA_ID).funds[CHECKING] ?? 0,
  diningCashCents: zelkCashUsedThisMonth(world, ADA_ID, 'DINING'),
});

/**
 * The money parts add up to $44.50 of the $50 dinner; the 1000 points stand for the other $5.50.
 */
const EVERY_TENDER: Amounts = {
  points: 1000,
  zelkCashCents: 5_00,
  credit: { id: 'dining-15', cents: 10_00 },
  card: { id: ZELK_CARD, cents: 20_00 },
  bank: { id: CHECKING, cents: 9_50 },
};

/**
 * Overrides replace whole fields: a test that passes `tenders` gets those alone, not merged with
 * the ones above.
 */
const buy = (purchase: Partial<Purchase> = {}) =>
  charge(world, ADA_ID, {
    description: 'Dinner',
    category: 'DINING',
    useCase: 'DINING',
    totalCents: 50_00,
    tenders: EVERY_TENDER,
    earn: { points: 60 },
    ...purchase,
  });
const refusal = (code: string) => expect.objectContaining({ refusal: expect.objectContaining({ code }) });

test('a purchase moves every tender and shows in each list; its refund undoes it once', () => {
  const before = holdings();
  const credits = availableCreditsOf(world, ADA_ID, 'DINING');
  const { id } = buy();
  expect(holdings()).toEqual({
    ...before,
    points: 24_180 - 1000 + 60,
    zelkCashCents: 10_00,
    creditCents: before.creditCents - 10_00,
    cardCents: before.cardCents + 20_00,
    bankCents: before.bankCents - 9_50,
    diningCashCents: 5_00,
  });
  // The purchase takes two rows, and reversing the list puts the earned points above the spent
  // ones. Only card and bank count as money: 20 + 9.50 = 29.50, all on the row that spent.
  expect(activityOf(world, ADA_ID, ['POINTS']).slice(0, 2)).toMatchObject([
    { totalPoints: 60, transactionAmount: 0 },
    { uuid: id, totalPoints: -1000, transactionAmount: 29.5 },
  ]);
  expect(activityOf(world, ADA_ID, ['CREDITS'])[0]).toMatchObject({ uuid: id, transactionAmount: -15 });
  // A credit counts as redeemed once any of it is used, so the $5 left over has to become a credit
  // of its own.
  const rest = availableCreditsOf(world, ADA_ID, 'DINING').at(-1);
  expect(rest).toMatchObject({ description: '$5 dining credit', valueCents: 5_00 });

  refund(world, ADA_ID, id);
  expect(holdings()).toEqual(before);
  // In one piece, since most checkouts take one credit.
  expect(availableCreditsOf(world, ADA_ID, 'DINING')).toEqual(credits);
  // A refund is an entry of its own and the charge stays, so the card lists both, newest first.
  expect(cardEntriesOf(world, ADA_ID, ZELK_CARD).slice(0, 2)).toMatchObject([
    { cardCents: -20_00 },
    { cardCents: 20_00 },
  ]);
  expect(() => refund(world, ADA_ID, id)).toThrow(refusal('ALREADY_REFUNDED'));
});

// Each case spoils one tender and keeps the others payable. The first two ask for one point or one
// cent more than the member has.
test.each<[string, Amounts]>([
  ['INSUFFICIENT_POINTS', { points: 24_181 }],
  ['INSUFFICIENT_ZELK_CASH_BALANCE', { zelkCashCents: 15_01 }],
  ['INSUFFICIENT_CREDIT', { rentCreditCents: 1 }],
  ['INSUFFICIENT_CREDIT', { credit: { id: 'dining-5', cents: 5_01 } }],
  ['CREDIT_NOT_FOUND', { credit: { id: 'class-1', cents: 1 } }],
  ['CREDIT_NOT_FOUND', { credit: { id: 'gift-card-10', cents: 1 } }],
  ['CARD_DECLINED', { card: { id: ZELK_CARD, cents: 10_000_00 } }],
  ['PAYMENT_METHOD_NOT_FOUND', { card: { id: 2201, cents: 1 } }],
  ['INSUFFICIENT_FUNDS', { bank: { id: 3102, cents: 312_41 } }],
])('%s for %j, and no other tender moves', (code, short) => {
  // The number of entries is compared too, since an entry that moves nothing wouldn't show in the
  // balances.
  const before = [holdings(), booksOf(world, ADA_ID).entries.length];
  expect(() => buy({ tenders: { ...EVERY_TENDER, ...short } })).toThrow(refusal(code));
  expect([holdings(), booksOf(world, ADA_ID).entries.length]).toEqual(before);
});

// NaN needs its own case: every comparison with it is false, so a check for amounts below zero
// would let it pass.
test.each([-1, 0.5, Number.NaN])('%d is not an amount', (points) => {
  expect(() => buy({ tenders: { points } })).toThrow('Invalid amount');
});

test('points that were spent show in full, also once those that the same payment earns have arrived', () => {
  const points = () => activityOf(world, ADA_ID, ['POINTS']).map(({ totalPoints }) => totalPoints);
  const { id } = buy({ postsAt: TOMORROW });
  expect(points().slice(0, 2)).toEqual([60, -1000]);
  now = new Date(TOMORROW);
  expect(points().slice(0, 2)).toEqual([60, -1000]);
  refund(world, ADA_ID, id);
  // The refund takes two rows as well: 1000 points given back and 60 taken back, above the two
  // rows of the purchase.
  expect(points().slice(0, 4)).toEqual([1000, -60, 60, -1000]);
});

test('pending points arrive with the clock, unless the purchase is refunded first', () => {
  const tenders = { card: { id: ZELK_CARD, cents: 20_00 } };
  buy({ tenders, postsAt: TOMORROW });
  // Of two purchases that would earn 60 points each, this one is undone while its points are
  // pending, so 60 are left to arrive.
  refund(world, ADA_ID, buy({ tenders, postsAt: TOMORROW }).id);
  expect(holdings()).toMatchObject({ points: 24_180, pendingPoints: 60 });
  now = new Date(TOMORROW);
  expect(holdings()).toMatchObject({ points: 24_240, pendingPoints: 0 });
});

test('what points alone paid for shows no money that was charged', () => {
  buy({ tenders: { points: 1000 }, earn: {} });
  expect(activityOf(world, ADA_ID, ['POINTS'])[0]).toMatchObject({ totalPoints: -1000, transactionAmount: 0 });
});

test('the Zelk Cash that a purchase earns doesn’t lower what was paid with it', () => {
  // Without leaving out what was earned, the row would show -15 + 0.80 = -14.20 instead of -15.
  const { id } = buy({ earn: { zelkCashCents: 80 } });
  refund(world, ADA_ID, id);
  const rows = activityOf(world, ADA_ID, ['CREDITS']).slice(0, 2);
  expect(rows.map(({ transactionAmount }) => transactionAmount)).toEqual([15, -15]);
  // Newest first, so the refund comes before the dinner. Its signs are the reverse: cash paid
  // comes back and cash earned is taken away.
  const [back, dinner] = rows.map(({ benefits }) => benefits);
  expect([dinner, back]).toEqual([
    [
      { name: 'Zelk Cash', amount: -5 },
      { name: 'Zelk Cash earned', amount: 0.8 },
      { name: 'Credit', amount: -10 },
    ],
    [
      { name: 'Zelk Cash', amount: 5 },
      { name: 'Zelk Cash earned', amount: -0.8 },
      { name: 'Credit', amount: 10 },
    ],
  ]);
});

test('a statement credit shows what the card got back', () => {
  // An award has a total of 0, so the amount is what the card paid minus what it received: 0 - 10.
  award(world, ADA_ID, 'Walgreens credit', { card: { id: ZELK_CARD, cents: 10_00 } });
  expect(activityOf(world, ADA_ID, ['CARD_TRANSACTIONS'])[0]).toMatchObject({ transactionAmount: -10 });
});

test('refunds never return more than was paid, take back the points for it, and none that are gone', () => {
  const before = holdings().cardCents;
  const { id } = buy({ tenders: { card: { id: ZELK_CARD, cents: 50_00 } } });
  const part = (cents: number, cardId = ZELK_CARD) =>
    refundPart(world, ADA_ID, id, { totalCents: cents, tenders: { card: { id: cardId, cents } } });
  // $30 of $50 takes back 36 of the 60 points, which leaves 24.
  part(30_00);
  expect(holdings().points).toBe(24_180 + 24);
  // One cent over the $20 that is left. The next call stays within that sum but names a card that
  // paid nothing.
  expect(() => part(20_01)).toThrow(refusal('REFUND_EXCEEDS_PURCHASE'));
  expect(() => part(1, 2102)).toThrow(refusal('REFUND_EXCEEDS_PURCHASE'));

  // Leaves 4 of 24,204 points. The last $20 would take back 24, so the refund takes the 4 and the
  // balance stops at 0.
  buy({ tenders: { points: 24_200 }, earn: {} });
  expect(refund(world, ADA_ID, id).totalCents).toBe(-20_00);
  expect(holdings()).toMatchObject({ points: 0, cardCents: before });
});

test('a partial refund takes back the points of what returns to the card, not of the points that paid the rest', () => {
  const { id } = buy({ tenders: { points: 2000, card: { id: ZELK_CARD, cents: 20_00 } } });
  // $15 of the card's $20 takes back 45 of 60 points. Measured against the $50 total it would be
  // only 18.
  refundPart(world, ADA_ID, id, { totalCents: 15_00, tenders: { card: { id: ZELK_CARD, cents: 15_00 } } });
  expect(holdings().points).toBe(24_180 - 2000 + 15);
  // This part returns as points, so the 500 come back and none of the 15 earned points left are
  // taken.
  refundPart(world, ADA_ID, id, { totalCents: 5_00, tenders: { points: 500 } });
  expect(holdings().points).toBe(24_180 - 1500 + 15);
});

test('a credit is granted only when it is paid for', () => {
  const terms = { kind: 'DINING', description: '$10 dining credit', valueCents: 10_00, expiresAt: TOMORROW } as const;
  grantCredit(world, ADA_ID, terms, { zelkCashCents: 10_00 });
  // The first grant left $5 of the $15, too little for a second. The failed grant must add no
  // credit and take no cash.
  expect(() => grantCredit(world, ADA_ID, terms, { zelkCashCents: 10_00 })).toThrow();
  expect(holdings()).toMatchObject({ zelkCashCents: 5_00, creditCents: 30_00 });
});

// The times are 23:30 on December 28 and 00:30 on December 29 in New York. Availability compares
// the stored expiry with the clock, so a grant has to store a later end than the morning it was
// given.
test.each([
  ['the evening of its last day', '2026-12-29T04:30:00Z', 1],
  ['the next morning', '2026-12-29T05:30:00Z', 0],
])('a credit that ends in the morning: %s', (_, time, count) => {
  const { id } = grantCredit(world, ADA_ID, { kind: 'DINING', description: '', valueCents: 1, expiresAt: TOMORROW });
  now = new Date(time);
  expect(availableCreditsOf(world, ADA_ID, 'DINING').filter((credit) => credit.id === id)).toHaveLength(count);
});

test('a credit that is returned after its last day can still be spent', () => {
  const terms = { kind: 'DINING', description: '$10 dining credit', valueCents: 10_00, expiresAt: TOMORROW } as const;
  const { id } = grantCredit(world, ADA_ID, terms);
  const purchase = buy({ tenders: { credit: { id, cents: 10_00 } } });
  const isAvailable = () => availableCreditsOf(world, ADA_ID, 'DINING').some((credit) => credit.id === id);
  // Weeks past the last day, so the refund has to extend the credit's expiry. The second date
  // shows that the extension ends, too.
  now = new Date('2027-01-20T15:00:00Z');
  refund(world, ADA_ID, purchase.id);
  expect(isAvailable()).toBe(true);
  now = new Date('2027-02-20T15:00:00Z');
  expect(isAvailable()).toBe(false);
});

test.each(['2026-12-27T15:00:00Z', '2026-12-31T15:00:00Z', '2028-03-01T16:00:00Z', '2031-07-19T02:00:00Z'])(
  'the seed is sound on %s',
  (day) => {
    // Must come before the first read of the books, which seeds them for this date.
    now = new Date(day);
    expect(holdings()).toMatchObject({ points: 24_180, zelkCashCents: 15_00, creditCents: 20_00, diningCashCents: 0 });
    expect(availableCreditOf(world, ADA_ID, ZELK_CARD)).toBeGreaterThan(6000_00);
    for (const { id } of DEMO_MEMBERS) {
      const { entries } = booksOf(world, id);
      // Either absent (-1) or the very first entry (0).
      expect(entries.findIndex(({ description }) => description === 'Points carried over')).toBeLessThan(1);
      let points = 0;
      for (const { at, spent, received } of entries) {
        // Summed in list order, so a seed that spends points before it has them fails even if its
        // final balance is right.
        points += (received.points ?? 0) - (spent.points ?? 0);
        expect([points >= 0, new Date(at) <= now]).toEqual([true, true]);
      }
      // Entries run oldest first and the rent's payments newest first, hence the reversal. A
      // member without rent must have no such entries.
      const rent = entries.filter(({ category }) => category === 'RENT').reverse();
      expect(rent.map(({ at, totalCents }) => [at, totalCents])).toEqual(
        (rentOf(world, id, now)?.payments ?? []).map(({ madeAt, amountCents }) => [madeAt, amountCents]),
      );
    }
  },
);

test('Zelk Cash can be spent until the year ends in New York', () => {
  const cashOn = (day: string) => {
    now = new Date(day);
    return balancesOf(world, ADA_ID).zelkCashCents;
  };
  // The order of the calls matters: the first opens the books in 2026, and only books opened
  // before the new year lose their cash when it starts.
  expect([cashOn('2027-01-01T04:59:00Z'), cashOn('2027-01-01T05:00:00Z')]).toEqual([15_00, 0]);
  // Given right after the expiry, so it belongs to 2027 and lasts until that year ends.
  award(world, ADA_ID, 'Gift', { zelkCashCents: 3_00 });
  expect([cashOn('2027-12-31T12:00:00Z'), cashOn('2028-01-02T12:00:00Z')]).toEqual([3_00, 0]);
});

test('a month’s limit for Zelk Cash ends at midnight in New York, and a canceled payment loses none of it', () => {
  const usedOn = (day: string) => {
    now = new Date(day);
    return zelkCashUsedThisMonth(world, ADA_ID, 'RENT');
  };
  // Set before the first read, so the books open in December and the $5 leaves $10 of the $15.
  now = new Date('2026-12-20T12:00:00Z');
  const purchase = { description: 'Rent', category: 'RENT', useCase: 'RENT', totalCents: 5_00 } as const;
  const { id } = charge(world, ADA_ID, { ...purchase, tenders: { zelkCashCents: 5_00 } });
  expect([usedOn('2027-01-01T04:59:00Z'), usedOn('2027-01-01T05:00:00Z')]).toEqual([5_00, 0]);
  refund(world, ADA_ID, id);
  // The unspent $10 expired when the clock passed midnight. The refund comes after that, so its $5
  // counts for the new year.
  expect(balancesOf(world, ADA_ID).zelkCashCents).toBe(5_00);
});
