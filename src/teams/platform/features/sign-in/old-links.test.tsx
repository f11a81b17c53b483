import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import SeonAltVerification from '../auth/alternate-verification/screens/SeonAltVerification';
import AuthCallback from '../web-sign-up/screens/AuthCallback';
import ForgotPassword from './screens/ForgotPassword';
import PasswordlessLogin from './screens/PasswordlessLogin';

jest.mock('../member-account/requests', () => ({ forgotPasswordApi: async () => ({}) }));

test.each<[string, ComponentType<never>]>([
  ['sign-in', PasswordlessLogin],
  ['end of a sign-up', AuthCallback],
  ['fraud check', SeonAltVerification],
])('an old link to the %s leaves a member who is signed in on their payment', async (_, linked) => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(
    store,
    { HomeTabs: null, Payment: null, Linked: linked },
    { routes: [{ name: 'HomeTabs' }, { name: 'Payment' }, { name: 'Linked' }] },
  );
  await waitFor(() =>
    expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'Payment']),
  );
});

const SignIn = () => 'Welcome back';

test.each([
  ['a link', ['HomeTabs', 'ForgotPassword']],
  ['the sign-in', ['HomeTabs', 'Login', 'ForgotPassword']],
])('whoever asked for a new password on a page opened by %s signs in with that address', async (_, open) => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { HomeTabs: null, Login: SignIn, ForgotPassword }, { routes: open.map((name) => ({ name })) });
  fireEvent.change(screen.getByLabelText('Email'), { target: { value: 'ada@zelk.test' } });
  fireEvent.click(screen.getByText('Send the link'));
  fireEvent.click(await screen.findByText('Back to sign in'));
  await waitFor(() =>
    expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'Login']),
  );
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ email: 'ada@zelk.test' });
});
