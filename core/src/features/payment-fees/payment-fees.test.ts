/*
 * Checks the fee rules as pure functions, with no store or requests. Small builders fill in valid
 * accounts and schedules, so each case names only the fields that decide its fee. The table covers
 * full payments; the last test covers partner payments and which methods need a schedule at all.
 */
import type { WalletAccount, WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { mapVenmoBalanceToPaymentMethod, venmoUnlinkedPlaceholder } from '@core/features/wallet/venmo';
import { type FeeAmounts, feeAmountsOf, needsFeeSchedule } from './rules';
import type { FeeSchedule, FeeScheduleItem } from './types';

/**
 * Shares the id 7 with the cards below, so a rule matched by number alone would hit the wrong
 * account.
 */
const bank: WalletBankAccount = { id: 7, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };
const card = (fields: Partial<WalletCreditCard>): WalletCreditCard => ({
  id: 7,
  uuid: 'c7',
  brand: 'VISA',
  cardNumber: 't',
  cardNumberLastFour: '9910',
  issuer: 'thirdparty',
  thirdPartyCardType: 'DEBIT_CARD',
  ...fields,
});
const zelk = card({ issuer: 'cardless', isZelkCard: true, thirdPartyCardType: undefined });
const venmo = mapVenmoBalanceToPaymentMethod({
  username: 'ada',
  venmoUserId: 1,
  primaryFIType: 'CREDIT',
}) as WalletAccount;

/**
 * Without a `netFeeAmount` the fee has to be worked out from the rule's type and value.
 */
const rule = (fields: Partial<FeeScheduleItem>): FeeScheduleItem => ({
  paymentMethod: 'ACH',
  chargeType: 'FIXED_AMOUNT',
  feeValue: 0,
  ...fields,
});
/**
 * `own` holds entries for single accounts, `byKind` the rules for all methods of a kind, which
 * apply when an account has no entry.
 */
const schedule = (own: Partial<FeeScheduleItem>[], byKind: Partial<FeeScheduleItem>[] = []): FeeSchedule => ({
  walletFeeSchedule: own.map(rule),
  feeSchedule: byKind.map(rule),
});
/**
 * On 1000 dollars this gives 29. On 50 it gives 1.45, which the minimum raises to 3.
 */
const PERCENT = { chargeType: 'PERCENTAGE' as const, feeValue: 2.9, minimumFeeValue: 3 };

// An empty result means that the fee is unknown, which differs from a fee of 0. A rule for a kind
// has its ready-made 99 ignored, as the new card's fee is worked out afresh: 29.
test.each<[what: string, amount: number, method: WalletAccount | undefined, FeeSchedule | undefined, FeeAmounts]>([
  ['nothing to charge', 0, bank, undefined, { grossFeeAmount: 0, netFeeAmount: 0 }],
  ['a schedule that could not be read', 100, bank, undefined, {}],
  [
    'the worked-out fee',
    100,
    bank,
    schedule([{ bankAccountId: 7, netFeeAmount: 1.95, feeValue: 9 }]),
    { grossFeeAmount: 1.95, netFeeAmount: 1.95 },
  ],
  [
    'a promotion',
    100,
    bank,
    schedule([{ bankAccountId: 7, netFeeAmount: 0, grossFeeAmount: 3 }]),
    { grossFeeAmount: 3, netFeeAmount: 0 },
  ],
  [
    'a kind of rule that this version doesn’t know',
    100,
    bank,
    schedule([{ bankAccountId: 7, chargeType: 'TIERED' as never, feeValue: 2 }]),
    {},
  ],
  [
    'a fixed rule alone',
    100,
    bank,
    schedule([{ bankAccountId: 7, feeValue: 2.5 }]),
    { grossFeeAmount: 2.5, netFeeAmount: 2.5 },
  ],
  [
    'a percentage, not its number in dollars',
    1000,
    card({}),
    schedule([{ cardId: 7, ...PERCENT }]),
    { grossFeeAmount: 29, netFeeAmount: 29 },
  ],
  ['the least fee', 50, card({}), schedule([{ cardId: 7, ...PERCENT }]), { grossFeeAmount: 3, netFeeAmount: 3 }],
  [
    'a bank account with a card’s number',
    100,
    bank,
    schedule([{ cardId: 7, netFeeAmount: 3 }]),
    { grossFeeAmount: 0, netFeeAmount: 0 },
  ],
  [
    'a card added a moment ago',
    1000,
    card({}),
    schedule([], [{ paymentMethod: 'THIRD_PARTY_DEBIT_CARD', netFeeAmount: 99, ...PERCENT }]),
    { grossFeeAmount: 29, netFeeAmount: 29 },
  ],
  [
    'a new charge card, which is taken as a debit card',
    100,
    card({ thirdPartyCardType: 'CHARGE_CARD' }),
    schedule([], [{ paymentMethod: 'THIRD_PARTY_DEBIT_CARD', feeValue: 4.95 }]),
    { grossFeeAmount: 4.95, netFeeAmount: 4.95 },
  ],
  ['the program’s card', 1000, zelk, undefined, { grossFeeAmount: 30, netFeeAmount: 0 }],
  ['Venmo by credit card', 200, venmo, undefined, { grossFeeAmount: 6, netFeeAmount: 6 }],
  ['Venmo before it is linked', 200, venmoUnlinkedPlaceholder, undefined, { grossFeeAmount: 0, netFeeAmount: 0 }],
])('the fee with %s', (_, amount, method, known, fees) => {
  expect(feeAmountsOf({ amount, method, schedule: known, isFullPayment: true })).toEqual(fees);
});

test('partner payments have no fee, and only other issuers’ methods need the fee schedule', () => {
  expect(feeAmountsOf({ amount: 100, isFullPayment: false, method: bank })).toEqual({
    grossFeeAmount: 0,
    netFeeAmount: 0,
  });
  // With no method chosen yet the schedule is still needed. The program's card and Venmo have fees
  // that are worked out without one.
  expect([bank, card({}), zelk, venmo, undefined].map((method) => needsFeeSchedule(true, method))).toEqual([
    true,
    true,
    false,
    false,
    true,
  ]);
  expect(needsFeeSchedule(false, bank)).toBe(false);
});
