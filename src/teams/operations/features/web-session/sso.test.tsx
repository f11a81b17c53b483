import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { openAuthLink } from '@core/services/links/open-link';
import { NavigationContext } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { startWebSession } from './requests';
import SSO from './screens/SSO';

jest.mock('@core/services/links/open-link', () => ({
  ...jest.requireActual('@core/services/links/open-link'),
  openAuthLink: jest.fn(async () => ({ type: 'cancel' })),
}));
jest.mock('./requests', () => ({ ...jest.requireActual('./requests'), startWebSession: jest.fn() }));

test.each([
  ['opens for a member who waits for it', true, 1],
  ['stays closed for one who has gone on', false, 0],
])('the web site %s', async (_, isFocused, times) => {
  jest.mocked(openAuthLink).mockClear();
  jest.mocked(startWebSession).mockResolvedValue('https://zelk.test/once');
  const navigation = { isFocused: () => isFocused, addListener: () => () => {}, canGoBack: () => true };
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  const route = { params: { target: 'CARD_APPLICATION' } };
  await act(async () =>
    render(
      <Provider store={store}>
        <NavigationContext value={navigation as never}>
          <SSO route={route as never} />
        </NavigationContext>
      </Provider>,
    ),
  );
  expect(openAuthLink).toHaveBeenCalledTimes(times);
});
