import { TextDecoder } from 'node:util';
import { setAuthTokens } from '@core/features/auth/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { residenceMiddleware } from '@core/features/residence/middleware';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useRentAccount } from './use-rent-account';

Object.assign(globalThis, { TextDecoder });

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

test('a home that was switched on another device gets its own balance', async () => {
  const answers: Record<string, object> = {
    '/resident/unit': { uuid: 'second', inNetwork: true, lineOne: '1 Elm St' },
    '/payment/tenant-ledger': { total: 900 },
    '/wallet': { creditCards: [], bankAccounts: [] },
  };
  const get = async ({ url }: FetcherRequest) => ({ data: answers[url] ?? {} });
  const extra = { fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra;
  const store = createAppStore(extra, {}, { middleware: [residenceMiddleware] });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'first', inNetwork: true }, '1'));
  store.dispatch(tenantLedgerGet.fulfilled({ total: 2140 }, '1', undefined));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(useRentAccount, { wrapper });
  await waitFor(() => expect(result.current.home?.uuid).toBe('second'));
  await waitFor(() => expect(store.getState().payRent).toMatchObject({ isLedgerKnown: true, balanceDue: 900 }));
});
