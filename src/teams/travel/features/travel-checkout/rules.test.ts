/*
 * Checks the credit and total arithmetic of a travel checkout with plain calls, without rendering
 * or mocks. The tests share a few fixture credits, which stay unchanged because the functions
 * return copies. Switches find a credit by its key, which includes the amount, while the check for
 * missing credits uses an identity that leaves the amount out.
 */
import { asDollars } from '@core/services/format/money';
import {
  buildEligibleCreditsArray,
  calculateAdjustedCreditAmounts,
  checkHasExpiredCredits,
  describeMissingCredit,
  formatCreditsForBooking,
  formatNumberWithCommas,
  formatTotalWithAllDiscounts,
  getCreditKey,
  isExclusiveCreditLocked,
  useTravelCheckoutOrderTotal,
} from './rules';
import type { TravelCredit } from './types';

const credit = (type: TravelCredit['type'], amount: number, more: Partial<TravelCredit> = {}): TravelCredit => ({
  type,
  typeId: '',
  amount: asDollars(amount),
  ...more,
});

const zelkCash = credit('ZELK_CASH', 30);
const hotel = credit('HOTEL_CREDIT', 20, { typeId: 'H1', creditInstanceId: 'c1' });
const travel = credit('TRAVEL_CREDIT', 40, { typeId: 'T1' });
/**
 * Builds the map of switched-on credits. Pass the very amounts that the list under test has: a
 * copy with another amount has another key and would count as off.
 */
const on = (...credits: TravelCredit[]) => Object.fromEntries(credits.map((entry) => [getCreditKey(entry), true]));

test('a key names everything that tells two credits apart', () => {
  expect(getCreditKey(credit('HOTEL_CREDIT', 25, { typeId: 'H1' }))).toBe('HOTEL_CREDIT-H1-none-none-25');
  // An id of 0 still joins the key, since only undefined and null are left out.
  expect(getCreditKey(credit('HOTEL_CREDIT', 12.5, { typeId: 'H1', id: 0 }))).toBe('HOTEL_CREDIT-H1-none-none-12.5-0');
});

test('credits cover an amount in their order, and points are none of them', () => {
  // The input order doesn't matter. Zelk Cash takes 30 of the 50, the hotel credit the other 20,
  // and the travel credit stays in the list with 0. POINTS belongs to no group of the application
  // order, so it drops out.
  const adjusted = calculateAdjustedCreditAmounts(50, [travel, credit('POINTS', 9), zelkCash, hotel]);
  expect(adjusted.map(({ type, amount }) => [type, amount])).toEqual([
    ['ZELK_CASH', 30],
    ['HOTEL_CREDIT', 20],
    ['TRAVEL_CREDIT', 0],
  ]);
});

test('a booking gets the credits that are on, and no more of them than it costs', () => {
  const all = [travel, hotel, zelkCash];
  // Of 35, Zelk Cash pays 30 and leaves 5 of the hotel credit's 20 to use. Zelk Cash travels in
  // its own field, never in `creditsUsed`.
  expect(formatCreditsForBooking(all, on(hotel, zelkCash), 35)).toEqual({
    zelkCashAmount: 30,
    creditsUsed: [{ creditTypeId: 'H1', creditTypeDescription: 'HOTEL_CREDIT', amount: 5, creditInstanceId: 'c1' }],
  });
  expect(formatCreditsForBooking(all, on(travel), 35).creditsUsed.map(({ amount }) => amount)).toEqual([35]);
  // The rest, 45.99 - 20, is rounded to cents before it is sent, so floating-point noise can't
  // break this exact comparison.
  expect(formatCreditsForBooking(all, on(hotel, travel), 45.99).creditsUsed.map(({ amount }) => amount)).toEqual([
    20, 25.99,
  ]);
});

/**
 * The same credit with another balance: its identity still matches, its key doesn't.
 */
const left = (one: TravelCredit, amount: number): TravelCredit => ({ ...one, amount: asDollars(amount) });
/**
 * The instance id alone identifies this credit, so it is found again below even under the type
 * BLADE_CREDIT.
 */
const freeFlight = credit('RODEDIZA_CREDIT', 195, { creditInstanceId: 'f1' });

// Each row holds the credits an order used, those available now, and the expected message.
test.each<[string, TravelCredit[], TravelCredit[], string | undefined]>([
  ['enough of each', [zelkCash, left(hotel, 5)], [hotel, zelkCash], undefined],
  [
    'less Zelk Cash',
    [zelkCash],
    [left(zelkCash, 5)],
    'Zelk Cash can now pay up to $5.00. Please review the new total.',
  ],
  ['less, but more than it takes', [left(zelkCash, 3)], [left(zelkCash, 5)], undefined],
  [
    'a spent credit',
    [hotel],
    [zelkCash],
    'Hotel credit can’t pay for this booking anymore. Please review the new total.',
  ],
  ['a free flight', [freeFlight], [credit('BLADE_CREDIT', 100, { creditInstanceId: 'f1' })], undefined],
  ['a free flight that states no amount', [freeFlight], [{ ...freeFlight, amount: undefined }], undefined],
  [
    'a free flight that was taken',
    [freeFlight],
    [hotel],
    'BLADE flight credit can’t pay for this booking anymore. Please review the new total.',
  ],
  ['a spent credit that paid nothing', [left(hotel, 0)], [], undefined],
])('an order with %s', (_, used, available, message) => {
  expect(describeMissingCredit(used, available)).toBe(message);
});

test('no discount brings a total below zero', () => {
  const total = { totalCashAmount: '100.10', pointsAppliedDollarValue: 80, travelCreditsDiscount: 20 };
  // In floating point 100.10 - 100 falls just short of 0.1, so this exact value needs a rounded
  // balance.
  expect(formatTotalWithAllDiscounts(total)).toMatchObject({ remainingBalance: 0.1, orderTotalText: '$0.10' });
  expect(formatTotalWithAllDiscounts({ ...total, travelCreditsDiscount: 90 }).orderTotalText).toBe('$0.00');
});

test('only one credit of the exclusive types can be on', () => {
  const platinum = credit('RODEDIZA_CREDIT', 100);
  const credits = [platinum, zelkCash, travel];
  const isLocked = (one: TravelCredit, limit?: number) =>
    isExclusiveCreditLocked(credits, getCreditKey(one), on(zelkCash), limit);
  // With Zelk Cash on and a limit of 1, the other exclusive credit would be the second and is
  // locked. Zelk Cash doesn't count against itself, so it can still be switched off.
  expect(credits.map((one) => isLocked(one, 1))).toEqual([true, false, false]);
  expect(isLocked(platinum)).toBe(false);
});

test('the credits of a booking are listed, and expire unless some came back', () => {
  expect(buildEligibleCreditsArray({ zelkCashUsed: 0 })).toBeUndefined();
  expect(buildEligibleCreditsArray({ zelkCashUsed: 10 })).toEqual([
    { type: 'ZELK_CASH', typeId: '', amount: 10, totalBalance: 10, monthlyLimit: 0 },
  ]);
  const transactions = [{ globalCreditUsed: 25 }];
  expect(checkHasExpiredCredits({ transactions })).toBe(true);
  // A refund of 5 out of 25 is enough: any credit that came back means false.
  expect(checkHasExpiredCredits({ transactions, refundDetails: { travelCreditsValueRefund: 5 } })).toBe(false);
  // Aggregate details replace the transactions, so the 25 spent there no longer counts.
  expect(checkHasExpiredCredits({ transactions, aggregatePaymentDetails: { globalCreditUsed: 0 } })).toBe(false);
});

test.each([
  ['100', '100'],
  ['1000000', '1,000,000'],
  ['1000.125', '1,000.125'],
])('%s reads %s', (text, shown) => expect(formatNumberWithCommas(text)).toBe(shown));

// Credits of 130 against 100 stop at zero. The postpaid and euro rows show the full amount,
// because both skip the discounts.
test.each([
  [{ totalCashAmount: 200, pointsToApply: 8000, pointsAppliedDollarValue: 100 }, '8,000 pts + $100.00'],
  [{ totalCashAmount: 100, pointsToApply: 8000, pointsAppliedDollarValue: 100 }, '8,000 pts'],
  [{ totalCashAmount: 100, travelCreditsDiscount: 130 }, '$0.00'],
  [{ totalCashAmount: 100, pointsToApply: 8000, pointsAppliedDollarValue: 100, isPostPaid: true }, '$100.00'],
  [{ totalCashAmount: 100, travelCreditsDiscount: 30, currencyCode: 'EUR' }, '€100.00'],
])('%j reads %s', (order, text) => expect(useTravelCheckoutOrderTotal(order)).toBe(text));
