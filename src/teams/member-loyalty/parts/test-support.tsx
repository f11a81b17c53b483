import { setAuthTokens } from '@core/features/auth/state';
import { LoyaltyProvider } from '@core/features/loyalty/LoyaltyProvider';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

/** Shows a screen, or a part of one, to a member who is signed in. */
export function showToMember(
  content: ReactNode,
  fetcher: Partial<Record<'get' | 'put', (request: FetcherRequest) => Promise<unknown>>>,
) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <LoyaltyProvider isAuthenticated>{content}</LoyaltyProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
}
