import { TextDecoder } from 'node:util';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';

Object.assign(globalThis, { TextDecoder });

const Stack = createNativeStackNavigator();

interface World {
  home: Partial<ResidentUnit>;
  /** By path. Change them, and the next request gets the new ones. */
  answers: Record<string, unknown>;
  post?: (request: FetcherRequest) => Promise<unknown>;
}

export function createPaymentStore({ home, answers, post }: World) {
  const get = async ({ url }: FetcherRequest) => ({ data: JSON.parse(JSON.stringify(answers[url] ?? {})) });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home as ResidentUnit, 'home', undefined));
  return store;
}

/** Shows a screen of a payment. The navigation that it returns can open "Elsewhere" over it. */
export function showPayment(store: ReturnType<typeof createPaymentStore>, component: ComponentType) {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer ref={navigation}>
          <WalletProvider>
            <Stack.Navigator>
              <Stack.Screen name="HomeTabs" component={component} />
              <Stack.Screen name="Elsewhere">{() => null}</Stack.Screen>
            </Stack.Navigator>
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  return navigation;
}
