import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { API_HOST_CONFIG } from '@core/services/config/hosts';
import { getClient } from '@core/services/content/content-client';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { fetchAppConfig, fetchRecommendedAppVersion } from './requests';
import { isBelowMinimumVersion, isBelowVersion, recommendedVersionOf } from './rules';
import { selectAppConfig, selectAppUpdateMessage, useIsBlockingUpdateVisible } from './selectors';
import { setAppEnv, setMandatoryUpdateShown } from './state';

test.each([
  ['4.9.0', '4.10', true],
  ['4.10', '4.10.0', false],
  ['4.143.0', '4.142.9', false],
  ['4.143.0', '5', true],
])('%s stands below %s: %s', (installed, minimum, isBelow) => expect(isBelowVersion(installed, minimum)).toBe(isBelow));

test('a version document or a recommendation that says nothing locks nobody out', () => {
  expect(isBelowMinimumVersion({})).toBe(false);
  expect(isBelowMinimumVersion('<html>' as never)).toBe(false);
  expect(recommendedVersionOf({ appVersioning: null }).isAppBelowRecommendedVersion).toBe(false);
});

const handleError = jest.fn();
const newStore = (minimumVersion = '4.0.0') =>
  createAppStore({
    fetcher: { get: async () => ({ data: { minimumVersion } }) },
    handleError,
  } as unknown as ThunkExtra);

test('exactly one environment counts', () => {
  const { dispatch, getState } = newStore();
  const environment = () => {
    const { isProd, isStaging, isDev } = selectAppConfig(getState());
    return { isProd, isStaging, isDev };
  };
  expect(environment()).toEqual({ isProd: true, isStaging: false, isDev: false });
  dispatch(setAppEnv(API_HOST_CONFIG.DEV));
  expect(environment()).toEqual({ isProd: false, isStaging: false, isDev: true });
  dispatch(setAppEnv('https://elsewhere.test'));
  expect(environment()).toEqual({ isProd: true, isStaging: false, isDev: false });
});

test('the recommended version comes with its words; a failure is reported once and changes nothing', async () => {
  const { dispatch, getState } = newStore();
  const request = jest.spyOn(getClient(), 'request');
  const answer = { recommendedVersion: '99.0.0', updateMessage: 'New here', updateButtonText: 'Update' };
  request.mockResolvedValueOnce({ data: { appVersioning: answer } });
  await dispatch(fetchRecommendedAppVersion());
  expect(selectAppConfig(getState()).recommendedAppVersion.isAppBelowRecommendedVersion).toBe(true);

  request.mockResolvedValueOnce({ error: { fetchError: { name: 'TypeError', message: 'No network' } } });
  const { payload } = await dispatch(fetchRecommendedAppVersion());
  expect(payload).toMatchObject({ message: 'No network' });
  expect(handleError.mock.calls).toEqual([
    [{ err: new Error('No network'), tags: { operationId: 'getRecommendedAppVersion' } }],
  ]);
  expect(selectAppUpdateMessage(getState())).toBe('New here');
});

const Gate = () => <p>{useIsBlockingUpdateVisible() ? 'covered' : 'open'}</p>;

test.each([
  ['nothing to update', '4.0.0', false, 'open'],
  ['too old a version', '99.0.0', false, 'covered'],
  ['a mandatory update', '4.0.0', true, 'covered'],
])('%s', async (_, minimumVersion, isMandatory, state) => {
  const store = newStore(minimumVersion);
  await store.dispatch(fetchAppConfig());
  store.dispatch(setMandatoryUpdateShown(isMandatory));
  render(
    <Provider store={store}>
      <Gate />
    </Provider>,
  );
  expect(screen.getByText(state)).toBeTruthy();
});
