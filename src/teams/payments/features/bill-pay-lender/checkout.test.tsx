import { TextDecoder } from 'node:util';
import { reset, setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { setPaymentMetadata } from '@core/features/payment-checkout/state';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { asCents } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import MortgageCheckoutScreen from './screens/MortgageCheckoutScreen';

Object.assign(globalThis, { TextDecoder });

const Stack = createNativeStackNavigator();
const HOME = { uuid: 'home', inNetwork: false } as ResidentUnit;
const ANSWERS: Record<string, object> = {
  '/resident/unit': HOME,
  '/wallet': { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
  '/unit/home/rpps-loans': {
    claimedLoans: [
      { id: 'loan', billerName: 'Larch Lending' },
      { id: 'second', billerName: 'Maple Mortgage' },
    ],
  },
};

test('a payment to a lender is still there after a look at another screen', async () => {
  const get = async ({ url }: FetcherRequest) => ({ data: ANSWERS[url] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(HOME, 'home', undefined));
  store.dispatch(setPaymentMetadata({ loanId: 'loan' }));
  store.dispatch(setPaymentAmountInCents(asCents(1650_00)));
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer ref={navigation}>
          <WalletProvider>
            <Stack.Navigator>
              <Stack.Screen name="HomeTabs" component={MortgageCheckoutScreen} />
              <Stack.Screen name="Elsewhere">{() => null}</Stack.Screen>
            </Stack.Navigator>
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText('Larch Lending', undefined, { timeout: 5000 });
  act(() => navigation.navigate('Elsewhere'));
  act(() => void store.dispatch(reset()));
  act(() => navigation.goBack());
  expect(screen.getByText('Larch Lending')).toBeTruthy();
  expect(screen.getAllByText('$1,650.00').length).toBeGreaterThan(0);

  // An amount that was entered for another loan meanwhile never goes to this one.
  act(() => navigation.navigate('Elsewhere'));
  act(() => {
    store.dispatch(setPaymentMetadata({ loanId: 'second' }));
    store.dispatch(setPaymentAmountInCents(asCents(300_00)));
  });
  act(() => navigation.goBack());
  expect(screen.getAllByText('$300.00').length).toBeGreaterThan(0);
  expect(screen.getByText('Maple Mortgage')).toBeTruthy();
});
