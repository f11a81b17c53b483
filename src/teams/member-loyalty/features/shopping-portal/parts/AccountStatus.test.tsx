import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { AccountStatus } from './AccountStatus';

test('an account with a status that the service has added can be read again', async () => {
  const get = async () => ({ data: { accountLinkStatus: 'USER_SUSPENDED' } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <AccountStatus onRetry={jest.fn()} />
      </ThemeProvider>
    </Provider>,
  );
  expect(await screen.findByRole('button', { name: 'Try again' })).toBeTruthy();
});
