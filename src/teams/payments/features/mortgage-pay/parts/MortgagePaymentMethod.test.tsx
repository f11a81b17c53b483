import { TextDecoder } from 'node:util';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { asDollars } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useSelectedMethod } from '../use-payment-method';
import MortgagePaymentMethod from './MortgagePaymentMethod';

Object.assign(globalThis, { TextDecoder });

const Form = () => (
  <MortgagePaymentMethod
    method={useSelectedMethod()}
    amount={asDollars(2100)}
    zelkCash={{ isOffered: false } as never}
  />
);

test('a mortgage payment stays with the account that it starts with, which can be chosen again', async () => {
  const account = { verificationStatus: 'VERIFIED', bankAccountSource: 'MANUALLY_LINKED' };
  let bankAccounts = [{ ...account, id: 1, name: 'By numbers', achAccount: '1111', defaultAccount: true }];
  const get = async (_: FetcherRequest) => ({ data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: false, isMortgage: true, loanUuid: 'loan' }, '1'));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <Form />
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText(/By numbers/);
  // On another device, the member adds an account and makes it the default.
  const added = { ...account, id: 2, name: 'Household', achAccount: '2222', defaultAccount: true };
  bankAccounts = [added, ...bankAccounts.map((known) => ({ ...known, defaultAccount: false }))];
  await act(async () => void store.dispatch(walletApi.util.invalidateTags(['Wallet'])));
  fireEvent.click(await screen.findByText(/By numbers/));
  expect(await screen.findByText('Add a card or bank account')).toBeTruthy();
  expect(screen.queryByText('Link this account through Plaid to use it')).toBeNull();
});
