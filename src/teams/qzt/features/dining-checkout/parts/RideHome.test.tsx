import { nameRideSubmission } from '@core/features/rides/check-ride';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { submit } from '@core/services/submission/submission';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { RideAfterMeal } from './RideHome';

const Stack = createNativeStackNavigator();

async function lose() {
  throw { isAxiosError: true, code: 'ERR_NETWORK' };
}

// The car is called once the check is paid, whether or not the diner knows of it.
test('a ride whose booking got no answer is still followed after the check is paid', async () => {
  const options = { name: nameRideSubmission('1042'), send: lose, readAnswer: () => 'accepted' as const };
  await submit({ ...options, hasOwnUnknownMessage: true }, 'ride');
  const extra = { fetcher: { get: lose }, handleError() {} } as unknown as ThunkExtra;
  render(
    <Provider store={createAppStore(extra)}>
      <ThemeProvider>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="Paid">{() => <RideAfterMeal orderId="1042" />}</Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  expect(await screen.findByText('Your ride may still be going through', {}, { timeout: 20_000 })).toBeTruthy();
}, 60_000);
