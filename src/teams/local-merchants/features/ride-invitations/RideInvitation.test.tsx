import { setAuthTokens } from '@core/features/auth/state';
import { ridesApi } from '@core/features/rides/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { RideInvitation } from './RideInvitation';

jest.mock('./MemberRideInvitation', () => ({ MemberRideInvitation: () => 'Form' }));

test('an invitation that ends while its form is open says so', async () => {
  const start = Date.parse('2027-03-03T20:00:00Z');
  jest.useFakeTimers({ now: start });
  const offer = {
    provider: 'lyft',
    status: 'active',
    rideshareOfferCode: 'code',
    expiresAt: new Date(start + 60_000).toISOString(),
  };
  const get = async () => ({ data: offer });
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { unmount } = render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <RideInvitation rideshareOfferCode="code" />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('Form')).toBeTruthy();
  await act(() => jest.advanceTimersByTimeAsync(61_000));
  expect(screen.getByText('This invitation has expired')).toBeTruthy();
  unmount();
  store.dispatch(ridesApi.util.resetApiState());
  jest.useRealTimers();
});
