import { getUserSuccess, logoutUser } from '@core/features/auth/actions';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { appKeys, userKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { sessionReplay } from '@platform/session-replay';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useFeatureFlag as useClientFlag } from './flag-client';
import { getFlagVariantValue, toStoreName } from './rules';
import {
  removeFlagOverride,
  selectFeatureFlags,
  selectFeatureVariant,
  selectInitialCompleteContextFlagsFetched,
  setFlagOverride,
} from './state';
import { syncFlagState } from './sync';
import type { FlagToggle } from './types';
import { useFeatureFlag, useFeatureVariant, useFlagsReady } from './use-feature-flags';
import { useRemoteFlags } from './use-remote-flags';

beforeEach(() => zelkStorage.clearAll());

const newStore = () => createAppStore({} as ThunkExtra);

// Dots and dashes both separate words; a name without either comes back unchanged, inner capitals
// included.
test.each([
  ['app.passkey-auth-killswitch', 'appPasskeyAuthKillswitch'],
  ['loyaltyTransferPartnerMaintenance', 'loyaltyTransferPartnerMaintenance'],
])('%s is %s in the store', (service, store) => expect(toStoreName(service)).toBe(store));

test.each([
  ['json of an enabled variant', true, { type: 'json', value: '{"a":1}' }, { a: 1 }],
  ['text', true, { type: 'string', value: 'b' }, 'b'],
  ['broken json', true, { type: 'json', value: '{' }, null],
  ['a disabled variant', false, { type: 'string', value: 'b' }, null],
  ['no payload', true, undefined, null],
])('the value of a variant: %s', (_, enabled, payload, value) =>
  expect(getFlagVariantValue({ name: 'v', enabled, payload })).toEqual(value),
);

describe('a delivered toggle list', () => {
  const list = (...toggles: Partial<FlagToggle>[]) => JSON.stringify(toggles);
  const killSwitch = { name: 'app.passkey-auth-killswitch', enabled: true };

  // The steps build on each other: `flags` and `second` from the first part are the yardstick for
  // what the later deliveries must leave alone.
  test('replaces the flags, is kept for the next start, and an empty or broken one changes nothing', () => {
    const { dispatch, getState } = newStore();
    syncFlagState(list({ name: 'a.one', enabled: true }, { name: 'a.two', enabled: true }), dispatch, false);
    const second = list({ name: 'a.two', enabled: true });
    syncFlagState(second, dispatch, false);
    const flags = selectFeatureFlags(getState());
    // `aOne` is gone because `setFlags` builds the slice from the new set instead of merging it
    // into the old one.
    expect([flags.aOne, flags.aTwo]).toEqual([undefined, true]);

    // These fail in different ways: an empty array, JSON that is no array, and text that doesn't
    // parse.
    for (const nothing of ['[]', '{}', '[{', '']) syncFlagState(nothing, dispatch, true);
    expect(selectFeatureFlags(getState())).toBe(flags);
    expect(zelkStorage.getString(appKeys.UNLEASH_CACHED_TOGGLES)).toBe(second);
    // Although the loop passed `true`, a list without toggles must not be read as "no kill switch,
    // so eligible".
    expect(zelkStorage.getBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE)).toBeUndefined();

    // The same answers in a new delivery redraw nobody.
    syncFlagState(second, dispatch, false);
    // `toBe` checks identity: the slice may be a new object, but the selector's `shallowEqual`
    // check hands back the earlier record.
    expect(selectFeatureFlags(getState())).toBe(flags);
  });

  // Eligible is the opposite of the kill switch, and a list that lacks the switch counts as
  // eligible.
  test.each([
    [[killSwitch], false],
    [[{ ...killSwitch, enabled: false }], true],
    [[{ name: 'a.one', enabled: true }], true],
  ])('%j decides on passkeys', (toggles, isEligible) => {
    syncFlagState(list(...toggles), newStore().dispatch, true);
    expect(zelkStorage.getBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE)).toBe(isEligible);
  });

  test('a developer override stands above it', () => {
    const { dispatch, getState } = newStore();
    // Overrides are keyed by store name, `aOne`, while the delivered list uses the service's
    // `a.one`.
    dispatch(setFlagOverride({ name: 'aOne', enabled: false }));
    const variant = { name: 'v', enabled: true };
    syncFlagState(list({ name: 'a.one', enabled: true, variant }), dispatch, false);
    expect(selectFeatureFlags(getState()).aOne).toBe(false);
    // Switching a flag off by override disables its variant too, though the service sent it
    // enabled.
    expect(selectFeatureVariant(getState()).aOne?.enabled).toBe(false);
    // The delivered toggle was kept beside the override, so its answer returns without a new
    // delivery.
    dispatch(removeFlagOverride('aOne'));
    expect(selectFeatureFlags(getState()).aOne).toBe(true);
  });

  test('a disabled variant keeps the type of its payload but gives no value', () => {
    const { dispatch, getState } = newStore();
    const variant = { name: 'v', enabled: false, payload: { type: 'json', value: '{}' } };
    syncFlagState(list({ name: 'a.one', enabled: true, variant, impression_data: true }), dispatch, false);
    expect(selectFeatureVariant(getState()).aOne).toEqual({
      name: 'v',
      enabled: false,
      payload: { type: 'json', value: null },
      impressionData: true,
    });
  });
});

function VariantReader() {
  return <i>{String(useFeatureVariant('aOne').payload?.value)}</i>;
}

test('screens that read the same variant report it once', () => {
  const report = jest.spyOn(sessionReplay, 'event').mockImplementation(() => {});
  const store = newStore();
  const variant = { name: 'blue', enabled: true, payload: { type: 'string', value: 'sea' } };
  syncFlagState(
    JSON.stringify([{ name: 'a.one', enabled: true, variant, impression_data: true }]),
    store.dispatch,
    false,
  );
  const both = (
    <Provider store={store}>
      <VariantReader />
      <VariantReader />
    </Provider>
  );
  // Two readers mounted twice make four reads of one variant; a single report shows that the
  // memory of it outlives the components.
  render(both).unmount();
  render(both);
  expect(screen.getAllByText('sea')).toHaveLength(2);
  expect(report.mock.calls).toEqual([['getVariant', { featureName: 'aOne', variant: 'blue' }]]);
});

function Root() {
  useRemoteFlags();
  return null;
}

/**
 * The order of the five values in the expectations: store ready, flag in the store, flag from the
 * live client, the same flag asked for merchant m1, and whether that last question is answered.
 */
function Shown() {
  const isReady = useFlagsReady();
  const isOn = useFeatureFlag('appDining');
  const client = useClientFlag('app.dining');
  const atMerchant = useClientFlag('app.dining', { properties: { merchantId: 'm1' } });
  return <p>{JSON.stringify([isReady, isOn, client.enabled, atMerchant.enabled, atMerchant.ready])}</p>;
}

describe('the flag client', () => {
  /** The flag service: `app.dining` is on for everybody, for one merchant, or for nobody. */
  let diningIsOn: 'everywhere' | 'at m1' | 'nowhere';
  let isReachable: boolean;
  // Requests stay pending forever, unlike `isReachable = false`, where they fail at once.
  let isSilent: boolean;
  let asked: URL[];

  beforeEach(() => {
    jest.useFakeTimers();
    diningIsOn = 'nowhere';
    isReachable = true;
    isSilent = false;
    asked = [];
    globalThis.fetch = async (address, options) => {
      const url = new URL(String(address));
      // Recorded before the failure below, so unsuccessful attempts count as asked too.
      if (options?.method === 'GET') asked.push(url);
      if (!isReachable) throw new TypeError('Failed to fetch');
      if (isSilent) return new Promise(() => {});
      const isOn = diningIsOn === 'everywhere' || (diningIsOn === 'at m1' && url.search.includes('m1'));
      // `app.always` keeps the list from being empty. An empty delivery changes nothing, so
      // without it switching `app.dining` off would never reach the store.
      const toggles = [{ name: 'app.always', enabled: true }, ...(isOn ? [{ name: 'app.dining', enabled: true }] : [])];
      // The list doubles as its own etag: an unchanged one is answered with 304, a changed one in
      // full.
      const etag = JSON.stringify(toggles);
      const known = new Headers(options?.headers).get('if-none-match');
      if (known === etag) return { ok: false, status: 304, headers: new Headers() } as Response;
      const body = { toggles: toggles.map((toggle) => ({ ...toggle, variant: { name: 'disabled', enabled: false } })) };
      return {
        ok: true,
        status: 200,
        headers: new Headers({ 'content-type': 'application/json', etag }),
        json: async () => body,
      } as Response;
    };
  });

  afterEach(() => {
    jest.useRealTimers();
  });

  // The async variant also lets promises settle between timers, which the chain of fetch, waits
  // and state updates needs.
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const shown = () => JSON.parse(screen.getByText(/^\[/).textContent ?? '');

  // Plays an app start: a new store, filled from the cached toggles before the first render.
  function open() {
    const store = newStore();
    const cached = zelkStorage.getString(appKeys.UNLEASH_CACHED_TOGGLES);
    if (cached) syncFlagState(cached, store.dispatch, false);
    const { unmount } = render(
      <Provider store={store}>
        <Root />
        <Shown />
      </Provider>,
    );
    return { store, unmount };
  }

  test('an open screen follows a flag that is switched', async () => {
    const { store } = open();
    expect(shown()).toEqual([false, false, false, false, false]);
    // Enough for both client questions: the plain one waits 600 ms, the merchant's at least 500 +
    // 600 = 1100 ms.
    await pass(2000);
    expect(shown()).toEqual([true, false, false, false, true]);

    diningIsOn = 'everywhere';
    // Passes the 60-second poll and leaves time for the questions to be asked again.
    await pass(61_000);
    expect(shown()).toEqual([true, true, true, true, true]);

    act(() => void store.dispatch(setFlagOverride({ name: 'appDining', enabled: false })));
    expect(shown()).toEqual([true, false, false, false, true]);
  });

  test('the flags of a signed-in member are complete, also when they are the same as before', async () => {
    const { store } = open();
    await pass(2000);
    expect(selectInitialCompleteContextFlagsFetched(store.getState())).toBe(false);
    // The list is the same for m7 as for nobody, so completeness can't depend on a changed list.
    act(() => void store.dispatch(getUserSuccess({ response: { profile: { userId: 'm7' } } })));
    await pass(2000);
    expect(asked.at(-1)?.searchParams.get('userId')).toBe('m7');
    expect(selectInitialCompleteContextFlagsFetched(store.getState())).toBe(true);
  });

  test('a start asks as the member of the last run, and as nobody once they have left', async () => {
    zelkStorage.setString(userKeys.ZELK_MEMBER_ID, 'm7');
    const { store } = open();
    await pass(2000);
    act(() => void store.dispatch(getUserSuccess({ response: { profile: { userId: 'm7' } } })));
    await pass(2000);
    // Leaves out the merchant's own client, whose requests carry m1 in the query.
    const members = () =>
      asked.filter(({ search }) => !search.includes('m1')).map((url) => url.searchParams.get('userId'));
    // Signing in as the member already asked for causes no second request.
    expect(members()).toEqual(['m7']);
    act(() => void store.dispatch(logoutUser.fulfilled(undefined, 'logout')));
    await pass(2000);
    expect(members()).toEqual(['m7', null]);
  });

  test('a context of one call counts for that call only', async () => {
    diningIsOn = 'at m1';
    open();
    await pass(2000);
    expect(shown()).toEqual([true, false, false, true, true]);
    await pass(61_000);
    // Makes sure the shared client has polled again; otherwise the unchanged values below would
    // prove little.
    expect(asked.filter(({ search }) => !search.includes('m1')).length).toBeGreaterThan(1);
    expect(shown()).toEqual([true, false, false, true, true]);
  });

  test('a first question that nobody answers does not end the polling', async () => {
    isSilent = true;
    open();
    await pass(5000);
    // The first request still hangs, so only a later poll can bring the flags.
    isSilent = false;
    diningIsOn = 'everywhere';
    await pass(90_000);
    expect(shown().slice(0, 3)).toEqual([true, true, true]);
  });

  test("a start without a network has yesterday's flags, and today's once there is one", async () => {
    diningIsOn = 'everywhere';
    const yesterday = open();
    await pass(2000);
    yesterday.unmount();

    isReachable = false;
    open();
    // Only the store's flag is on, from the cache; the live client has answered nothing yet.
    expect(shown()).toEqual([false, true, false, false, false]);
    await pass(2000);
    // Nothing was delivered in this run, so the flags don't count as ready; what they say counts all the same.
    expect(shown()).toEqual([false, true, true, true, true]);

    isReachable = true;
    diningIsOn = 'nowhere';
    await pass(62_000);
    expect(shown()).toEqual([true, false, false, false, true]);
  });
});
