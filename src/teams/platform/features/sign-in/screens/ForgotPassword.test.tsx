import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, fireEvent, screen } from '@testing-library/react';
import ForgotPassword from './ForgotPassword';

let answer: { resolve: () => void; reject: (failure: Error) => void };
jest.mock('@app/teams/platform/features/member-account/requests', () => ({
  forgotPasswordApi: () =>
    new Promise<void>((resolve, reject) => {
      answer = { resolve, reject };
    }),
}));

const openStore = () => createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);

test('an address is taken without the unseen marks and the curly apostrophe of a copied one, which nobody’s account has', () => {
  renderScreen(openStore(), { ForgotPassword }, { routes: [{ name: 'ForgotPassword' }] });
  const field = screen.getByLabelText<HTMLInputElement>('Email');
  fireEvent.change(field, { target: { value: '\u200Eada.o’neil@zelk.\u200Btest' } });
  expect(field.value).toBe("ada.o'neil@zelk.test");
});

test('whoever has gone back to the sign-in is told whether the link was sent', async () => {
  const store = openStore();
  const routes = [{ name: 'Login' }, { name: 'ForgotPassword', params: { email: 'ada@zelk.test' } }];
  renderScreen(store, { Login: () => 'Welcome back', ForgotPassword }, { routes });

  fireEvent.click(screen.getByText('Send the link'));
  await act(async () => navigationRef.goBack());
  await act(async () => answer.reject(new Error('Network Error')));
  expect(presentedToasts().at(-1)?.text).toContain('Your link for a new password wasn’t sent');

  await act(async () => navigationRef.navigate('ForgotPassword', { email: 'ada@zelk.test' }));
  fireEvent.click(screen.getByText('Send the link'));
  await act(async () => navigationRef.goBack());
  await act(async () => answer.resolve());
  expect(presentedToasts().at(-1)?.text).toContain('If ada@zelk.test belongs to a Zelk account');
});
