import { createStack } from '@app/navigation/create-stack';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createPaymentStore } from '../../parts/test-support';
import BillPayCheckConfirmationScreen from './screens/BillPayCheckConfirmationScreen';

const address = { lineOne: '1 Mill Street', city: 'Brooklyn', state: 'NY', zip: '11201' };
const HOME = { uuid: 'home', inNetwork: false, landlord: { name: 'Mill LLC', address } };
const Stack = createStack();

test('a double tap on a detail of the check opens its step once, from which the member returns', async () => {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <Provider store={createPaymentStore({ home: HOME, answers: { '/resident/unit': HOME } })}>
      <ThemeProvider>
        <NavigationContainer ref={navigation}>
          <WalletProvider>
            <Stack.Navigator>
              <Stack.Screen name="BillPayCheckConfirmation" component={BillPayCheckConfirmationScreen} />
              <Stack.Screen name="BillPayCheckMemo">{() => null}</Stack.Screen>
            </Stack.Navigator>
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  const memo = await screen.findByText('Memo');
  fireEvent.click(memo);
  fireEvent.click(memo);
  const names = navigation.getRootState()?.routes.map(({ name }) => name);
  expect(names).toEqual(['BillPayCheckConfirmation', 'BillPayCheckMemo']);
});
