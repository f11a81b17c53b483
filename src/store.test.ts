import { selectFeatureFlags } from '@core/features/flags/state';
import { homeCoordinatesSelector } from '@core/features/location/state';
import { selectUserFirstName } from '@core/features/user/selectors';
import { appKeys, locationKeys, userKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

/** Starts the app's store on what the last run left behind. */
function start() {
  let state: ReturnType<typeof import('./store')['store']['getState']> | undefined;
  jest.isolateModules(() => {
    state = require('./store').store.getState();
  });
  return state as NonNullable<typeof state>;
}

beforeEach(() => zelkStorage.clearAll());

test("the first frame has yesterday's member, flags and home", () => {
  zelkStorage.setString(userKeys.FIRST_NAME, 'Ada');
  zelkStorage.setBoolean(userKeys.IS_LOYALTY_MEMBER, true);
  zelkStorage.setString(appKeys.UNLEASH_CACHED_TOGGLES, '[{"name":"app.dining","enabled":true}]');
  zelkStorage.setObject(locationKeys.DEFAULT_HOME_LOCATION, { latitude: 0, longitude: 0 });
  zelkStorage.setBoolean(appKeys.MAP_READY, true);

  const state = start();

  expect(selectUserFirstName(state)).toBe('Ada');
  expect(state.user.isLoyaltyMember).toBe(true);
  expect(selectFeatureFlags(state).appDining).toBe(true);
  expect(homeCoordinatesSelector(state)).toEqual({ latitude: 0, longitude: 0 });
  expect(zelkStorage.getBoolean(appKeys.MAP_READY)).toBe(false);
});

test('what was left half written is passed over', () => {
  zelkStorage.setString(appKeys.UNLEASH_CACHED_TOGGLES, '[{"name":');
  zelkStorage.setObject(locationKeys.DEFAULT_HOME_LOCATION, { latitude: 40.7 });
  const state = start();
  expect(Object.values(selectFeatureFlags(state))).not.toContain(true);
  expect(state.featureFlags.initialFlagsFetched).toBe(false);
  expect(homeCoordinatesSelector(state)).toEqual({});
});

test.each([
  ['true', 'fulfilled'],
  ['1', 'rejected'],
])('without a service, a request of a build with E2E_TEST "%s" is %s', async (setting, outcome) => {
  process.env.EXPO_PUBLIC_E2E_TEST = setting;
  let asked: Promise<{ meta: { requestStatus: string } }> | undefined;
  jest.isolateModules(() => {
    const { store } = require('./store');
    asked = store.dispatch(require('@core/features/user/requests').getUserContactDetails());
  });
  delete process.env.EXPO_PUBLIC_E2E_TEST;
  expect((await asked)?.meta.requestStatus).toBe(outcome);
});
