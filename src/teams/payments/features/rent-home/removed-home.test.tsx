import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { screen } from '@testing-library/react';
import { PayRentTab } from './parts/PayRentTab';

test('a member who removed a home still reads that its payment may be going through', async () => {
  // The service holds no home for them.
  const get = async ({ url }: { url: string }) => (url === '/resident/unit' ? { status: 204 } : { data: {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const now = Date.now();
  const name = 'rent-payment:removed';
  saveAttempt({ name, idempotencyKey: name, contentHash: 'h', openedAt: now, lastSentAt: now });
  renderScreen(store, { RentHome: PayRentTab }, { wrapper: WalletProvider });
  await screen.findByText('No home yet');
  expect(screen.queryByText('Your payment may still be going through')).not.toBeNull();
});
