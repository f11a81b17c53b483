import { TextDecoder } from 'node:util';
import { setFlags } from '@core/features/flags/state';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { timeService } from '@core/services/time/time-service';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { MortgageBalanceBlock } from './parts/MortgageBalanceBlock';

Object.assign(globalThis, { TextDecoder });

const Stack = createNativeStackNavigator();
const config = { id: 'autopay', firstPaymentDate: '2027-04-05', nextPaymentDate: '2027-04-05' };

function openBlock(autopay: Promise<object>) {
  const answers: Record<string, object> = {
    '/mortgage/loans/loan/amount-due': { id: 'due', dueDate: '2027-04-01', total: { amount: 2100 } },
    '/mortgage/loans/loan/details': {},
    '/wallet': { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
  };
  const get = async ({ url }: FetcherRequest) =>
    url === '/mortgage/loans/loan/autopay' ? autopay : { data: answers[url] ?? { payments: [] } };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setFlags({ appMortgageAutopaySheets: true }));
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: false, isMortgage: true, loanUuid: 'loan' }, '1'));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <Stack.Navigator>
              <Stack.Screen name="HomeTabs" component={MortgageBalanceBlock} />
              <Stack.Screen name="MortgageOneTimePayment">{() => 'Payment form'}</Stack.Screen>
            </Stack.Navigator>
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
}

test('making a payment waits until it is known whether autopay is on, and then says so', async () => {
  const { promise, resolve } = Promise.withResolvers<object>();
  openBlock(promise);
  const pay = await screen.findByRole('button', { name: 'Make a payment' });
  fireEvent.click(pay);
  resolve({ data: { isAllowed: true, autopaymentConfig: config } });
  await screen.findByText('On');
  expect(screen.queryByText('Payment form')).toBeNull();
  fireEvent.click(pay);
  expect(await screen.findByText('Autopay is on for this loan')).toBeTruthy();
});

test('a payment is past due from midnight in New York on, also on a tab that stays open', async () => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-02T03:59:59Z'));
  openBlock(Promise.resolve({ data: { isAllowed: true } }));
  expect(await screen.findByText('Due April 1')).toBeTruthy();
  clock.mockReturnValue(Date.parse('2027-04-02T04:00:00Z'));
  expect(await screen.findByText('Was due April 1', {}, { timeout: 5000 })).toBeTruthy();
  clock.mockRestore();
});
