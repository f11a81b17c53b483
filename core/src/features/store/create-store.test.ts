/*
 * Runs the whole store against a fake fetcher to check what it keeps of a member across a restart,
 * a logout and a crash. `ask` stands behind every method of the fetcher and looks up `answers` by
 * url. A url that begins with '/slow' and has no entry there waits until the test calls its
 * resolver in `slow`; others are refused. A restart is played by creating a second store, with
 * `zelkStorage` carrying the data over.
 */
import { TextDecoder } from 'node:util';
import { getUserSuccess, getZelkUser, logoutUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import { setFlags } from '@core/features/flags/state';
import { setHomeCoordinates, setLocationCoordinates } from '@core/features/location/state';
import { updatePopupCountConfig } from '@core/features/popup-count/requests';
import { selectFeedbackPopupCount } from '@core/features/popup-count/state';
import { getUserContactDetails } from '@core/features/user/requests';
import { getHydratedUserState } from '@core/features/user/stored-copies';
import { getUserCredits } from '@core/features/user-credits/requests';
import { selectUserCreditsState } from '@core/features/user-credits/state';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { userKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { clearStore } from './clear-store';
import { createAppStore } from './create-store';
import type { ThunkExtra } from './thunk-extra';

// jsdom has none.
Object.assign(globalThis, { TextDecoder });

const answers: Record<string, unknown> = {};
const slow: Record<string, (answer: never) => void> = {};

/** Answers at once, refuses what has no answer, and waits where the test holds the answer back. */
async function ask<T>({ url }: { url: string }) {
  if (url in answers) return { data: answers[url] as T };
  if (url.startsWith('/slow'))
    return {
      data: (await new Promise((resolve) => {
        // A second request for the same url replaces the resolver of the first.
        slow[url] = resolve;
      })) as T,
    };
  throw new Error('refused');
}

const extra = {
  fetcher: { get: ask, post: ask, put: ask, patch: ask, delete: ask },
  handleError: () => {},
} as unknown as ThunkExtra;

/**
 * Only the middle part carries data; the first and last are fillers that give the token its three
 * parts.
 */
const tokenOf = (claims: object) => `a.${btoa(JSON.stringify(claims))}.c`;

beforeEach(() => {
  // The storage outlives each store, so a member left there would leak into the next test.
  zelkStorage.clearAll();
  for (const url of Object.keys(answers)) delete answers[url];
});

describe('the member', () => {
  const profile = { userId: 'm1', email: 'ada@zelk.test', accountCreatedOn: '2023-02-06' };

  test('is there at the next start, before any request, and gone after logout', async () => {
    const { dispatch, getState } = createAppStore(extra);
    // No payload below names `isCardholder` or `userIsInternational`; these groups are what the
    // two can come from.
    const idToken = tokenOf({ groups: ['Duder Overa Cardholders', 'International Members'] });
    dispatch(setAuthTokens({ idToken, accessToken: 'a' }));
    dispatch(getZelkUser({ firstName: 'Ada', lastName: '' }));
    dispatch(getUserSuccess({ response: { profile } }));
    // Gives work queued by the dispatches a turn to finish before state and storage are read.
    await new Promise((resolve) => setTimeout(resolve));

    expect(getState().user).toMatchObject({
      zelkMemberId: 'm1',
      isCardholder: true,
      isLoyaltyMember: true,
      userIsInternational: true,
    });
    // The next start: a new store whose user comes from the stored copies, with no request sent.
    expect(createAppStore(extra, { user: getHydratedUserState() }).getState().user).toMatchObject({
      firstName: 'Ada',
      lastName: '',
      accountCreatedOn: '2023-02-06',
      isLoyaltyMember: true,
      zelkMemberId: '',
    });

    await dispatch(logoutUser());
    // Compared with an untouched store, so that a field added to the user later is covered too.
    expect(getState().user).toEqual(createAppStore(extra).getState().user);
    expect(zelkStorage.getString(userKeys.ZELK_MEMBER_ID)).toBe('');
    expect(zelkStorage.getString(userKeys.FIRST_NAME)).toBeUndefined();
    expect(zelkStorage.getBoolean(userKeys.IS_LOYALTY_MEMBER)).toBeUndefined();
  });

  test('keeps what a later source does not say', () => {
    const { dispatch, getState } = createAppStore(extra);
    dispatch(getUserSuccess({ response: { profile: { ...profile, name: 'Ada Moreno', phoneNumber: '+1212' } } }));
    dispatch(getZelkUser({ name: 'Ada M.' }));
    expect(getState().user).toMatchObject({ zelkMemberId: 'm1', name: 'Ada M.', firstName: '' });
    // A profile with only an id leaves the name and phone number in place, but not the email
    // address.
    dispatch(getUserSuccess({ response: { profile: { userId: 'm1' } } }));
    expect(getState().user).toMatchObject({ email: '', name: 'Ada M.', phoneNumber: '+1212' });
  });
});

test('logout clears the member and keeps the device', async () => {
  const { dispatch, getState } = createAppStore(extra);
  // An endpoint made up for this test, to show that cached query answers go at logout too.
  const api = zelkApiSlice.injectEndpoints({
    endpoints: (build) => ({ getRent: build.query<number, void>({ query: () => ({ method: 'get', url: '/rent' }) }) }),
  });
  Object.assign(answers, { '/rent': 2400, '/neighborhood/user/credits': [{ value: 15 }] });

  await dispatch(getUserCredits());
  await dispatch(api.endpoints.getRent.initiate());
  dispatch(setFlags({ 'app.x': true }));
  dispatch(setHomeCoordinates({ latitude: 40.7, longitude: -74 }));
  dispatch(setLocationCoordinates({ coords: { latitude: 40.6, longitude: -73.9 } }));
  await dispatch(updatePopupCountConfig({ name: 'feedbackPopup', count: 2 }));
  // Makes sure that there is something to clear, or the check after logout would prove nothing.
  expect(selectUserCreditsState(getState()).data).toHaveLength(1);

  await dispatch(logoutUser());

  expect(selectUserCreditsState(getState())).toEqual({ data: [], isLoading: false, error: false });
  expect(api.endpoints.getRent.select()(getState()).data).toBeUndefined();
  expect(getState().location).toMatchObject({ homeCoordinates: {}, coordinates: { latitude: 40.6 } });
  // Set as 'app.x' and read as `appX`: the key changes its form on the way into the state.
  expect(getState().featureFlags.appX).toBe(true);
  // The service refused to count it; the member has seen it all the same.
  expect(selectFeedbackPopupCount(getState())).toBe(2);
});

test("an answer that arrives after logout is not the next member's", async () => {
  // Sends each `get` to '/slow', whatever url was asked for.
  const { dispatch, getState } = createAppStore({
    ...extra,
    fetcher: { ...extra.fetcher, get: () => ask({ url: '/slow' }) },
  } as ThunkExtra);
  // Not awaited here, as it cannot settle before the resolver is called below.
  const asked = dispatch(getUserContactDetails());
  await dispatch(logoutUser());
  slow['/slow']?.({ contactDetails: [{ value: 'ada@zelk.test' }] } as never);
  await asked;
  expect(getState().user.contactDetails).toEqual([]);

  const again = dispatch(getUserContactDetails());
  // `dispatch` must have reached `ask` by now, or this would call the first request's resolver
  // again and the wait below would not end.
  slow['/slow']?.({ contactDetails: [{ value: 'ben@zelk.test' }] } as never);
  await again;
  expect(getState().user.contactDetails).toEqual([{ value: 'ben@zelk.test' }]);
});

test('a restart after a crash begins without a member, but does not sign out', () => {
  const { dispatch, getState } = createAppStore(extra);
  dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  dispatch(getZelkUser({ firstName: 'Ada' }));
  dispatch(clearStore());
  expect(getState().user.firstName).toBe('');
  expect(getState().auth.idToken).toBe('i');
});
