import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import type { WalletAccount, WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { asDollars } from '@core/services/format/money';
import { checkIsDuplicatePayment } from '../housing-checkout/duplicate-payments';
import { maskAccountNumber } from '../payment-method/account-numbers';
import { getInitialPaymentForm } from './initial-payment-form';
import { type AfterAmount, amountError, confirmAmount, NO_PROPERTY_MANAGER, typedCentsToDollars } from './rules';

const open = { minimumAmount: 0, balanceDue: 1200, underPaymentAllowed: true, overPaymentAllowed: true };
const strict = { ...open, underPaymentAllowed: false, overPaymentAllowed: false };

test.each([
  [99, open, 'Payments must be at least $1'],
  [100, open, undefined],
  [49_999, { ...strict, minimumAmount: 500 }, 'Your property requires that you may not pay less than $500.00'],
  [50_000, { ...open, minimumAmount: 500 }, undefined],
  [10_000_000, open, undefined],
  [10_000_001, strict, 'Payments cannot be greater than $100,000'],
  [119_999, strict, 'This property does not allow underpayments'],
  [120_000, strict, undefined],
  [120_001, strict, 'This property does not allow overpayments'],
])('%d cents', (cents, limits, error) => {
  expect(amountError(typedCentsToDollars(cents), limits)).toBe(error);
});

test.each<[isInNetwork: boolean, isPropertyManagerSetUp: boolean, isEditing: boolean, AfterAmount]>([
  [true, false, false, { goTo: 'checkout' }],
  [true, true, true, { goTo: 'back' }],
  [false, true, false, { goTo: 'check' }],
  [false, false, true, { goTo: 'back' }],
  [false, false, false, { error: NO_PROPERTY_MANAGER }],
])('in network %s, manager %s, editing %s', (isInNetwork, isPropertyManagerSetUp, isEditing, next) => {
  expect(confirmAmount(100, open, { isInNetwork, isPropertyManagerSetUp, isEditing })).toEqual(next);
});

describe('a payment like the last one', () => {
  const now = Date.parse('2026-12-26T12:00:00Z');
  const paid = (hoursAgo: number, amount: number, status = 'Processing'): PaymentHistoryItem => ({
    id: `${hoursAgo}`,
    status,
    amount: asDollars(amount),
    time: new Date(now - hoursAgo * 60 * 60 * 1000).toISOString(),
  });

  const CANCELED = {
    paymentProgress: [{ name: 'Check canceled', isReached: true, isErrorState: false, isCheckCanceled: true }],
  };

  test.each<[what: string, rentPayments: PaymentHistoryItem[], isDuplicate: boolean]>([
    ['is told to the cent', [paid(2, 100.004)], true],
    ['counts for a day', [paid(23.9, 100)], true],
    ['and no longer', [paid(24, 100)], false],
    ['is looked for behind one that came to nothing', [paid(1, 100, 'Failed'), paid(2, 100)], true],
    ['is no repeat once its money is back', [paid(1, 100, 'Refunded')], false],
    [
      'is no repeat of a canceled check, whose status says nothing of it',
      [{ ...paid(1, 100, 'Sent'), ...CANCELED }],
      false,
    ],
    ['does not hide behind a newer one', [paid(1, 50), paid(2, 100)], false],
    ['needs a history', [], false],
  ])('%s', (_, rentPayments, isDuplicate) => {
    expect(checkIsDuplicatePayment({ rentPayments, amount: 100, now })).toBe(isDuplicate);
  });
});

describe('the method that a payment starts with', () => {
  const card = (id: number, fields: Partial<WalletCreditCard>): WalletCreditCard => ({
    id,
    uuid: `c${id}`,
    brand: 'VISA',
    cardNumber: `t${id}`,
    cardNumberLastFour: `000${id}`,
    issuer: 'thirdparty',
    ...fields,
  });
  const bank: WalletBankAccount = { id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };
  const zelkCard = card(1, { issuer: 'cardless', isZelkCard: true });
  const alaskaCreditCard = card(2, { thirdPartyCardType: 'CREDIT_CARD', cardProduct: 'ALASKA_VISA_SIGNATURE' });
  const start = (
    allPaymentMethods: WalletAccount[],
    last?: PaymentHistoryItem['paymentMethodDetails'],
    isOON = false,
  ) =>
    getInitialPaymentForm({
      isOONAppPayment: isOON,
      isCardholder: true,
      allPaymentMethods,
      rentPayments: last ? [{ id: 'p', paymentMethodDetails: last }] : [],
      paymentMethodScopes: ['ACH', 'THIRD_PARTY_CREDIT_CARD'],
      zelkCard,
      alaskaCreditCard,
    });

  test('is the only one there is', () => {
    expect(start([])).toEqual({ initWithZelkCard: false });
    // The account carries the card's number, and is no card for that.
    expect(start([bank])).toEqual({ initWithZelkCard: false, isCardholder: true, paymentMethodId: 1 });
    expect(start([zelkCard])).toMatchObject({ initWithZelkCard: true, creditCardNumber: 't1' });
    expect(start([], undefined, true)).toEqual({ initWithZelkCard: true, paymentMethodId: 1 });
  });

  test('is one of two cards when it was used last, and else left open', () => {
    const all = [bank, zelkCard, alaskaCreditCard];
    expect(start(all, { moneyAccountType: 'ZELK_CARD' })).toEqual({ initWithZelkCard: true, paymentMethodId: 1 });
    expect(start(all, { moneyAccountType: 'THIRD_PARTY_CARD', name: 'VISA', lastFour: '0002' })).toMatchObject({
      initWithZelkCard: false,
      paymentMethodId: 2,
      creditCardNumber: 't2',
    });
    expect(start(all, { moneyAccountType: 'BANK_ACCOUNT', lastFour: 4321 })).toEqual({ initWithZelkCard: false });
  });
});

test.each([
  ['123456789', '*****6789'],
  ['6789', '6789'],
  ['1234-5678', '1234-5678'],
  ['Account 0012345', 'Account ***2345'],
])('%s is shown as %s', (text, masked) => expect(maskAccountNumber(text)).toBe(masked));
