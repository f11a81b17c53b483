import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import SeonAltVerification from '../auth/alternate-verification/screens/SeonAltVerification';
import AuthCallback from '../web-sign-up/screens/AuthCallback';
import PasswordlessLogin from './screens/PasswordlessLogin';

const Stack = createNativeStackNavigator();
const Blank = () => null;

test.each<[string, ComponentType<never>]>([
  ['sign-in', PasswordlessLogin],
  ['end of a sign-up', AuthCallback],
  ['fraud check', SeonAltVerification],
])('an old link to the %s leaves a member who is signed in on their payment', async (_, screen) => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer
          ref={navigationRef}
          initialState={{ routes: [{ name: 'HomeTabs' }, { name: 'Payment' }, { name: 'Linked' }] }}
        >
          <Stack.Navigator>
            <Stack.Screen name="HomeTabs" component={Blank} />
            <Stack.Screen name="Payment" component={Blank} />
            <Stack.Screen name="Linked" component={screen as ComponentType} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await waitFor(() =>
    expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'Payment']),
  );
});
