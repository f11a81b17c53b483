import { setAuthTokens } from '@core/features/auth/state';
import { homeCoordinatesSelector } from '@core/features/location/state';
import { forgetFormerHome } from '@core/features/residence/forget-home';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import { refreshOldQueries } from '@core/features/store/reload-queries';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { selectUserPhoneNumber } from '@core/features/user/selectors';
import { DAY_MS } from '@core/services/time/durations';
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

test('a phone number that was changed on the website counts in an app that stays open', async () => {
  let phoneNumber = '+12125550100';
  const { store, signIn } = start(async () => ({ data: { profile: { email: 'ada@example.com', phoneNumber } } }));
  await signIn();
  const isKnown = () => waitFor(() => expect(selectUserPhoneNumber(store.getState())).toBe(phoneNumber));
  await isKnown();

  phoneNumber = '+12125550199';
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + DAY_MS);
  act(() => refreshOldQueries(store));
  await isKnown();
  jest.restoreAllMocks();
});
