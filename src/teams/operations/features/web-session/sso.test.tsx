import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { openAuthLink } from '@core/services/links/open-link';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { openSystemLink } from '@platform/links';
import { NavigationContext } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { startWebSession, WEB_SESSION_END } from './requests';
import SSO from './screens/SSO';

jest.mock('@core/services/links/open-link', () => ({
  ...jest.requireActual('@core/services/links/open-link'),
  openAuthLink: jest.fn(async () => ({ type: 'cancel' })),
}));
jest.mock('./requests', () => ({ ...jest.requireActual('./requests'), startWebSession: jest.fn() }));

const createStore = () => createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);

test.each([
  ['opens for a member who waits for it', true, 1],
  ['stays closed for one who has gone on', false, 0],
])('the web site %s', async (_, isFocused, times) => {
  jest.mocked(openAuthLink).mockClear();
  jest.mocked(startWebSession).mockResolvedValue('https://zelk.test/once');
  const navigation = { isFocused: () => isFocused, addListener: () => () => {}, canGoBack: () => true };
  const route = { params: { target: 'CARD_APPLICATION' } };
  await act(async () =>
    render(
      <Provider store={createStore()}>
        <NavigationContext value={navigation as never}>
          <SSO route={route as never} />
        </NavigationContext>
      </Provider>,
    ),
  );
  expect(openAuthLink).toHaveBeenCalledTimes(times);
});

test('a member who goes back to the app and finishes on the web site after all is led on', async () => {
  jest.mocked(startWebSession).mockResolvedValue('https://zelk.test/once');
  const sso = { name: 'SSO', params: { target: 'CARD_APPLICATION' } };
  renderScreen(createStore(), { HomeTabs: null, SSO }, { routes: [{ name: 'HomeTabs' }, sso] });
  await screen.findByText('Not done yet?');
  await act(() => openSystemLink(WEB_SESSION_END));
  expect(navigationRef.getCurrentRoute()?.name).toBe('HomeTabs');
});

test('a member whom the service doesn’t let in reads why', async () => {
  const message = 'Your application is already under review.';
  jest
    .mocked(startWebSession)
    .mockRejectedValue({ code: 'IN_REVIEW', status: 409, message, humanReadableMessage: true });
  renderScreen(createStore(), { SSO }, { params: { target: 'CARD_APPLICATION' } });
  await screen.findByText(message);
});
