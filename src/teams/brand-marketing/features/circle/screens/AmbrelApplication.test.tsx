import { createStack } from '@app/navigation/create-stack';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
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
  render(
    <Provider store={createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra)}>
      <ThemeProvider>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="AmbrelApplication" component={AmbrelApplication} />
            <Stack.Screen name="AmbrelEntryFlow" component={WayIn} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText(text);
});
