/*
 * Renders the tracking of one uncashed check under two payment statuses and looks for the cancel
 * button, so the status alone makes the difference.
 */
import { screen } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import CheckTrackingScreen from './screens/CheckTrackingScreen';

test.each([
  ['Action Required', true],
  ['Reversed', false],
])('a check in the mail whose payment reads “%s” can be canceled: %s', async (status, canCancel) => {
  const payment = { id: 'check', status, paymentFlowType: 'OUT_OF_NETWORK_CARDLESS_PHYSICAL_CHECK' };
  const answers = {
    '/payment/history/v2': { payments: [payment] },
    '/check/check/check-tracking-history': { checkNumber: '9001', isMailed: true, isCashed: false },
    '/wallet': { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
  };
  showPayment(createPaymentStore({ home: { uuid: 'home' }, answers }), () => (
    <CheckTrackingScreen route={{ params: { checkId: 'check' } } as never} />
  ));
  // The check number appears only after both queries have loaded. Without this wait, the missing
  // button of a reversed payment would prove nothing.
  await screen.findByText('9001');
  expect(screen.queryByRole('button', { name: 'Cancel check' }) !== null).toBe(canCancel);
});
