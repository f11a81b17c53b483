import { setAuthTokens } from '@core/features/auth/state';
import { LoyaltyProvider } from '@core/features/loyalty/LoyaltyProvider';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import ReferralsScreen from './ReferralsScreen';

test('a first code shows as soon as it is made, and nothing reads as missing until then', async () => {
  let answer = (_: object) => {};
  const put = jest.fn(() => new Promise<object>((resolve) => (answer = resolve)));
  // The record doesn't have the new code yet.
  const user = { availablePoints: 0, currentTierName: 'Blue Tier', referral: { code: '', link: '' } };
  const get = async ({ url }: { url: string }) => ({ data: url === '/loyalty/user' ? user : [] });
  const store = createAppStore({ fetcher: { get, put }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <LoyaltyProvider isAuthenticated>
            <ReferralsScreen />
          </LoyaltyProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );

  await waitFor(() => expect(put).toHaveBeenCalled());
  expect(screen.queryByText(/Link not found/)).toBeNull();
  await act(async () => answer({ data: { code: 'ADA-1234' } }));
  expect((await screen.findByText('ADA-1234')).closest('[role="button"]')?.getAttribute('aria-disabled')).not.toBe(
    'true',
  );
});
