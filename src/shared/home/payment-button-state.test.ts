import { type PaymentSituation, paymentButtonState } from './payment-button-state';

const situation = (changes: Partial<PaymentSituation> = {}): PaymentSituation => ({
  balanceDue: 500,
  adjustedBalanceDue: 500,
  processingTotal: 0,
  isInFlight: false,
  isBlocked: false,
  takesMore: true,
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
    'all of it is, and the property takes no more',
    { adjustedBalanceDue: 0, isInFlight: true, takesMore: false },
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
