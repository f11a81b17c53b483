import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { buildFeeGroups, separate } from './fee-groups';
import { dueNote, type PaymentSituation, paymentButtonState } from './rules';

const situation = (changes: Partial<PaymentSituation> = {}): PaymentSituation => ({
  balanceDue: 500,
  adjustedBalanceDue: 500,
  processingTotal: 0,
  isInFlight: false,
  isBlocked: false,
  takesOtherAmounts: true,
  ...changes,
});

test.each<[string, Partial<PaymentSituation>, object]>([
  ['rent is due', {}, { paymentButtonColor: 'primary', totalBalanceValue: 500, shouldOpenEditAmountSheet: false }],
  [
    'part of it is on its way, known to the ledger and not',
    { adjustedBalanceDue: 300, processingTotal: 200, isInFlight: true },
    { paymentButtonColor: 'secondary', totalBalanceValue: 100, shouldOpenEditAmountSheet: false },
  ],
  [
    'all of it is',
    { adjustedBalanceDue: 0, isInFlight: true },
    { totalBalanceValue: 0, shouldOpenEditAmountSheet: true },
  ],
  [
    'all of it is, and the property takes nothing else',
    { adjustedBalanceDue: 0, isInFlight: true, takesOtherAmounts: false },
    { shouldOpenEditAmountSheet: false },
  ],
  [
    'a credit',
    { balanceDue: -20, adjustedBalanceDue: -20 },
    { paymentButtonColor: 'secondary', totalBalanceValue: -20 },
  ],
  ['cents that don’t add up in binary', { adjustedBalanceDue: 0.3, processingTotal: 0.1 }, { totalBalanceValue: 0.2 }],
  ['a blocked home', { isBlocked: true }, { paymentDisabled: true }],
  ['a property that has left', { propertyStatus: 'OFFBOARDED' }, { paymentDisabled: true }],
])('the pay button: %s', (_, changes, expected) => {
  expect(paymentButtonState(situation(changes), 'primary')).toMatchObject(expected);
});

test.each([
  ['2027-01-01', 'Due in 6 days', 'soon'],
  ['2026-12-27', 'Due tomorrow', 'soon'],
  ['2026-12-26', 'Due today', 'soon'],
  ['2026-12-24', '2 days late', 'late'],
  ['2027-02-01', 'Due in 37 days', 'calm'],
])('a charge of %s: %s', (date, text, tone) => {
  const lateInTheEvening = new Date(2026, 11, 26, 23, 30).getTime();
  expect(dueNote([{ date: '2027-03-01' }, { date }, {}], lateInTheEvening)).toEqual({ text, tone });
});

const fee = (paymentMethod: string, feeValue = 3, feeSource?: 'PARTNER'): FeeScheduleItem => ({
  paymentMethod,
  chargeType: 'PERCENTAGE',
  feeValue,
  feeSource,
});
const AMEX = fee('THIRD_PARTY_AMEX_DEBIT_CARD', 2.5);
const DISCOVER = fee('THIRD_PARTY_DISCOVER_DEBIT_CARD');
const OTHERS = [fee('THIRD_PARTY_CREDIT_CARD'), fee('THIRD_PARTY_DEBIT_CARD')];

describe('a property’s fees by family', () => {
  test('Amex and Discover have a row only where international cards are told apart', () => {
    const apart = buildFeeGroups([...OTHERS, AMEX, DISCOVER, fee('THIRD_PARTY_INTERNATIONAL_CARD')]);
    expect(apart.discoverAmexDebitFees?.feeCollection).toMatchObject([{ feeValue: 2.5 }]);
    expect(apart.internationalCardFees?.feeCollection).toHaveLength(1);
    const together = buildFeeGroups([...OTHERS, AMEX, DISCOVER]);
    expect(Object.keys(together).sort()).toEqual([
      'creditCardFees',
      'debitCardFees',
      'partnerFeesPresent',
      'zelkCardFees',
    ]);
    expect(together.zelkCardFees?.feeCollection).toMatchObject([{ paymentMethod: 'ZELK_CARD', feeValue: 0 }]);
  });

  test('a partner’s fees say whose they are; a free transfer needs no word', () => {
    const groups = buildFeeGroups([fee('THIRD_PARTY_VISA', 1, 'PARTNER'), fee('ACH', 0, 'PARTNER'), ...OTHERS]);
    expect(groups.debitCardFees?.disclosure).toContain('Debit fees are not set by Zelk');
    expect(groups.debitCardFees?.feeCollection).toHaveLength(1);
    expect(groups.bankFees).toEqual({ key: 'ACH', feeCollection: [expect.anything()] });
    expect(buildFeeGroups([fee('ACH', 2, 'PARTNER')]).bankFees?.disclosure).toContain('paying with a bank account');
  });

  test.each([[[]], [undefined], ['down']])('no schedule: %j', (schedule) => {
    expect(buildFeeGroups(schedule)).toEqual({ partnerFeesPresent: false });
  });
});

test('separating keeps the order on both sides', () => {
  expect(separate([5, 2, 3, 4, 1], (number) => number % 2 === 0)).toEqual([
    [2, 4],
    [5, 3, 1],
  ]);
});
