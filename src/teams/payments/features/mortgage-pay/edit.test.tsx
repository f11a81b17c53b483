import { timeService } from '@core/services/time/time-service';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import OneTimePaymentScreen from './screens/OneTimePaymentScreen';

const bank = { id: 1, accountId: 31, name: 'Checking', achAccount: '1111', verificationStatus: 'VERIFIED' };
const scheduled = {
  id: 'own',
  status: 'scheduled',
  method: 'BANK_ACCOUNT',
  paymentSource: 'ONE_TIME',
  paymentDate: '2027-03-20',
  paymentMode: 'contractual',
  paymentAccountId: '31',
  isZelk: true,
  total: { amount: 2150 },
  breakdown: { additionalPrincipal: 50 },
  fees: [],
};

test.each([
  ['replaces a scheduled payment that is as it was', scheduled, 1],
  ['doesn’t replace one that a co-borrower has changed', { ...scheduled, breakdown: { additionalPrincipal: 500 } }, 0],
  ['doesn’t replace one that was canceled on another device', { ...scheduled, status: 'canceled' }, 0],
])('an edit %s', async (_, stored, changes) => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  const home = { uuid: 'home', inNetwork: false, isMortgage: true, loanUuid: 'loan' };
  const answers: Record<string, unknown> = {
    '/wallet': { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [] },
    '/resident/unit': home,
    '/mortgage/loans/loan/amount-due': { id: 'due', dueDate: '2027-04-01', total: { amount: 2100 } },
    '/mortgage/loans/loan/payments': { payments: [scheduled] },
    '/mortgage/fee-schedule': { feeSchedule: [{ paymentMethod: 'ACH', chargeType: 'FIXED_AMOUNT', feeValue: 0 }] },
  };
  const save = jest.fn(async () => ({ data: {} }));
  const store = createPaymentStore({ home, answers, post: save });
  showPayment(store, <OneTimePaymentScreen route={{ params: { editPaymentId: 'own' } } as never} />);
  const update = await screen.findByRole('button', { name: /^Update to/ });
  await waitFor(() => expect(update.getAttribute('aria-disabled')).not.toBe('true'));
  answers['/mortgage/loans/loan/payments'] = { payments: [stored] };
  await act(async () => void fireEvent.click(update));
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(save).toHaveBeenCalledTimes(changes);
  clock.mockRestore();
});
