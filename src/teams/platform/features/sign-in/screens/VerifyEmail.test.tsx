import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { emailSelector } from '@core/features/user/selectors';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import EnterNewEmail from './EnterNewEmail';
import VerifyEmail from './VerifyEmail';

const Confirmed = () => 'The address is confirmed';
const others = { GenericNotice: Confirmed, HomeTabs: 'Home' };

// A code counts once: without a look at the profile, the member would be refused for good.
test.each([
  ['New@zelk.test', 'The address is confirmed'],
  ['old@zelk.test', 'We couldn’t confirm this address. Please try again.'],
])('after a lost answer, the profile’s %s decides', async (email, text) => {
  const fetcher = {
    post: async () => Promise.reject(new Error('Network Error')),
    get: async () => ({ data: { profile: { email } } }),
  };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { VerifyEmail, ...others }, { params: { email: 'new@zelk.test' } });
  fireEvent.change(screen.getByLabelText('Code'), { target: { value: '123456' } });
  await screen.findByText(text);
});

test('Back from the code leads to the address that was typed, and the confirmation takes the place of both', async () => {
  const fetcher = {
    post: async () => ({ data: {} }),
    get: async () => ({ data: { profile: {} } }),
  };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { EnterNewEmail, VerifyEmail, ...others });
  fireEvent.change(screen.getByLabelText('Email'), { target: { value: 'new@zelk.tset' } });
  fireEvent.click(screen.getByText('Continue'));
  await screen.findByText('We sent it to new@zelk.tset.');

  await act(async () => navigationRef.goBack());
  const email = screen.getByLabelText<HTMLInputElement>('Email');
  expect(email.value).toBe('new@zelk.tset');
  fireEvent.change(email, { target: { value: 'new@zelk.test' } });
  fireEvent.click(screen.getByText('Continue'));
  await screen.findByText('We sent it to new@zelk.test.');
  fireEvent.change(screen.getByLabelText('Code'), { target: { value: '123456' } });
  await screen.findByText('The address is confirmed');
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'GenericNotice']);
});

test('whoever looks elsewhere while the code is sent finds its page on their return', async () => {
  let sent = () => {};
  const post = () =>
    new Promise((resolve) => {
      sent = () => resolve({ data: {} });
    });
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { EnterNewEmail, VerifyEmail, ...others });
  fireEvent.change(screen.getByLabelText('Email'), { target: { value: 'new@zelk.test' } });
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  await act(async () => navigationRef.dispatch(StackActions.push('HomeTabs')));
  await act(async () => sent());
  expect(navigationRef.getCurrentRoute()?.name).toBe('HomeTabs');
  await act(async () => navigationRef.goBack());
  await screen.findByText('We sent it to new@zelk.test.');
});

test('whoever has asked for too many codes reads that they have to wait', async () => {
  const post = async () => Promise.reject({ isAxiosError: true, response: { status: 429, data: {} } });
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { VerifyEmail, ...others }, { params: { email: 'new@zelk.test' } });
  fireEvent.click(screen.getByText('Send a new code'));
  await screen.findByText(/Please wait a moment/);
});

test('the account has the new address by the time its confirmation shows, also on a slow network', async () => {
  const get = async () => {
    await new Promise((resolve) => setTimeout(resolve, 50));
    return { data: { profile: { email: 'new@zelk.test' } } };
  };
  const fetcher = { post: async () => ({ data: {} }), get };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { VerifyEmail, ...others }, { params: { email: 'new@zelk.test' } });
  fireEvent.change(screen.getByLabelText('Code'), { target: { value: '123456' } });
  await screen.findByText('The address is confirmed');
  expect(emailSelector(store.getState())).toBe('new@zelk.test');
});
