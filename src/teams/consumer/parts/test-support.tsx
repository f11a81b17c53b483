import { renderScreen } from '@app/navigation/test-support';
import { LoyaltyProvider } from '@core/features/loyalty/LoyaltyProvider';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import type { ComponentType, ReactNode } from 'react';

const Providers = ({ children }: { children: ReactNode }) => (
  <LoyaltyProvider isAuthenticated>
    <WalletProvider>{children}</WalletProvider>
  </LoyaltyProvider>
);

type Method = 'get' | 'post' | 'put' | 'patch' | 'delete';

/** Shows a screen that was opened for the card "card". It can open the `others`, by their names. */
export function showCardScreen(
  component: ComponentType<never>,
  fetcher: Partial<Record<Method, (request: FetcherRequest) => Promise<unknown>>>,
  params?: object,
  others: Record<string, ComponentType<never>> = {},
) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const screens = { Screen: component, ...others };
  const view = renderScreen(store, screens, { params: { cardId: 'card', ...params }, wrapper: Providers });
  return { ...view, store };
}
