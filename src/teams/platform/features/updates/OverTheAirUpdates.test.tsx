/*
 * Checks when the mounted component lets a downloaded update restart the app. The update service
 * and the app state are mocked, so the test sends the phone to the background and back itself and
 * counts the reloads. The update is downloaded once at the start and stays ready through all the
 * absences that follow.
 */
import { store } from '@app/store';
import { openAuthLink } from '@core/services/links/open-link';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { MINUTE_MS } from '@core/services/time/durations';
import { onAppStateChange } from '@platform/app-state';
import { inAppBrowser } from '@platform/in-app-browser';
import type { AuthSessionResult } from '@platform/in-app-browser/types';
import { updateService } from '@platform/updates';
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import OverTheAirUpdates from './OverTheAirUpdates';
import { OtaUpdateManager } from './ota-update-manager';

jest.mock('@platform/app-state', () => ({ onAppStateChange: jest.fn(() => () => {}), getAppState: () => 'active' }));
jest.mock('@platform/updates', () => ({
  updateService: {
    check: jest.fn(async () => ({ isAvailable: false })),
    fetch: jest.fn(async () => {}),
    reload: jest.fn(async () => {}),
    onAnnouncement: () => () => {},
    overrideRequestHeaders() {},
  },
}));

test('a downloaded update waits while the member is on a sign-in page or has a screen open over the home tabs', async () => {
  // Replaced by the promise's own resolve as soon as the mock below is set up, so the test decides
  // when the sign-in ends.
  let finish = (_: AuthSessionResult) => {};
  jest.spyOn(inAppBrowser, 'openAuthSession').mockReturnValue(
    new Promise((resolve) => {
      finish = resolve;
    }),
  );
  render(
    <Provider store={store}>
      <OverTheAirUpdates />
    </Provider>,
  );
  await act(() => OtaUpdateManager.getInstance().downloadUpdate('optional'));
  const now = jest.spyOn(Date, 'now');
  // One absence: background, six minutes, then active. That is longer than the five minutes the
  // manager asks for, so only the open page or screen can hold the restart back.
  const stayAway = async (meanwhile = () => {}) => {
    const listeners = jest.mocked(onAppStateChange).mock.calls.map(([listener]) => listener);
    for (const listener of listeners) listener('background');
    // Date.now() is read before the new value is set, so the clock moves on by another six minutes
    // with each absence.
    now.mockReturnValue(Date.now() + 6 * MINUTE_MS);
    await act(async () => meanwhile());
    await act(async () => {
      for (const listener of listeners) listener('active');
    });
  };

  // Not awaited yet: the session must be open when the app goes to the background, as that is the
  // moment at which the component asks for it.
  const session = openAuthLink('https://id.example', 'zelkrewards://auth');
  // Its result comes before the app is active again.
  await stayAway(() => finish({ type: 'success', url: 'zelkrewards://auth?code=1' }));
  await session;
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  const rootState = jest.spyOn(navigationRef, 'getRootState');
  const open = (...names: string[]) =>
    rootState.mockReturnValue({ routes: names.map((name) => ({ key: name, name })) } as never);
  // Each name lies over the home tabs, so the component doesn't report the absence to the manager.
  for (const form of ['MagicLinkWaiting', 'CardApplicationScreen']) {
    open('HomeTabs', form);
    await stayAway();
  }
  expect(updateService.reload).not.toHaveBeenCalled();
  // With the home tabs alone, the same update starts at the next return.
  open('HomeTabs');
  await stayAway();
  expect(updateService.reload).toHaveBeenCalledTimes(1);
});
