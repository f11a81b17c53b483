import { asCents } from '@core/services/format/money';
import { HOUR_MS } from '@core/services/time/durations';
import {
  breakDownPayment,
  countShares,
  describeShares,
  effectiveSplitType,
  evenShareCents,
  getSplitLockState,
  getTipOptions,
  isCustomAmountAllowed,
  isVisitMatched,
  itemShareCents,
  shareCents,
} from './rules';
import { visitSchema } from './schemas';
import { CheckStatus, type DiningCheck, SplitLockState, SplitType, VisitStatus } from './types';

function checkOf(prices: number[], { tax = 0, discount = 0, paid = 0 } = {}): DiningCheck {
  const subtotal = prices.reduce((sum, price) => sum + price, 0) - discount;
  return {
    id: 'check',
    checkState: CheckStatus.OPEN,
    checkAmounts: { subtotalAmountCents: asCents(subtotal), requiredTotalAmountCents: asCents(subtotal + tax) },
    dueAmountCents: asCents(subtotal + tax - paid),
    taxAmountCents: asCents(tax),
    items: prices.map((price, index) => ({ id: `${index}`, name: 'Dish', priceCents: asCents(price), quantity: 1 })),
  };
}

test.each([
  [100_00, 3],
  [10, 16],
  [1, 2],
  [87_13, 7],
])('the even shares of %d cents among %d people add up to it', (due, people) => {
  let left = due;
  for (let remaining = people; remaining > 0; remaining -= 1) left -= evenShareCents(asCents(left), remaining, 1);
  expect(left).toBe(0);
  expect(evenShareCents(asCents(due), people, people)).toBe(due);
});

test('a share has no price while nobody knows how many are left', () => {
  const choice = { splitType: SplitType.EVEN_SPLIT, sharesSelected: 1, itemIds: [], customAmountCents: asCents(0) };
  expect(shareCents(checkOf([90_00]), choice, {}, [])).toBe(0);
});

test.each([
  { prices: [24_00, 19_00, 7_50], tax: 4_48 },
  { prices: [24_00, 19_00, 7_50], tax: 3_59, discount: 10_00 },
  { prices: [3_33, 3_33, 3_33], tax: 1 },
])('items paid one by one add up to the check: %j', ({ prices, ...rest }) => {
  let paid = 0;
  for (const index of prices.keys()) {
    const unpaid = prices.map((_, id) => `${id}`).slice(index);
    paid += itemShareCents(checkOf(prices, { ...rest, paid }), [`${index}`], unpaid);
  }
  expect(checkOf(prices, { ...rest, paid }).dueAmountCents).toBe(0);
});

test('an item that someone else has paid for costs nothing more', () => {
  expect(itemShareCents(checkOf([10_00, 20_00], { paid: 10_00 }), ['0'], ['1'])).toBe(0);
});

test.each([
  [0, 50_00, false],
  [99, 50_00, false],
  [1_00, 50_00, true],
  [50_00, 50_00, true],
  [50_01, 50_00, false],
  [60, 60, true],
  [Number.NaN, 50_00, false],
])('a custom amount of %d cents toward %d: %s', (amount, due, isAllowed) => {
  expect(isCustomAmountAllowed(asCents(amount), asCents(due))).toBe(isAllowed);
});

test('tips are percentages of the share before tax', () => {
  const check = checkOf([100_00], { tax: 8_88 });
  expect(getTipOptions(check, asCents(108_88))).toEqual([
    { displayName: '18%', tipAmountCents: 18_00 },
    { displayName: '20%', tipAmountCents: 20_00 },
    { displayName: '22%', tipAmountCents: 22_00 },
  ]);
  expect(getTipOptions(check, asCents(54_44))[1]?.tipAmountCents).toBe(10_00);
  expect(getTipOptions(checkOf([]), asCents(0))[1]?.tipAmountCents).toBe(0);
});

test.each([
  { tenders: [0, 0, 0], card: 60_00 },
  { tenders: [25_00, 10_00, 5_00], card: 20_00 },
  { tenders: [75_00, 0, 0], card: 0 },
  { tenders: [25_00, 40_00, 0], card: 0 },
  { tenders: [0, 50_00, 25_00], card: 0 },
])('credit, points and Zelk Cash of $tenders leave $card for the card', ({ tenders, card }) => {
  const [creditCents = 0, pointsCents = 0, zelkCashCents = 0] = tenders.map(asCents);
  const paid = breakDownPayment(asCents(50_00), asCents(10_00), {
    creditCents: asCents(creditCents),
    pointsCents: asCents(pointsCents),
    zelkCashCents: asCents(zelkCashCents),
  });
  expect(paid).toMatchObject({ totalCents: 60_00, cardCents: card });
  expect(paid.creditCents + paid.pointsCents + paid.zelkCashCents + paid.cardCents).toBe(60_00);
});

test('the table’s split holds unless the member pays all that is left', () => {
  const table = { splitType: SplitType.EVEN_SPLIT, splitPaymentsMade: [] };
  expect(effectiveSplitType(SplitType.BY_ITEM, table)).toBe(SplitType.EVEN_SPLIT);
  expect(effectiveSplitType(SplitType.REMAINING_BALANCE, table)).toBe(SplitType.REMAINING_BALANCE);
  expect(effectiveSplitType(SplitType.BY_ITEM, null)).toBe(SplitType.NONE);
});

test.each([
  { made: [], total: 3, lock: SplitLockState.UNLOCKED, own: '1 of 3 shares' },
  { made: [{ shares: 2 }], total: 5, lock: SplitLockState.LOCKED, own: '1 of 5 shares' },
  { made: [{ shares: 2 }, {}], total: undefined, lock: SplitLockState.LOCKED, own: '1 share' },
])('an even split with 3 shares left and the payments $made', ({ made, total, lock, own }) => {
  const table = { splitType: SplitType.EVEN_SPLIT, numberOfSharesRemaining: 3, splitPaymentsMade: made };
  expect([countShares(table), getSplitLockState(table), describeShares(1, countShares(table))]).toEqual([
    total,
    lock,
    own,
  ]);
});

test('a visit is matched once it has an order, whatever its id', () => {
  const ids = [undefined, null, '', 'order'];
  expect(ids.map((orderId) => isVisitMatched({ orderId }))).toEqual([false, false, true, true]);
  expect(isVisitMatched(undefined)).toBe(false);
});

test.each([
  ['open', 'UPCOMING_SOON', VisitStatus.InProgress],
  ['completed', 'UNDER_REVIEW', VisitStatus.Completed],
  ['open', 'COMPLETED', VisitStatus.Completed],
  ['open', 'CANCELED', VisitStatus.InProgress],
  [undefined, 'UPCOMING_SOON', VisitStatus.PreArrival],
  [undefined, 'CANCELED', VisitStatus.Completed],
])('a visit with its check %s and the status %s counts as %s', (checkState, status, expected) => {
  const visit = {
    id: 'v',
    reservationId: 'r',
    merchantId: 'm',
    merchantName: 'Lina',
    startsAt: '2099-01-15',
    partySize: 2,
  };
  const amounts = { subtotalAmountCents: 900, requiredTotalAmountCents: 1000 };
  const check = { id: 'c', checkState, checkAmounts: amounts, dueAmountCents: 1000, taxAmountCents: 100, items: [] };
  expect(visitSchema({ visit: { ...visit, status }, checks: checkState ? [check] : [] }).visit.status).toBe(expected);
});

test('the next day nobody is expected or at a table whose check they paid to the restaurant', () => {
  const startsAt = new Date(Date.now() - 20 * HOUR_MS).toISOString();
  const statuses = ['UPCOMING', 'ONGOING', 'SEATED'].map(
    (status) => visitSchema({ visit: { id: 'v', merchantId: 'm', status, startsAt } }).visit.status,
  );
  expect(new Set(statuses)).toEqual(new Set([VisitStatus.Completed]));
});

test('a check can be paid without a reservation, names of its dishes, or amounts of what else it offers', () => {
  const answer = {
    visit: { id: 'v', merchantId: 'm', orderId: 'o', status: VisitStatus.InProgress },
    checks: [
      {
        ...checkOf([900]),
        items: [{ id: 'i', priceCents: 900 }],
        prepareForPaymentActions: [
          { type: 'PAY_FOR_GUEST_PAYMENT' },
          { type: 'FRIENDS_AND_FAMILY_DISCOUNT', amount: 10, unit: 'PERCENT' },
        ],
      },
    ],
  };
  const [check] = visitSchema(answer).checks;
  expect(check?.items).toEqual([{ id: 'i', name: 'Item', priceCents: 900, quantity: 1 }]);
  expect(check?.prepareForPaymentActions).toHaveLength(1);
});
