import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import ConfirmBankAccountScreen from './screens/ConfirmBankAccountScreen';

const Stack = createNativeStackNavigator();

const account = (id: number, name: string) => ({
  id,
  name,
  achAccount: '1234',
  verificationStatus: 'VERIFIED',
  defaultAccount: id === 1,
});

test('a payment account that couldn’t be changed still shows the one that pays', async () => {
  const wallet = {
    creditCards: [],
    bankAccounts: [account(1, 'Checking'), account(2, 'Savings')],
    preFetchedCreditCards: [],
  };
  const get = async ({ url }: { url: string }) => ({ data: url === '/wallet' ? wallet : {} });
  let refuse = () => {};
  const refusal = Object.assign(new Error(), { response: { status: 422, data: { error: { code: 'NOT_NOW' } } } });
  const patch = () =>
    new Promise((_, reject) => {
      refuse = () => reject(refusal);
    });
  const store = createAppStore({ fetcher: { get, patch }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <Stack.Navigator>
              <Stack.Screen
                name="ConfirmBankAccountScreen"
                component={ConfirmBankAccountScreen}
                initialParams={{ cardId: 'card' }}
              />
            </Stack.Navigator>
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  const seeChosen = (name: RegExp) => screen.findByRole('radio', { name, checked: true });
  await seeChosen(/Checking/);
  fireEvent.click(screen.getByRole('radio', { name: /Savings/ }));
  await seeChosen(/Savings/);
  refuse();
  await seeChosen(/Checking/);
});
