import { setAuthTokens } from '@core/features/auth/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { BalanceBlockV2 } from './parts/BalanceBlockV2';

test('a balance says that payments on their way couldn’t be checked, until they are', async () => {
  const history = '/payment/history/v2';
  const delays: Record<string, Promise<void>> = { [history]: Promise.reject({ status: 500 }) };
  const store = createPaymentStore({
    home: { uuid: 'home', inNetwork: true },
    answers: {
      '/payment/tenant-ledger': { total: 1500, charges: [] },
      [history]: { payments: [], processingPaymentRequests: [{ id: 'paid', amountCents: 1500_00 }] },
    },
    delays,
  });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  await act(() => store.dispatch(tenantLedgerGet()));
  showPayment(store, <BalanceBlockV2 />);
  await screen.findByText('We couldn’t check for payments on their way');

  const answer = Promise.withResolvers<void>();
  delays[history] = answer.promise;
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Try again' })));
  // Nothing below it moves meanwhile.
  screen.getByText('We couldn’t check for payments on their way');
  answer.resolve();
  await screen.findByText('$1,500.00 is on its way to your property');
  await waitFor(() => expect(screen.queryByText('We couldn’t check for payments on their way')).toBeNull());
});
