import { LoyaltyProvider } from '@core/features/loyalty/LoyaltyProvider';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';

const Stack = createNativeStackNavigator();

type Method = 'get' | 'post' | 'put' | 'patch';

/** Shows a screen that was opened for the card "card". It can open the `others`, by their names. */
export function showCardScreen<Props>(
  component: ComponentType<Props>,
  fetcher: Partial<Record<Method, (request: FetcherRequest) => Promise<unknown>>>,
  params?: object,
  others: Record<string, unknown> = {},
) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const view = render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <LoyaltyProvider isAuthenticated>
            <WalletProvider>
              <Stack.Navigator>
                <Stack.Screen
                  name="Screen"
                  component={component as never}
                  initialParams={{ cardId: 'card', ...params }}
                />
                {Object.entries(others).map(([name, other]) => (
                  <Stack.Screen key={name} name={name} component={other as never} />
                ))}
              </Stack.Navigator>
            </WalletProvider>
          </LoyaltyProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  return { ...view, store };
}
