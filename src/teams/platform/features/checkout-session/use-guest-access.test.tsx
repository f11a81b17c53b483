import { createStack } from '@app/navigation/create-stack';
import { setAuthTokens, setIsConfigured } from '@core/features/auth/state';
import { selectCheckoutClientSecret } from '@core/features/checkout-guest/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { createNavigationContainerRef, NavigationContainer, StackActions } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useGuestAccess } from './use-guest-access';

const Stack = createStack();

function Order() {
  useGuestAccess();
  return null;
}
const Home = () => null;

test('a guest’s secret serves its own order, until that closes or a member signs in', () => {
  const store = createAppStore({} as ThunkExtra);
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="Home" component={Home} />
          <Stack.Screen name="CheckoutSession" component={Order} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const secret = () => selectCheckoutClientSecret(store.getState());
  const open = (sessionId: string, clientSecret?: string) =>
    act(() => navigation.dispatch(StackActions.push('CheckoutSession', { sessionId, clientSecret })));
  const close = () => act(() => navigation.dispatch(StackActions.pop()));

  act(() => void store.dispatch(setIsConfigured(true)));
  open('1', 's1');
  expect(secret()).toBe('s1');
  open('2', 's2');
  expect(secret()).toBe('s2');
  // What the navigator keeps of a screen outlives it in the browser's history.
  expect(JSON.stringify(navigation.getRootState())).not.toMatch(/"s1"|"s2"/);
  close();
  expect(secret()).toBe('s1');
  close();
  expect(secret()).toBeUndefined();

  open('1', 's1');
  act(() => void store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' })));
  expect(secret()).toBeUndefined();
  act(() => void store.dispatch(setAuthTokens({})));
  expect(secret()).toBeUndefined();
});
