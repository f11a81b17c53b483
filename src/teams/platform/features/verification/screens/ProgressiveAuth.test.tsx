import { renderScreen } from '@app/navigation/test-support';
import { createAuthPromise } from '@core/features/otp/auth-promise';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import ProgressiveAuth from './ProgressiveAuth';

test('Back leads from the code to the methods, and a notification away from both', async () => {
  const answer = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get: answer, post: answer }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { HomeTabs: null, ProgressiveAuth, Support: null });
  const outcome = createAuthPromise().catch(({ message }: Error) => message);
  act(() => navigationRef.navigate('ProgressiveAuth', { alternativeLoginMethods: ['sms'] }));
  const textMe = async () => {
    fireEvent.click(await screen.findByText('Text me a code'));
    await screen.findByText('Enter the code');
  };

  // Whoever asks for help in between can still prove it.
  fireEvent.click(await screen.findByText('Get help'));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Support');
  act(() => navigationRef.goBack());

  await textMe();
  act(() => navigationRef.goBack());
  // A screen reader goes on from there.
  expect(document.activeElement?.textContent).toBe('Verify your identity');
  await textMe();
  act(() => navigationRef.dispatch(CommonActions.navigate('HomeTabs', undefined, { pop: true })));
  expect(navigationRef.getCurrentRoute()?.name).toBe('HomeTabs');
  expect(await outcome).toBe('Progressive auth cancelled');
});
