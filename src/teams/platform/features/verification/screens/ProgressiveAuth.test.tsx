import { createAuthPromise } from '@core/features/otp/auth-promise';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { CommonActions, createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import ProgressiveAuth from './ProgressiveAuth';

const Stack = createNativeStackNavigator();
const Empty = () => null;

test('Back leads from the code to the methods, and a notification away from both', async () => {
  const answer = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get: answer, post: answer }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  const navigation = createNavigationContainerRef<Record<string, object | undefined>>();
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="HomeTabs" component={Empty} />
          <Stack.Screen name="ProgressiveAuth" component={ProgressiveAuth as never} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const outcome = createAuthPromise().catch(({ message }: Error) => message);
  act(() => navigation.navigate('ProgressiveAuth', { alternativeLoginMethods: ['sms'] }));
  const textMe = async () => {
    fireEvent.click(await screen.findByText('Text me a code'));
    await screen.findByText('Enter the code');
  };

  await textMe();
  act(() => navigation.goBack());
  await textMe();
  act(() => navigation.dispatch(CommonActions.navigate('HomeTabs', undefined, { pop: true })));
  expect(navigation.getCurrentRoute()?.name).toBe('HomeTabs');
  expect(await outcome).toBe('Progressive auth cancelled');
});
