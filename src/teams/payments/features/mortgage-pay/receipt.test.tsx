import { toPaymentRecord } from '@core/features/mortgage/requests';
import { setLastPaymentConfirmation } from '@core/features/mortgage/state';
import { screen } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import PaymentConfirmationScreen from './screens/PaymentConfirmationScreen';

function showReceipt(terms: object) {
  const home = { uuid: 'home', isMortgage: true, loanUuid: 'loan' };
  const store = createPaymentStore({ home, answers: {} });
  const record = { id: 'own', status: 'completed', paymentDate: '2027-03-20', isZelk: true, fees: [], breakdown: {} };
  const payment = toPaymentRecord({ ...record, ...terms } as never);
  store.dispatch(setLastPaymentConfirmation({ payment, borrowerName: 'Ada' }));
  showPayment(store, PaymentConfirmationScreen);
}

test.each([
  ['from a bank account', { total: { amount: 2100 }, method: 'BANK_ACCOUNT' }, true],
  ['of points alone', { total: { amount: 0 }, pointsUsed: 5000, pointsUsedCashValue: 27.5 }, false],
])('the receipt of a payment %s promises points only if it earns some', async (_, terms, earnsPoints) => {
  showReceipt(terms);
  await screen.findByText(/^Please allow 24-48 hours/);
  expect(screen.queryByText(/points to be deposited/) !== null).toBe(earnsPoints);
});

test('the receipt of a payment for a later day says that it uses Zelk Cash', async () => {
  showReceipt({ status: 'scheduled', total: { amount: 2100 }, method: 'CREDIT_CARD', useZelkCash: true });
  expect(await screen.findByText('Use Zelk Cash')).toBeTruthy();
});
