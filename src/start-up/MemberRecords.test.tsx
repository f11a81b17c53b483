import { setAuthTokens } from '@core/features/auth/state';
import { homeCoordinatesSelector } from '@core/features/location/state';
import { forgetFormerHome } from '@core/features/residence/forget-home';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { pushService } from '@platform/push';
import { act, render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { MemberRecords } from './MemberRecords';

function start(get: () => Promise<{ data: object }>) {
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  render(
    <Provider store={store}>
      <MemberRecords />
    </Provider>,
  );
  const signIn = () => act(async () => void store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' })));
  return { store, signIn };
}

test('a member is asked to allow notifications once they are signed in', async () => {
  const ask = jest.spyOn(pushService, 'requestPermission');
  const { signIn } = start(async () => ({ data: {} }));
  expect(ask).not.toHaveBeenCalled();
  await signIn();
  expect(ask).toHaveBeenCalledTimes(1);
});

test('every search begins around the home that the member has now', async () => {
  let home = { latitude: 40.69, longitude: -73.99 };
  const { store, signIn } = start(async () => ({ data: { ...home } }));
  await signIn();
  const isAroundHome = () => waitFor(() => expect(homeCoordinatesSelector(store.getState())).toEqual(home));
  await isAroundHome();

  home = { latitude: 41.92, longitude: -87.65 };
  act(() => forgetFormerHome(store));
  await isAroundHome();
});
