import { setFlags } from '@core/features/flags/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { takeLaunch, useOpenLivble } from './launch';

test('a first visit to Livble is signed with the account that signing up has just created', async () => {
  let account: object | undefined;
  const get = jest.fn(async () => {
    if (!account) throw { status: 404, code: 'NOT_FOUND' };
    return { data: account };
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setFlags({ 'app.enable-livble-checkout-inn': true }));
  const navigation = { dispatch() {}, isFocused: () => true, addListener: () => () => {} };
  const { result } = renderHook(useOpenLivble, {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <NavigationContext value={navigation as never}>{children}</NavigationContext>
      </Provider>
    ),
  });
  await act(async () => {});
  expect(get).toHaveBeenCalled();

  account = { livbleTenantStatus: 'IDLE', livbleWidgetPmsName: 'pms', livbleWidgetSignature: 'signed' };
  await act(async () => result.current({ token: 'token', livbleSessionId: 'session' }, 100_00));
  expect(takeLaunch()?.settings).toMatchObject({ pms: 'pms', signature: 'signed' });
});
