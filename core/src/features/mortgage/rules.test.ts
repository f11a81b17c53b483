/*
 * Pins down the money and eligibility rules of mortgage payments with small hand-made inputs:
 * transaction fees, reward points, date restrictions, fee merging, breakdown lines, autopay bodies
 * and the order of homes. The functions named `use…` are imported under plain names and called
 * outside any component, so these tests fail if one of them starts to call a React hook.
 */
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import type { WalletAccount } from '@core/features/wallet/types';
import { usePaymentBreakdownLineItems as breakdownLines, useMortgageRewardPoints as rewardPoints } from './amounts';
import {
  buildCreateAutopayPayload,
  buildUpdateAutopayPayload,
  usePaymentMethodDetails as methodDetails,
} from './autopay';
import {
  calculateMortgageTransactionFee,
  formatMortgageFeePillCopy,
  isMortgageFeeUnknown,
  resolveMortgageFeeScheduleItem,
} from './fee-schedule';
import { validatePointAmount } from './points';
import {
  useAdditionalPaymentRestrictions as allowedExtras,
  determinePaymentUIState,
  mergeFeesForEdit,
} from './restrictions';
import { sortMortgageUnitsByRecency } from './units';

const percent = (paymentMethod: string, feeValue: number, minimumFeeValue?: number): FeeScheduleItem => ({
  paymentMethod,
  chargeType: 'PERCENTAGE',
  feeValue,
  minimumFeeValue,
});
/**
 * `fields` is spread last, so a case can replace the issuer. The card and `bank` share the id 7,
 * so a wallet rule has to be matched by `cardId` or `bankAccountId`, not by the number alone.
 */
const card = (fields: object) => ({ id: 7, uuid: 'card', issuer: 'thirdparty', ...fields }) as WalletAccount;
const debit = (brand: string) => card({ brand, thirdPartyCardType: 'DEBIT_CARD' });
const bank = { id: 7, achAccount: '4321' } as WalletAccount;
const open = { allowed: true };
const closed = { allowed: false };

describe('transaction fees', () => {
  // The fee values 0, 1 and 2 differ so that the result shows which rule was picked. There is no
  // entry for Amex debit or for credit cards, which the fallback cases need.
  const schedule = [
    percent('ACH', 0),
    percent('THIRD_PARTY_DEBIT_CARD', 1),
    percent('THIRD_PARTY_DISCOVER_DEBIT_CARD', 2),
  ];

  test.each([
    ['Amex debit falls back to Discover debit first', debit('AMEX'), [], 2],
    ['a credit card never falls back to debit', card({}), [], undefined],
    ['the Zelk Card has no rule', card({ issuer: 'cardless' }), [], undefined],
    ['a wallet rule wins', debit('VISA'), [{ cardId: 7, feeValue: 9 }], 9],
    ['a bank account ignores a card with its id', bank, [{ cardId: 7, feeValue: 9 }], 0],
    ['a card ignores a bank account with its id', debit('VISA'), [{ bankAccountId: 7, feeValue: 9 }], 1],
  ])('%s', (_, method, walletRules, feeValue) => {
    expect(resolveMortgageFeeScheduleItem(method, schedule, walletRules)?.feeValue).toBe(feeValue);
  });

  test('a rule of an unknown kind is no free payment', () => {
    // Spread after the other fields, this replaces a valid charge type and fee. The `never` cast
    // lets a kind through that the types don't know.
    const tiered = { chargeType: 'TIERED' as never, feeValue: 3 };
    const ofKind = [{ ...percent('THIRD_PARTY_DEBIT_CARD', 1), ...tiered }];
    expect(isMortgageFeeUnknown(debit('VISA'), ofKind, [])).toBe(true);
    // The wallet rule still wins here: its unknown kind makes the fee unknown, although the
    // schedule has a usable debit rule.
    expect(isMortgageFeeUnknown(debit('VISA'), schedule, [{ cardId: 7, ...tiered }])).toBe(true);
    // A wallet rule may leave out its charge type and still be known. The last check below shows
    // that a schedule rule may not.
    expect(isMortgageFeeUnknown(debit('VISA'), schedule, [{ cardId: 7, feeValue: 9 }])).toBe(false);
    expect(isMortgageFeeUnknown(bank, ofKind, [])).toBe(false);
    expect(isMortgageFeeUnknown(bank, [{ paymentMethod: 'ACH', feeValue: 3 } as FeeScheduleItem], [])).toBe(true);
  });

  // 2.9% of 50 is 1.45, which the minimum lifts to 3; on 1000 it is 29, above the minimum. An
  // amount of 0 costs nothing, minimum or not, and its pill gives no estimate. 3% of 33.5 is
  // 1.005, and the half cent must go up to 1.01. A fixed fee ignores the amount.
  test.each([
    [50, percent('', 2.9, 3), 3, '2.9% fee (~$3)'],
    [1000, percent('', 2.9, 3), 29, '2.9% fee (~$29)'],
    [0, percent('', 2.9, 3), 0, '2.9% fee'],
    [33.5, percent('', 3), 1.01, '3% fee (~$1)'],
    [10, { ...percent('', 4.95), chargeType: 'FIXED_AMOUNT' as const }, 4.95, '$4.95 fee'],
  ])('on $%d', (amount, rule, fee, pill) => {
    expect([calculateMortgageTransactionFee(amount, rule), formatMortgageFeePillCopy(rule, amount)]).toEqual([
      fee,
      pill,
    ]);
  });
});

// Bank accounts and debit cards earn a flat number. The third and last rows have the same card
// kind and brand, so only `paymentMethodType` explains why one earns 499 and the other 0.
test.each([
  ['BANK_ACCOUNT', undefined, 100],
  ['THIRD_PARTY_CARD', { thirdPartyCardType: 'DEBIT_CARD' }, 250],
  ['THIRD_PARTY_CARD', { thirdPartyCardType: 'CREDIT_CARD', brand: 'MASTERCARD' }, 499],
  ['THIRD_PARTY_CARD', { thirdPartyCardType: 'CREDIT_CARD', brand: 'VISA' }, 0],
  ['ZELK_MASTERCARD_V2', { thirdPartyCardType: 'CREDIT_CARD', brand: 'MASTERCARD' }, 0],
] as const)('%s %j earns %d points on $999.98', (paymentMethodType, paymentMethodCreditCard, points) => {
  // Half of 999.98 is 499.99, so the expected 499 proves that points are rounded down.
  const question = { paymentMethodType, paymentMethodCreditCard, paymentMethodId: 1, paymentAmount: 999.98 };
  expect(rewardPoints(question).points).toBe(points);
});

test('a missing rule allows an extra but refuses a kind of payment', () => {
  const day = { additionalEscrowPayment: open, feeRestrictions: closed, paymentMethods: [] };
  // No date is needed, as `day` has no date-shaped key and is used directly. Fees are refused
  // through the `feeRestrictions` fallback, and an empty `paymentMethods` list refuses points
  // where an absent one would allow them.
  expect(allowedExtras(undefined, 'additional', day)).toEqual({
    canShowAdditionalPrincipal: true,
    canShowAdditionalEscrow: true,
    canShowFees: false,
    canShowZelkPoints: false,
  });
  // Escrow is the one kind allowed, so the choice shows, monthly is disabled, the additional
  // payment is preselected and the mode is escrow only.
  expect(Object.values(determinePaymentUIState(day))).toEqual([true, true, true, true]);
  expect(Object.values(determinePaymentUIState(undefined))).toEqual([false, false, false, false]);
});

test('an edit keeps its own fees and offers only those that no other payment covers', () => {
  const fee = (description: string, amount = 1) => ({ type: 'BALANCE', description, charge: { amount } });
  const restrictions = { Taken: { allowed: false, rejectionReason: 'FEE_PAYMENT_ALREADY_SCHEDULED' } };
  // "Own" costs 2 here but 1 in the payment. Both have the same key, so the payment's copy must
  // survive.
  const loanFees = [fee('Free'), fee('Own', 2), fee('Taken'), fee('')];
  expect(mergeFeesForEdit([fee('Own')], loanFees, { feePayment: { allowed: true, restrictions } })).toEqual([
    fee('Own'),
    fee('Free'),
  ]);
});

test('a breakdown leaves out empty lines, and is empty without a monthly part', () => {
  const breakdown = { principal: 900, interest: 0, escrow: 300, buydownSubsidyAmount: -50 };
  const lines = breakdownLines({ breakdown, feesAmount: 0, pointsUsedCashValue: 100 });
  // The sign is folded into the amount, so the expected values read as plain additions and
  // deductions.
  expect(lines.map(({ label, amount, isNegative }) => [label, isNegative ? -amount : amount])).toEqual([
    ['Principal', 900],
    ['Escrow', 300],
    ['Buydown Credit', -50],
    ['Pay with points', -100],
  ]);
  // An additional principal of 500 alone doesn't make a breakdown.
  expect(breakdownLines({ breakdown: { principal: 0, additionalPrincipal: 500 } })).toEqual([]);
});

// NaN needs a check of its own, because every comparison with it is false and a bare upper limit
// would let it pass. The limit itself, 5000, is still valid.
test.each([
  [Number.NaN, 'Please enter a valid point amount'],
  [5000, undefined],
  [5001, 'You have 5,000 points available'],
])('%d of 5,000 points', (points, message) => expect(validatePointAmount(points, 5000).errorMessage).toBe(message));

test('autopay bodies keep a false Zelk Cash choice and a zero escrow, and only a new one transfers', () => {
  const input = {
    paymentAccountId: 'a',
    paymentDate: '2025-07-01',
    additionalPrincipal: 0,
    escrowAmount: 0,
    isExternalTransfer: true,
  };
  // `toStrictEqual` also fails on keys set to undefined, so the zero principal and the transfer
  // flag must be left out altogether.
  expect(buildUpdateAutopayPayload({ ...input, useZelkCash: false })).toStrictEqual({
    recurringPayment: { escrowPayment: { totalAmount: 0 } },
    paymentAccountId: 'a',
    paymentDate: '2025-07-01',
    useZelkCash: false,
  });
  expect(buildCreateAutopayPayload(input).isExternalTransfer).toBe(true);
  expect(buildCreateAutopayPayload(input)).not.toHaveProperty('useZelkCash');
});

test('a card held by the servicer counts as a debit card', () => {
  // Without account information the last four digits become asterisks. The 250 points equal the
  // flat debit figure above, even for a payment of 10.
  expect(methodDetails({ paymentAccount: { type: 'PAYMENT_CARD' }, paymentMethodId: 1, paymentAmount: 10 })).toEqual({
    label: 'Debit card',
    details: 'Ending in ****',
    estimatedPoints: '250',
  });
});

test('homes are ordered newest first, then by address, with undated ones last', () => {
  const connectionCreateTime = '2025-01-01T00:00:00Z';
  // B and C share a connection time, so the address decides. It is compared as text, which puts
  // "12 Elm" before "3 Oak"; numeric order would reverse them.
  const homes = [
    { uuid: 'A' },
    null,
    { uuid: 'B', address: '3 Oak', connectionCreateTime },
    { uuid: 'C', address: '12 Elm', connectionCreateTime },
  ];
  expect(sortMortgageUnitsByRecency(homes).map(({ uuid }) => uuid)).toEqual(['C', 'B', 'A']);
});
