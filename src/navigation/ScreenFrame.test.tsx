/*
 * Renders ScreenFrame within a store and a navigation container, then signs members in and out or
 * lets a screen throw. Dispatches and navigation calls run inside act, so that effects such as the
 * redirect to LoginPrompt are done before the expectations read the outcome. Each test makes its
 * own store, and no session carries over.
 */
import { logoutUser } from '@core/features/auth/actions';
import { setAuthTokens, setIsConfigured } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createStack } from './create-stack';
import { ScreenFrame } from './ScreenFrame';

const Stack = createStack();
/**
 * A second navigator, nested in HomeTabs, gives that route a state of its own. The redirect has to
 * look into it to find the open tab.
 */
const Tabs = createStack();
const Empty = () => null;
const Broken = () => {
  throw new Error('broken');
};
const HomeTabs = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="CatalogHome" component={Empty} />
    <Tabs.Screen name="RentHome" component={Empty} />
  </Tabs.Navigator>
);
const Step = () => (
  <ScreenFrame name="Step" params={undefined} needsSignIn isModal={false} isTransparent={false}>
    Confirm
  </ScreenFrame>
);

test('whoever’s session ends on a step of a payment is led back to where it began', async () => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setIsConfigured(true));
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const navigation = createNavigationContainerRef<Record<string, object | undefined>>();
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="HomeTabs" component={HomeTabs} />
          <Stack.Screen name="Step" component={Step} />
          <Stack.Screen name="LoginPrompt" component={Empty} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  // RentHome isn't where the nested navigator starts, which is CatalogHome. A redirect that forgot
  // the open tab would therefore be noticed.
  act(() => navigation.navigate('HomeTabs', { screen: 'RentHome' }));
  act(() => navigation.navigate('Step'));
  // The step has to be on screen while the member is signed in. That is when SignedInOnly notes
  // the member; without the note it would replace the step and ask for Step itself after the
  // sign-in.
  await screen.findByText('Confirm');
  await act(async () => void store.dispatch(logoutUser()));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'LoginPrompt',
    params: { successParams: { screenName: 'RentHome' } },
  });
});

// Without needsSignIn the children stand in OnceMemberIsKnown, under a key taken from
// useDepartures. A sign-in must leave that key alone, so that React keeps the input; a sign-out
// must change it, so that React mounts a new one.
test('a screen that needs no account keeps what a guest typed when they sign in, and nothing of a member who leaves', async () => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setIsConfigured(true));
  render(
    <Provider store={store}>
      <NavigationContainer>
        <ScreenFrame name="Support" params={undefined} isModal={false} isTransparent={false}>
          <input />
        </ScreenFrame>
      </NavigationContainer>
    </Provider>,
  );
  // Looks the field up at each call. After the sign-out another node stands there, and a kept
  // reference would still read the old text.
  const readField = () => screen.getByRole<HTMLInputElement>('textbox').value;
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '12 Elm Street' } });
  // A token has three parts between dots, and the member's id is read from the middle one. The
  // header and the signature stay empty here.
  const idToken = `.${btoa(JSON.stringify({ zelkMemberId: 'ada' }))}.`;
  act(() => void store.dispatch(setAuthTokens({ idToken, accessToken: 'access' })));
  expect(readField()).toBe('12 Elm Street');
  await act(async () => void store.dispatch(logoutUser()));
  expect(readField()).toBe('');
});

test('a screen that can’t be drawn leads back to the one before', () => {
  // React reports an error to the console even when a boundary catches it, and this one is
  // expected.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setIsConfigured(true));
  const navigation = createNavigationContainerRef<Record<string, object | undefined>>();
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="HomeTabs" component={Empty} />
          <Stack.Screen name="Merchant">
            {() => (
              <ScreenFrame name="Merchant" params={undefined} isModal isTransparent={false}>
                <Broken />
              </ScreenFrame>
            )}
          </Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  act(() => navigation.navigate('Merchant'));
  // The button comes with BrokenScreen, which ScreenFrame uses for names other than HomeTabs.
  fireEvent.click(screen.getByText('Go back'));
  expect(navigation.getCurrentRoute()?.name).toBe('HomeTabs');
});
