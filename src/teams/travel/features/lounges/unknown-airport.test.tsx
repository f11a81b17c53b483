import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import AvailableLoungesScreen from './screens/AvailableLoungesScreen';

const Stack = createNativeStackNavigator();

test.each([
  [404, 'No lounges at this airport yet'],
  [500, 'Retry'],
])('an airport’s lounges that answer %s show “%s”', async (status, text) => {
  const get = async () => Promise.reject({ isAxiosError: true, response: { status } });
  render(
    <Provider store={createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra)}>
      <ThemeProvider>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen
              name="AvailableLounges"
              component={AvailableLoungesScreen as ComponentType}
              initialParams={{ airport: 'QQQ' }}
            />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText(text);
});
