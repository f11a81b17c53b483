import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import VerifyEmail from './VerifyEmail';

const Stack = createNativeStackNavigator();
const Confirmed = () => 'The address is confirmed';

// A code counts once: without a look at the profile, the member would be refused for good.
test.each([
  ['New@zelk.test', 'The address is confirmed'],
  ['old@zelk.test', 'We couldn’t confirm this address. Please try again.'],
])('after a lost answer, the profile’s %s decides', async (email, text) => {
  const fetcher = {
    post: async () => Promise.reject(new Error('Network Error')),
    get: async () => ({ data: { profile: { email } } }),
  };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen
            name="VerifyEmail"
            component={VerifyEmail as never}
            initialParams={{ email: 'new@zelk.test' }}
          />
          <Stack.Screen name="GenericNotice" component={Confirmed} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  fireEvent.change(screen.getByLabelText('Code'), { target: { value: '123456' } });
  await screen.findByText(text);
});
