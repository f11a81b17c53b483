import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import CardPaymentScreen from './screens/CardPaymentScreen';

const Stack = createNativeStackNavigator();
const money = (amount: number) => ({ amount, currencyCode: 'USD' });

test('the chosen balance follows the account once another payment has posted', async () => {
  let balance = 500;
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/account')
      ? {
          accountStatus: 'ACTIVE',
          currentBalance: money(balance),
          remainingStatementBalance: money(0),
          minimumPaymentDue: money(0),
        }
      : {},
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen
              name="CardPaymentScreen"
              component={CardPaymentScreen as never}
              initialParams={{ cardId: 'card' }}
            />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  fireEvent.click(await screen.findByRole('radio', { name: /^Outstanding balance/ }));
  balance = 400;
  await act(async () => void store.dispatch(zelkCardServicingApi.util.invalidateTags(['cardAccount'])));
  await screen.findByText('$400.00');
  expect(screen.queryByText(/^You can pay up to/)).toBeNull();
});
