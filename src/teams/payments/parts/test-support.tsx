import { TextDecoder } from 'node:util';
import { renderScreen, type TestScreen } from '@app/navigation/test-support';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

Object.assign(globalThis, { TextDecoder });

export const ZELK_CARD = {
  id: 21,
  uuid: 'c21',
  alias: 'Zelk Card',
  brand: 'MASTERCARD',
  cardNumber: 't',
  cardNumberLastFour: '0087',
  issuer: 'cardless',
  isZelkCard: true,
} satisfies WalletCreditCard;

interface World {
  home: Partial<ResidentUnit>;
  /** By path. Change them, and the next request gets the new ones. */
  answers: Record<string, unknown>;
  /** What an answer waits for, by path. */
  delays?: Record<string, Promise<void>>;
  post?: (request: FetcherRequest) => Promise<unknown>;
}

export function createPaymentStore({ home, answers, delays = {}, post }: World) {
  async function get({ url }: FetcherRequest) {
    await delays[url];
    return { data: JSON.parse(JSON.stringify(answers[url] ?? {})) };
  }
  const store = createAppStore({
    fetcher: { get, post, put: post, delete: post },
    handleError: () => {},
  } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home as ResidentUnit, 'home', undefined));
  return store;
}

/** Shows a screen of a payment, which can open "Elsewhere" over it. */
export const showPayment = (store: AppStore, screen: TestScreen) =>
  renderScreen(store, { HomeTabs: screen, Elsewhere: null }, { wrapper: WalletProvider });

/** The `wrapper` for a hook or a part of a payment. */
export const providersFor =
  (store: AppStore) =>
  ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>{children}</WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>
  );
