import { createStack } from '@app/navigation/create-stack';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { CommonActions, createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import AmbrelApplication from './AmbrelApplication';

jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));

jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ data: { ambrelRequestFlow: { questions: [] } } }),
}));

const Stack = createStack();
const WayIn = () => <Text>The way in</Text>;
const Elsewhere = () => null;

function open(fetcher: object) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  const navigation = createNavigationContainerRef();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer ref={navigation}>
          <Stack.Navigator>
            <Stack.Screen name="AmbrelApplication" component={AmbrelApplication} />
            <Stack.Screen name="AmbrelEntryFlow" component={WayIn} />
            <Stack.Screen name="Elsewhere" component={Elsewhere} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  return navigation;
}

test.each([
  ['whose application is waiting', { isAmbrel: false, applicationStatus: 'PENDING' }, 'The way in'],
  ['of the circle', { isAmbrel: true, applicationStatus: 'APPROVED' }, 'The way in'],
  ['whose membership can’t be checked', undefined, 'The way in'],
  ['who was declined', { isAmbrel: false, applicationStatus: 'DECLINED' }, 'Send application'],
])('a link to the application shows a member %s where they stand', async (_, membership, text) => {
  const get = async () => {
    if (!membership) throw { isAxiosError: true, response: { status: 503, data: {} } };
    return { data: membership };
  };
  open({ get });
  await screen.findByText(text);
});

test('whoever left while their application was sent doesn’t come back to its form', async () => {
  let answer = (_: object) => {};
  const post = () =>
    new Promise((resolve) => {
      answer = resolve;
    });
  const navigation = open({ get: async () => ({ data: { isAmbrel: false, applicationStatus: 'DECLINED' } }), post });
  await act(async () => fireEvent.click(await screen.findByText('Send application')));
  await act(async () => navigation.dispatch(CommonActions.navigate('Elsewhere')));
  await act(async () => answer({ data: {} }));
  await act(async () => navigation.goBack());
  await screen.findByText('The way in');
});
