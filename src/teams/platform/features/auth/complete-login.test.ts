import { secureTokenStore } from '@app/teams/platform/features/session/secure-token-store';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { getUserSuccess } from '@core/features/auth/actions';
import { memberKey } from '@core/features/auth/member-keys';
import { setVerificationId } from '@core/features/auth-mobile/state';
import { fitnessApi } from '@core/features/fitness/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import * as analytics from '@core/services/analytics/session-analytics';
import { crashReporting } from '@platform/crash-reporting';
import { userKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { seonAltVerification } from './alternate-verification/seon-alt-verification';
import { completeLogin } from './complete-login';

const token = (claims: object) => `h.${Buffer.from(JSON.stringify({ exp: 9e9, ...claims })).toString('base64url')}.s`;

function setUp() {
  const get = jest.fn(async () => ({ data: { profile: { userId: 'm1' } } }));
  const nothing = () => {};
  const fetcher = { get, post: get, put: get, patch: get, delete: get } as never;
  const store = createAppStore({
    fetcher,
    handleError: nothing,
    trackEvent: nothing,
    captureEvent: nothing,
    devLog: nothing,
    identifyUser: nothing,
  });
  setStore(store);
  return {
    store,
    get,
    identify: jest.spyOn(analytics, 'identify').mockResolvedValue(),
    message: jest.spyOn(crashReporting, 'captureMessage').mockImplementation(),
    exception: jest.spyOn(crashReporting, 'captureException').mockImplementation(),
  };
}

const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

test.each([
  ['a member', token({ zelkMemberId: 'm1' }), { identified: 1, messages: 0, exceptions: 0 }],
  ['nobody by id', token({}), { identified: 0, messages: 1, exceptions: 0 }],
  ['nothing readable', 'broken', { identified: 0, messages: 0, exceptions: 1 }],
])('a token that names %s signs in and refreshes the data all the same', async (_, idToken, expected) => {
  const { store, get, identify, message, exception } = setUp();
  completeLogin({ idToken, accessToken: token({ jti: idToken }) });
  expect(store.getState().auth.idToken).toBe(idToken);
  await settle();
  expect(get).toHaveBeenCalledWith(expect.objectContaining({ url: '/user/profile' }));
  expect({
    identified: identify.mock.calls.length,
    messages: message.mock.calls.length,
    exceptions: exception.mock.calls.length,
  }).toEqual(expected);
  jest.restoreAllMocks();
});

test('the data is read only after the fraud check has cleaned up', async () => {
  const { get } = setUp();
  let finish = () => {};
  jest.spyOn(seonAltVerification, 'waitForPendingCleanup').mockReturnValue(
    new Promise((resolve) => {
      finish = () => resolve();
    }),
  );
  const forget = jest.spyOn(sessionManager, 'invalidate');
  completeLogin({ idToken: token({ zelkMemberId: 'm2' }), accessToken: token({}) });
  await settle();
  expect([get.mock.calls.length, forget.mock.calls.length]).toEqual([0, 0]);
  finish();
  await settle();
  expect([get.mock.calls.length, forget.mock.calls.length]).toEqual([1, 1]);
});

test('the member’s name is known as soon as they are signed in, for the forms that open pages then show', () => {
  const { store } = setUp();
  completeLogin({ idToken: token({ zelkMemberId: 'm1', firstName: 'Ada' }), accessToken: token({}) });
  expect(store.getState().user.firstName).toBe('Ada');
});

test('what an open page was refused while nobody was signed in is asked for again', async () => {
  const { store, get } = setUp();
  secureTokenStore.setTokens({});
  get.mockRejectedValueOnce({ isAxiosError: true, response: { status: 401 } });
  const { initiate, select } = fitnessApi.endpoints.getFitnessClassBookingsV2;
  expect(await store.dispatch(initiate(undefined))).toMatchObject({ isError: true });
  get.mockResolvedValue({ data: [] } as never);
  completeLogin({ idToken: token({ zelkMemberId: 'm1' }), accessToken: token({}) });
  await settle();
  expect(select(undefined)(store.getState()).data).toEqual([]);
});

test('nothing of a member who was still signed in is left for the next', async () => {
  const { store } = setUp();
  completeLogin({ idToken: token({ zelkMemberId: 'ada' }), accessToken: token({}) });
  store.dispatch(getUserSuccess({ response: { profile: { email: 'ada@zelk.test' } } }));
  store.dispatch(setVerificationId('code-of-ada'));
  completeLogin({ idToken: token({ zelkMemberId: 'ben' }), accessToken: token({ jti: 2 }) });
  expect(store.getState().user.email).toBe('');
  expect(store.getState().authMobile).toEqual({});
  expect(store.getState().auth.accessToken).toBe(token({ jti: 2 }));
});

test.each([
  ['keeps them for their owner', '7', 'sushi'],
  ['keeps them for an owner whose id is a number', 7, 'sushi'],
  ['drops them for anybody else', '8', undefined],
])('a phone with the searches from a backup, but no session, %s', (_, zelkMemberId, kept) => {
  setUp();
  secureTokenStore.setTokens({});
  zelkStorage.setString(userKeys.ZELK_MEMBER_ID, '7');
  zelkStorage.setString(memberKey('search.recent'), 'sushi');
  completeLogin({ idToken: token({ zelkMemberId }), accessToken: token({}) });
  expect(zelkStorage.getString('search.recent')).toBe(kept);
});
