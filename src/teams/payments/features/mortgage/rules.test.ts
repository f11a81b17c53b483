/*
 * Checks the mortgage rules with plain records and no rendering, along with the chart, phone
 * number and account lookup helpers. Most cases are tables that pair an input with its outcome,
 * often on both sides of a limit. The records hold just the fields a rule reads and are cast to
 * the full type, so a rule that starts reading another field may need it added here.
 */
import type {
  MortgageAutopay,
  MortgageAutopayConfig,
  MortgageLoanBalance,
  MortgagePaymentRecord,
} from '@core/features/mortgage/types';
import type { WalletAccount } from '@core/features/wallet/types';
import { findByAccountId } from '../payment-method/payment-account-id';
import { buildSlices, logoWidthOf } from './chart';
import {
  amountPaidOf,
  amountsForEdit,
  autopayRowOf,
  isAutopayAsSent,
  isAutopayInTime,
  loanNoticeOf,
  paymentTitleOf,
  sheetBeforePaying,
  usePaymentProgress as stepsOf,
} from './rules';
import { dialUrlOf } from './texts';

// With or without the country code and punctuation, a number ends up in the same form.
test.each(['(718) 555-0164', '+17185550164', '1-718-555-0164'])('a lender’s number %s can be called', (phone) =>
  expect(dialUrlOf(phone)).toBe('tel:+17185550164'),
);

// Good standing has two spellings and no notice. 'FORECLOSURE' isn't in the map of notices, so it
// gets the general one.
test.each([
  ['GOOD_STANDING', undefined],
  ['GoodStanding', undefined],
  ['PAID_IN_FULL', 'paidInFull'],
  ['FORECLOSURE', 'notInGoodStanding'],
])('a loan in %s shows the notice %s', (status, notice) => expect(loanNoticeOf(status)).toBe(notice));

// A started cancellation still counts as initiated, while a completed one falls back to the first
// step. A completed return renames the second step to 'Payment failed'. Matching is
// case-sensitive, so 'completed' is unknown and has no steps.
test.each([
  ['Completed', ['Payment scheduled', 'Payment initiated', 'Payment complete']],
  ['Cancellation Started', ['Payment scheduled', 'Payment initiated']],
  ['Cancellation Completed', ['Payment scheduled']],
  ['Return Completed', ['Payment scheduled', 'Payment failed']],
  ['completed', []],
])('%s has reached %j', (status, names) => {
  // The function calls no React hooks, whatever its prefix suggests, so it can run outside a
  // component.
  expect(stepsOf(status).flatMap(({ name, isReached }) => (isReached ? name : []))).toEqual(names);
});

// The card's `id` and the bank's `accountId` are both 7, and the bank wins for text and number
// alike. The card is still found by its `uuid`, but the bank's own `id` of 3 finds nothing.
test('a bank account is found by the id that payments name, also where a card has that number', () => {
  const card = { id: 7, uuid: 'c7', issuer: 'thirdparty' } as WalletAccount;
  const bank = { id: 3, accountId: 7, achAccount: '4321' } as WalletAccount;
  const found = ['7', 7, 'c7', '3', undefined].map((id) => findByAccountId([card, bank], id));
  expect(found).toEqual([bank, bank, card, undefined, undefined]);
});

// The cash is taken off the total: 2100 - 63 = 2037. When nothing was charged, the value of the
// points is used. Without a mode, a due date or interest makes a payment monthly, and the last
// case has neither.
test.each([
  [{ total: { amount: 2100 }, zelkCashUsed: 63, paymentMode: 'contractual' }, 2037, 'Monthly payment'],
  [{ total: { amount: 0 }, pointsUsedCashValue: 55, paymentMode: 'additional' }, 55, 'Additional payment'],
  [{ total: { amount: 2100 }, dueDate: '2027-04-01' }, 2100, 'Monthly payment'],
  [{ total: { amount: 2100 }, breakdown: { principal: 900, interest: 1200 } }, 2100, 'Monthly payment'],
  [{ total: { amount: 2100 }, breakdown: { principal: 0, additionalPrincipal: 2100 } }, 2100, 'Mortgage payment'],
])('the payment %j', (payment, amount, title) => {
  const record = payment as MortgagePaymentRecord;
  expect([amountPaidOf(record), paymentTitleOf(record)]).toEqual([amount, title]);
});

// 2150 + 50 + 25 = 2225 for a monthly payment, and 0 + 50 + 25 = 75 for an additional one. The old
// total of 2126 and the processing fee of 3 play no part. The base holds the fee as first charged,
// 25, while `fees` carries its current price, 30.25.
test.each([
  ['contractual', 2225],
  ['additional', 75],
])('an edited %s payment starts from what the servicer asks for now', (paymentMode, baseTotal) => {
  const fee = (amount: number, type = 'BALANCE') => ({ type, description: `${type} fee`, charge: { amount } });
  const payment = {
    paymentMode,
    total: { amount: 2126 },
    breakdown: { additionalPrincipal: 50 },
    fees: [fee(25), fee(3, 'PAYMENT_PROCESSING')],
  } as MortgagePaymentRecord;
  const balance = { total: { amount: 2150 }, fees: [fee(30.25)] } as MortgageLoanBalance;
  expect(amountsForEdit(payment, balance)).toMatchObject({ baseTotal, fees: [fee(30.25)] });
});

const external = (recurrence: string) => ({ externalAutopaymentConfig: { recurrence } });

// The order of the checks shows here: an external biweekly autopay is reported as such even though
// a biweekly payment exists too, and 'not-allowed' comes before the route to setup.
test.each<[Partial<MortgageAutopay>, boolean, object]>([
  [external('BI_WEEKLY'), true, { accessory: 'on', sheet: 'cannot-transfer' }],
  [{}, true, { accessory: 'caret', sheet: 'biweekly' }],
  [{ ...external('MONTHLY'), isAllowed: false }, false, { accessory: 'caret', sheet: 'not-allowed' }],
  [external('MONTHLY'), false, { accessory: 'caret', route: 'MortgageAutopaySetup' }],
  [{ autopaymentConfig: {} as MortgageAutopayConfig }, false, { accessory: 'on', route: 'MortgageAutopaySettings' }],
])('the autopay row for %j', (autopay, hasBiweeklyPayment, row) => {
  // The spread comes last, so a case can override `isAllowed`.
  expect(autopayRowOf({ isAllowed: true, ...autopay }, hasBiweeklyPayment)).toEqual(row);
});

// The fourth argument says that autopay can't pay. Its own scheduled run is then left out of the
// count, so only a separate one-time payment still brings up a sheet.
test('an autopay without a payment method doesn’t count as taking care of the monthly payment', () => {
  const autopay = { isAllowed: true, autopaymentConfig: {} as MortgageAutopayConfig };
  const run = { paymentSource: 'AUTO_PAY', paymentStatus: { value: 'Scheduled' } } as MortgagePaymentRecord;
  const own = { ...run, paymentSource: 'ONE_TIME' };
  expect(sheetBeforePaying(autopay, [run], false)).toBe('active-autopay');
  expect(sheetBeforePaying(autopay, [run], false, false)).toBeUndefined();
  expect(sheetBeforePaying(autopay, [run, own], false, false)).toBe('scheduled-payment');
});

// Ids are compared as text, so '7' equals 7, and a missing `useZelkCash` equals false. The escrow
// amount is not compared.
test.each([
  [{}, true],
  [{ paymentAccountId: 8 }, false],
  [{ paymentDate: '2027-04-06' }, false],
  [{ additionalPrincipal: 200 }, false],
  [{ useZelkCash: true }, false],
])('an autopay that names no request is the one that was sent with %j: %s', (changes, isSent) => {
  const saved = { paymentAccountId: '7', firstPaymentDate: '2027-04-05', additionalPrincipal: 0 };
  const sent = { paymentAccountId: 7, paymentDate: '2027-04-05', additionalPrincipal: 0, escrowAmount: 5 };
  expect(isAutopayAsSent(saved as MortgageAutopayConfig, { ...sent, ...changes })).toBe(isSent);
});

// The late date itself is already too late: the 16th passes and the 17th doesn't. Without a late
// date the limit is the first of the next month, here May 1.
test.each([
  ['2027-04-16', '2027-04-17', true],
  ['2027-04-17', '2027-04-17', false],
  ['2027-04-30', undefined, true],
  ['2027-05-01', undefined, false],
])('autopay on %s pays what is due on April 1 and late from %s: %p', (nextPaymentDate, lateDate, isInTime) => {
  const autopaymentConfig = { id: 'a', nextPaymentDate } as MortgageAutopay['autopaymentConfig'];
  expect(isAutopayInTime({ isAllowed: true, autopaymentConfig }, { dueDate: '2027-04-01', lateDate })).toBe(isInTime);
});

// An SVG arc that ends where it starts isn't drawn, so a full ring needs two arcs outside and two
// inside, which makes four.
test('a slice of more than half takes the large arc, and a whole ring is drawn in halves', () => {
  const ring = { center: 50, outerRadius: 50, innerRadius: 30, total: 4 };
  // Rounds each coordinate, including tiny ones in exponent form, so that floating-point noise
  // from the trigonometry can't fail the comparison.
  const pathsOf = (...values: number[]) =>
    buildSlices(
      values.map((value) => ({ value, color: '', label: '', formattedValue: '' })),
      ring,
    ).map(({ path }) => path.replace(/-?[\d.]+(e-\d+)?/g, (number) => String(Math.round(Number(number)))));
  expect(pathsOf(1, 3)).toEqual([
    'M 100 50 A 50 50 0 0 0 50 0 L 50 20 A 30 30 0 0 1 80 50 Z',
    'M 50 0 A 50 50 0 1 0 100 50 L 80 50 A 30 30 0 1 1 50 20 Z',
  ]);
  expect(pathsOf(4)[0]?.match(/A/g)).toHaveLength(4);
});

// A ratio of 120 to 40 gives three times 30; without a height the width is 30.
test('a logo takes its width from its address', () => {
  expect(['/new_/w_120,h_40/a.svg', '/w_120/a.svg'].map(logoWidthOf)).toEqual([90, 30]);
});
