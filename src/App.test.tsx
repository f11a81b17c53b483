import { setAuthTokens } from '@core/features/auth/state';
import { reset } from '@core/features/payment-checkout/actions';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, render, screen, waitFor } from '@testing-library/react';
import { App } from './App';
import { store } from './store';

test('invites a stranger to sign in', async () => {
  render(<App />);
  expect(await screen.findByRole('button', { name: 'Sign in' })).toBeTruthy();
});

test('the payment form is cleared when a checkout closes on which the app was reloaded', async () => {
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const dispatch = jest.spyOn(store, 'dispatch');
  globalThis.history.replaceState(null, '', '/rent/venmo/pay');
  render(<App />);
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('VenmoCheckout'));
  act(() => navigationRef.navigate('HomeTabs'));
  await waitFor(() => expect(dispatch.mock.calls.some(([action]) => reset.match(action))).toBe(true));
});
