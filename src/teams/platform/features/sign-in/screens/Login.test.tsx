import { renderScreen } from '@app/navigation/test-support';
import { AuthMethod } from '@core/features/auth/types';
import { setVerificationId } from '@core/features/auth-mobile/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import ForgotPassword from './ForgotPassword';
import Login from './Login';
import PasswordlessLogin from './PasswordlessLogin';
import PasswordlessOtp from './PasswordlessOtp';

test('a password manager knows both fields of a saved login', () => {
  renderScreen(createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra), { Login });
  const fields = ['Email', 'Password'].map((label) => screen.getByLabelText<HTMLInputElement>(label));
  expect(fields.map(({ autocomplete }) => autocomplete)).toEqual(['username', 'current-password']);
});

test('an address that was refused isn’t marked as wrong any more once it is changed', async () => {
  renderScreen(createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra), { Login });
  const type = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });
  type('Email', 'eli@');
  type('Password', 'secret');
  await act(async () => fireEvent.click(screen.getByText('Sign in')));
  expect(screen.getByText(/valid email/i)).toBeTruthy();
  expect(document.activeElement).toBe(screen.getByLabelText('Email'));
  type('Email', 'eli@example.com');
  expect(screen.queryByText(/valid email/i)).toBeNull();
});

test('a password that was refused is led back to', async () => {
  const put = jest.fn().mockRejectedValue(new Error('refused'));
  renderScreen(createAppStore({ fetcher: { put }, handleError() {} } as unknown as ThunkExtra), { Login });
  fireEvent.change(screen.getByLabelText('Email'), { target: { value: 'eli@example.com' } });
  const password = screen.getByLabelText('Password');
  fireEvent.change(password, { target: { value: 'mistyped' } });
  act(() => password.focus());
  await act(async () => fireEvent.keyDown(password, { key: 'Enter' }));
  await waitFor(() => expect(password.getAttribute('aria-invalid')).toBe('true'));
  expect(document.activeElement).toBe(password);
});

test('a password that is refused only once the member has gone on doesn’t take them from the next field', async () => {
  const refusal = Promise.withResolvers<never>();
  const put = jest.fn(() => refusal.promise);
  const store = createAppStore({ fetcher: { put }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Login, ForgotPassword });
  const password = screen.getByLabelText('Password');
  fireEvent.change(screen.getByLabelText('Email'), { target: { value: 'eli@example.com' } });
  fireEvent.change(password, { target: { value: 'mistyped' } });
  await act(async () => fireEvent.click(screen.getByText('Sign in')));
  await act(async () => fireEvent.click(screen.getByText('Forgot your password?')));
  const next = screen.getAllByLabelText('Email').at(-1);
  act(() => next?.focus());
  await act(async () => refusal.reject(new Error('refused')));
  await waitFor(() => expect(password.getAttribute('aria-invalid')).toBe('true'));
  expect(document.activeElement).toBe(next);
});

test('a phone number that is too short is led back to', async () => {
  renderScreen(createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra), { PasswordlessLogin });
  const field = screen.getByLabelText('Phone number');
  await waitFor(() => expect(document.activeElement).toBe(field));
  fireEvent.change(field, { target: { value: '212555' } });
  const button = screen.getByRole('button', { name: 'Continue' });
  act(() => button.focus());
  await act(async () => fireEvent.click(button));
  await screen.findByText('Enter a US phone number with ten digits');
  expect(document.activeElement).toBe(field);
});

test('a code that was sent still signs in whoever tried a password meanwhile', async () => {
  const put = jest.fn(async (_request: { url: string; body: object }) => {
    throw new Error('refused');
  });
  const store = createAppStore({ fetcher: { put }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setVerificationId('sent'));
  const params = { authMethod: AuthMethod.EMAIL, loginId: 'eli@example.com' };
  const routes = [
    { name: 'PasswordlessOtp', params },
    { name: 'Login', params: { email: params.loginId } },
  ];
  renderScreen(store, { PasswordlessOtp, Login }, { routes });
  fireEvent.change(screen.getByLabelText('Password'), { target: { value: 'mistyped' } });
  await act(async () => fireEvent.click(screen.getByText('Sign in')));
  act(() => navigationRef.goBack());
  fireEvent.change(screen.getByTestId('code-input'), { target: { value: '123456' } });
  await waitFor(() => expect(put).toHaveBeenCalledTimes(2));
  expect(put.mock.calls[1]?.[0].body).toMatchObject({ otpCode: '123456', verificationId: 'sent' });
});

// The screen goes on saying where the last code was sent to.
test('why no new code is coming stays beside the button until one is sent', async () => {
  const post = jest.fn(async () => ({ data: {} })).mockRejectedValueOnce(new Error('no connection'));
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { PasswordlessOtp }, { params: { authMethod: AuthMethod.SMS, loginId: '2125550148' } });
  const askAgain = () => act(async () => fireEvent.click(screen.getByText('Send a new code')));
  await askAgain();
  expect(screen.getByText('We couldn’t send you a code. Please try again.')).toBeTruthy();
  await askAgain();
  expect(post).toHaveBeenCalledTimes(2);
  expect(screen.queryByText('We couldn’t send you a code. Please try again.')).toBeNull();
});
