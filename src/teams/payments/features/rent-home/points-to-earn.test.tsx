import { setAuthTokens } from '@core/features/auth/state';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { act, screen } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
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
