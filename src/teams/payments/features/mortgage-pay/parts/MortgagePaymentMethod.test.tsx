import { TextDecoder } from 'node:util';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { asDollars } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import MortgagePaymentMethod from './MortgagePaymentMethod';

Object.assign(globalThis, { TextDecoder });

test('the account that a mortgage payment starts with can be chosen again', async () => {
  const bankAccounts = [
    {
      id: 1,
      name: 'By numbers',
      achAccount: '1111',
      verificationStatus: 'VERIFIED',
      bankAccountSource: 'MANUALLY_LINKED',
    },
  ];
  const get = async (_: FetcherRequest) => ({ data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: false, isMortgage: true, loanUuid: 'loan' }, '1'));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <MortgagePaymentMethod amount={asDollars(2100)} zelkCash={{ isOffered: false } as never} />
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  fireEvent.click(await screen.findByText(/By numbers/));
  expect(await screen.findByText('Add a card or bank account')).toBeTruthy();
  expect(screen.queryByText('Link this account through Plaid to use it')).toBeNull();
});
