import { useGetClosureSummaryQuery } from '@core/features/account/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import ConfirmAccountClosure from './screens/ConfirmAccountClosure';

const Stack = createNativeStackNavigator();
const Benefits = () => <p>{useGetClosureSummaryQuery().data?.declinedBenefits.length} benefits</p>;

test('what has stopped with the account isn’t shown as still on', async () => {
  let declinedBenefits = [{ id: '1', benefit: { ctaText: '$75 flight credit', title: 'Expires Mar 3' } }];
  const get = async () => ({ data: { statusBenefits: [], declinedBenefits } });
  const post = async () => {
    declinedBenefits = [];
    return { data: {} };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <Benefits />
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="ConfirmAccountClosure" component={ConfirmAccountClosure} />
            <Stack.Screen name="HomeTabs">{() => null}</Stack.Screen>
            <Stack.Screen name="AccountClosureSubmitted">{() => null}</Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText('1 benefits');
  fireEvent.click(screen.getByText(/I understand/));
  fireEvent.click(screen.getByText('Close my account'));
  await screen.findByText('0 benefits');
});
