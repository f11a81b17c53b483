import { TextDecoder } from 'node:util';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import AIPaymentCheckoutScreen from './screens/AIPaymentCheckoutScreen';

Object.assign(globalThis, { TextDecoder });

const Stack = createNativeStackNavigator();
const HOME = { uuid: 'home', inNetwork: false } as ResidentUnit;

const ANSWERS: Record<string, object> = {
  '/resident/unit': HOME,
  '/wallet': { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] },
  '/bill-pay/connection': {
    portalUrl: 'portal.test',
    lastFetchedBalanceTime: '2027-04-01T12:00:00Z',
    isVaccountVerified: true,
  },
  '/bill-pay/connection/balance': { balanceCents: -50_00, accessToken: 'token' },
};

test('a credit at the property’s portal isn’t offered for payment', async () => {
  const get = async ({ url }: FetcherRequest) => ({ data: ANSWERS[url] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(HOME, 'home', undefined));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <Stack.Navigator>
              <Stack.Screen name="AIPaymentCheckoutScreen" component={AIPaymentCheckoutScreen} />
            </Stack.Navigator>
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  expect(await screen.findByRole('button', { name: 'Enter an amount' }, { timeout: 5000 })).toBeTruthy();
  expect(screen.queryByText('This is more than your balance due.')).toBeNull();
});
