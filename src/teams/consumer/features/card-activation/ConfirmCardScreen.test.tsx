import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import ConfirmCardScreen from './screens/ConfirmCardScreen';

const Stack = createNativeStackNavigator();

test.each([
  [true, 'Your card is active'],
  [false, 'Activate your card'],
])('a link for a card whose record says %s opens “%s”', async (isActivated, title) => {
  const card = { cardId: 'card', accountId: 'account', cardStatus: 'ACTIVE', isActivated };
  const get = jest.fn(async () => ({ data: card }));
  render(
    <Provider store={createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra)}>
      <ThemeProvider>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen
              name="ConfirmCard"
              component={ConfirmCardScreen as ComponentType}
              initialParams={{ cardId: 'card' }}
            />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText(title);
});
