import { setAuthTokens } from '@core/features/auth/state';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { selectRentCreditError } from '@core/features/rent-credits/state';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, screen, waitFor } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { PaymentSettingsInn } from './parts/PaymentSettingsInn';
import { PointsToEarn } from './parts/PointsToEarn';

const bank = { id: 31, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED', defaultAccount: true };
const paymentMethodDetails = { moneyAccountType: 'BANK_ACCOUNT', lastFour: '4321' };

test.each([
  [900, true],
  [1000, false],
])('rent of $1,000 promises points beside a rent credit of $%i: %s', async (totalValue, isPromised) => {
  const store = createPaymentStore({
    home: { uuid: 'home', inNetwork: true },
    answers: {
      '/wallet': { bankAccounts: [bank], creditCards: [], preFetchedCreditCards: [] },
      '/payment/history/v2': { payments: [{ id: 'last', paymentMethodDetails }] },
      '/loyalty/credits/rent': { totalValue },
    },
  });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  showPayment(store, <PointsToEarn amount={1000} />);
  await screen.findByText('250 points');
  await act(() => store.dispatch(getRentCreditTotal()));
  expect(screen.queryByText('250 points') !== null).toBe(isPromised);
});

test('points that became credit on another screen count once the member is back, and when a later look fails', async () => {
  const answers: Record<string, object> = {
    '/wallet': { bankAccounts: [bank], creditCards: [], preFetchedCreditCards: [] },
    '/payment/history/v2': { payments: [{ id: 'last', paymentMethodDetails }] },
    '/loyalty/credits/rent': { totalValue: 0 },
  };
  const store = createPaymentStore({ home: { uuid: 'home', inNetwork: true }, answers });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  showPayment(
    store,
    <>
      <PointsToEarn amount={1000} />
      <PaymentSettingsInn />
    </>,
  );
  await screen.findByText('250 points');
  async function leaveAndReturn(credit: object) {
    await act(async () => navigationRef.dispatch(StackActions.push('Elsewhere')));
    answers['/loyalty/credits/rent'] = credit;
    await act(async () => navigationRef.dispatch(StackActions.pop()));
  }
  await leaveAndReturn({ totalValue: 1000 });
  await waitFor(() => expect(screen.queryByText('250 points')).toBeNull());
  await leaveAndReturn({ totalValue: 'unreadable' });
  await waitFor(() => expect(selectRentCreditError(store.getState())).toBe(true));
  expect(screen.queryByText('250 points')).toBeNull();
});
