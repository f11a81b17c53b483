import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { screen } from '@testing-library/react';
import { PayRentTab } from './parts/PayRentTab';

const RENT = { id: 'rent', status: 'Processing', description: 'January rent', amountCents: 2140_00 };

/** The Rent tab of a member for whom the service holds no home. */
function showWithoutHome(payments: object[]) {
  const get = async ({ url }: { url: string }) => {
    if (url === '/resident/unit') return { status: 204 };
    return { data: url.startsWith('/payment/history') ? { payments } : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { RentHome: PayRentTab }, { wrapper: WalletProvider });
  return screen.findByText('No home yet');
}

test('a member who removed a home still finds the payment that is on its way for it', async () => {
  await showWithoutHome([RENT]);
  await screen.findByText('January rent');
});

test('a member who removed a home still reads that its payment may be going through', async () => {
  const now = Date.now();
  const name = 'rent-payment:removed';
  saveAttempt({ name, idempotencyKey: name, contentHash: 'h', openedAt: now, lastSentAt: now });
  await showWithoutHome([]);
  expect(screen.queryByText('Your payment may still be going through')).not.toBeNull();
  expect(screen.queryByText('Payments')).toBeNull();
});
