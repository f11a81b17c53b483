import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator, type NativeStackNavigationProp } from '@react-navigation/native-stack';
import { act, render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useMerchantList } from './use-merchant-list';

const Stack = createNativeStackNavigator();

test('a merchant that has added the card meanwhile says so on the next page, and on the way back', async () => {
  let status = 'pending';
  const shown: Record<string, string | undefined> = {};
  let navigation: NativeStackNavigationProp<Record<string, undefined>> | undefined;
  const page = (name: string) => (props: { navigation: unknown }) => {
    if (name === 'Wallet') navigation = props.navigation as typeof navigation;
    shown[name] = useMerchantList('card').currentData?.[0]?.status;
    return null;
  };
  const [Wallet, Merchants] = [page('Wallet'), page('Merchants')];
  const post = async () => ({ data: [{ id: 1, name: 'Corner Cup', status }] });
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Wallet" component={Wallet} />
          <Stack.Screen name="Merchants" component={Merchants} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  await waitFor(() => expect(shown.Wallet).toBe('pending'));
  status = 'failed';
  act(() => navigation?.navigate('Merchants'));
  await waitFor(() => expect(shown.Merchants).toBe('failed'));
  status = 'linked';
  act(() => navigation?.goBack());
  await waitFor(() => expect(shown.Wallet).toBe('linked'));
});
