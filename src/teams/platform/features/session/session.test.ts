/** @jest-environment node */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { inspect } from 'node:util';
import { ServiceForTests } from './service-for-tests';

jest.mock('react-native-mmkv', () => ({
  createMMKV: require('react-native-mmkv/lib/createMMKV/createMockMMKV').createMockMMKV,
}));

/** What the phone keeps when the app is closed. */
const mockKept = new Map<string, string>();
jest.mock('@platform/secure-storage', () => ({
  secureStorage: {
    getItem: async (name: string) => mockKept.get(name),
    setItem: async (name: string, text: string) => void mockKept.set(name, text),
    removeItem: async (name: string) => void mockKept.delete(name),
  },
}));

// The app is loaded more than once here, which takes its time on a busy machine.
jest.setTimeout(30_000);

const TOKEN = '/public/user/authentication/token';
const ADA = { loginId: 'ada@zelk.test', password: 'alder-court-48' };
const SIGNED_OUT = expect.objectContaining({ text: expect.stringContaining('logged out') });
const BEN = { loginId: 'ben@zelk.test', password: 'harbor-lane-12' };

/** The app's own modules, loaded once the service's address is known. */
function loadApp() {
  const { coreFetcher } =
    require('@app/teams/platform/features/network/fetcher') as typeof import('../network/fetcher');
  const { handleError } =
    require('@core/services/errors/handle-error') as typeof import('@core/services/errors/handle-error');
  const { createAppStore } =
    require('@core/features/store/create-store') as typeof import('@core/features/store/create-store');
  const { setStore } =
    require('@core/features/store/current-store') as typeof import('@core/features/store/current-store');
  const { setUpLogout } = require('../auth/logout') as typeof import('../auth/logout');
  const { setupHttpInterceptors } =
    require('../network/setup-http-interceptors') as typeof import('../network/setup-http-interceptors');
  const nothing = () => {};
  const store = createAppStore({
    fetcher: coreFetcher,
    handleError,
    trackEvent: nothing,
    captureEvent: nothing,
    devLog: nothing,
    identifyUser: nothing,
  });
  setStore(store);
  setUpLogout();
  setupHttpInterceptors();
  return {
    store,
    coreFetcher,
    ...(require('@core/features/auth/selectors') as typeof import('@core/features/auth/selectors')),
    ...(require('@core/features/auth/actions') as typeof import('@core/features/auth/actions')),
    ...(require('@core/features/auth-mobile/actions') as typeof import('@core/features/auth-mobile/actions')),
    ...(require('../auth/auth-service') as typeof import('../auth/auth-service')),
    ...(require('./session-manager') as typeof import('./session-manager')),
    ...(require('./token-manager') as typeof import('./token-manager')),
    ...(require('./auth-cookie-manager') as typeof import('./auth-cookie-manager')),
    ...(require('./secure-token-store') as typeof import('./secure-token-store')),
    ...(require('@kit/toasts/presenter') as typeof import('@kit/toasts/presenter')),
    ...(require('@platform/app-group') as typeof import('@platform/app-group')),
    ...(require('@platform/secure-storage') as typeof import('@platform/secure-storage')),
  };
}

let service: ServiceForTests;
let app: ReturnType<typeof loadApp>;

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const expiredToken = () => `${encode({})}.${encode({ iat: 1, exp: 2, jti: Math.random() })}.x`;

async function signIn(member: typeof ADA) {
  app.tokenManager.storeTokens(await app.store.dispatch(app.verifyAuthPwdPublic(member)).unwrap());
  app.sessionManager.invalidate();
}

function expireTokens() {
  app.tokenManager.storeTokens({ idToken: expiredToken(), accessToken: expiredToken() });
  app.sessionManager.invalidate();
}

const readProfile = () =>
  app.coreFetcher
    .get<{ profile: { email: string } }>({ url: '/user/profile', auth: true })
    .then(({ data }) => data.profile);

/** For what nobody waits for in the app either; a busy machine may take its time. */
async function eventually(isSo: () => unknown) {
  for (let tries = 0; tries < 100 && !(await isSo()); tries += 1) {
    await new Promise((resolve) => setTimeout(resolve, 50));
  }
  expect(await isSo()).toBe(true);
}

beforeAll(async () => {
  service = await ServiceForTests.start();
  app = loadApp();
}, 60_000);
afterAll(() => service.stop());

beforeEach(async () => {
  await app.store.dispatch(app.logoutUser());
  await service.reset();
  await signIn(ADA);
});

test('a burst of requests with an expired token renews it once, and each gets its answer', async () => {
  expireTokens();
  const profiles = await Promise.all(Array.from({ length: 40 }, readProfile));

  expect(profiles.every(({ email }) => email === ADA.loginId)).toBe(true);
  expect(await service.countOf(TOKEN)).toBe(1);
  expect(app.store.getState().auth.accessToken).toBe(app.secureTokenStore.getAccessToken());
});

test('a token that only the service takes for expired is renewed and the request sent once more', async () => {
  const { httpClient } = require('../network/http-client') as typeof import('../network/http-client');
  const sent = jest.spyOn(httpClient, 'request');
  await service.setClock(new Date(Date.now() + 60 * 60_000));
  expect((await readProfile()).email).toBe(ADA.loginId);
  const [first, again] = sent.mock.calls.map(([config]) => config.headers?.Cookie);
  expect(again).toMatch(/-zelk-rt=/);
  // Its refresh token has been used up by the renewal.
  expect(again).not.toBe(first);
  sent.mockRestore();
  // The new token tells how far the clocks are apart, so that the next request goes out right away.
  app.sessionManager.invalidate();
  await readProfile();
  expect(await service.countOf(TOKEN)).toBe(1);
});

test('a renewal whose answer was lost is repeated by who waits for it, and the session lives on', async () => {
  expireTokens();
  await service.push({ path: TOKEN, fault: { kind: 'lose-answer' } });
  await expect(readProfile()).rejects.toThrow('Token refresh failed');
  expect(app.authService.getRefreshErrorState()).toBe('backoff');

  expect((await readProfile()).email).toBe(ADA.loginId);
  expect(app.authService.getRefreshErrorState()).toBe('none');
});

test('“Try again” also tries the session again, and what failed without one is asked for once more', async () => {
  const { exponentialBackoffStrategy } =
    require('../auth/backoff-strategy') as typeof import('../auth/backoff-strategy');
  const { onRetryFailed, retryFailed } =
    require('@platform/connectivity/failed-requests') as typeof import('@platform/connectivity/failed-requests');
  const wait = jest.spyOn(exponentialBackoffStrategy, 'getTimeUntilNextAttempt').mockReturnValue(0);
  expireTokens();
  await service.push({ path: TOKEN, times: 6, fault: { kind: 'drop' } });
  for (let tries = 0; tries < 5; tries += 1) await expect(readProfile()).rejects.toThrow('Token refresh failed');
  await expect(readProfile()).rejects.toThrow('Maximum refresh attempts exceeded');
  const { on } = require('@core/services/events/event-bus') as typeof import('@core/services/events/event-bus');
  const states: string[] = [];
  on('onTokenRefreshStateChange', ({ state }) => states.push(state));
  await app.authService.resetRefreshErrorState();
  expect(states.at(0)).toBe('backoff');
  expect(app.authService.getRefreshErrorState()).toBe('exceeded');

  const askAgain = jest.fn();
  const stop = onRetryFailed(askAgain);
  retryFailed();
  expect((await readProfile()).email).toBe(ADA.loginId);
  expect(askAgain).toHaveBeenCalledTimes(2);
  stop();
  wait.mockRestore();
});

test('an app that is closed again and again during a renewal stays signed in, and says so without a connection', async () => {
  expireTokens();
  for (const status of [undefined, 504, undefined]) {
    await service.push({ path: TOKEN, fault: { kind: 'lose-answer', status } });
    await expect(readProfile()).rejects.toThrow('Token refresh failed');
    expect(app.isAuthenticatedSelector(app.store.getState())).toBe(true);
    jest.resetModules();
    app = loadApp();
  }
  expect((await readProfile()).email).toBe(ADA.loginId);
  expect(await service.countOf(TOKEN)).toBe(4);
});

test('a failure that somebody writes to a log proves nothing and quotes nobody', async () => {
  const secrets = [app.sessionManager.peekTokens().accessToken, ADA.password, 'seven-words'] as string[];
  const [cookie] = (await app.authCookieManager.getCookies()).allRefreshTokenCookies ?? [];
  await service.push({ path: '/account/password/verify', fault: { kind: 'refuse', status: 500, code: 'DOWN' } });
  const failures = await Promise.all(
    [
      app.coreFetcher.post({ url: '/account/password/verify', auth: true, body: { password: ADA.password } }),
      app.coreFetcher.get({ url: '/nowhere', auth: true, params: { answer: 'seven-words' } }),
    ].map((sent) => sent.catch((failure: unknown) => failure)),
  );
  for (const failure of failures) {
    const logged = inspect(failure, { depth: 12 });
    expect(logged).toMatch(/Authorization: 'Bearer \*{20,}'/);
    for (const secret of [...secrets, cookie?.value as string]) expect(logged).not.toContain(secret);
  }
});

test.each(['blob', 'arraybuffer'] as const)('a document that is refused says why (%s)', async (responseType) => {
  await service.push({ path: '/user/profile', fault: { kind: 'refuse', status: 422, code: 'NOT_YET' } });
  await expect(app.coreFetcher.get({ url: '/user/profile', auth: true, responseType })).rejects.toMatchObject({
    response: { data: { error: { code: 'NOT_YET' } } },
  });
});

test('a request has as long as it asks for, such as one that carries a large file', async () => {
  await service.push({ path: '/user/profile', fault: { kind: 'delay', ms: 500 } });
  const sent = app.coreFetcher.get({ url: '/user/profile', auth: true, timeout: 50 });
  await expect(sent).rejects.toMatchObject({ code: 'ETIMEDOUT' });
});

test('an answer without tokens leaves the old pair where it is', async () => {
  expireTokens();
  const before = app.sessionManager.peekTokens();
  await service.push({ path: TOKEN, fault: { kind: 'refuse', status: 200, code: 'EMPTY' } });
  await expect(readProfile()).rejects.toThrow('Invalid token response');
  expect(app.sessionManager.peekTokens()).toEqual(before);
});

test('a renewal that answers with another member’s tokens ends the session', async () => {
  const { idToken } = app.sessionManager.peekTokens();
  await signIn(BEN);
  app.tokenManager.storeTokens({ idToken, accessToken: expiredToken() });
  app.sessionManager.invalidate();

  await expect(readProfile()).rejects.toThrow('The renewed tokens belong to another member');
  await eventually(() => !app.sessionManager.isAuthenticated());
  expect(await service.countOf('/user/profile')).toBe(0);
});

test('a renewal that answers after logout signs nobody in', async () => {
  expireTokens();
  await service.push({ path: TOKEN, fault: { kind: 'delay', ms: 1000 } });
  // The server never hears of the logout, so its answer would be a good pair.
  await service.push({ path: '/public/identity/auth/logout', fault: { kind: 'drop' } });
  const late = readProfile();
  const outcome = expect(late).rejects.toThrow('Session ended');
  await eventually(async () => (await service.countOf(TOKEN)) === 1);
  await app.store.dispatch(app.logoutUser());
  await outcome;

  expect(app.sessionManager.isAuthenticated()).toBe(false);
  expect(app.store.getState().auth).toEqual({ isConfigured: false });
  expect(await app.authCookieManager.getCookies()).toEqual({
    appRtCookie: undefined,
    allRefreshTokenCookies: [],
    sessionCookies: [],
  });
});

test('logout leaves no secret behind, ends the session on the server, and the next member starts clean', async () => {
  const [copied] = (await app.authCookieManager.getCookies()).allRefreshTokenCookies ?? [];
  const unshare = jest.spyOn(app.appGroup, 'removeItem');
  await app.store.dispatch(app.logoutUser());
  expect(unshare.mock.calls).toEqual([['auth.idToken'], ['auth.accessToken']]);
  expect(await app.secureStorage.getItem('session')).toBeUndefined();
  const headers = { 'x-app-cookie': `${copied?.name}=${copied?.value}` };
  await eventually(async () => (await fetch(`${service.origin}/-/identity${TOKEN}`, { headers })).status === 401);

  await signIn(BEN);
  expect((await readProfile()).email).toBe(BEN.loginId);
});

test('a request that one member began never goes out as the next one', async () => {
  expireTokens();
  await service.push({ path: TOKEN, fault: { kind: 'drop' } });
  await expect(readProfile()).rejects.toThrow('Token refresh failed');
  const path = '/user/contact/email/change-request';
  const begun = app.coreFetcher.post({ url: path, auth: true, body: { newEmail: 'ada.new@zelk.test' } });
  const outcome = expect(begun).rejects.toThrow();
  await app.store.dispatch(app.logoutUser());
  await signIn(BEN);
  await outcome;
  expect(await service.countOf(path)).toBe(0);
});

test('an answer to a member who has left asks nothing of the next one and signs nobody out', async () => {
  const { httpClient } = require('../network/http-client') as typeof import('../network/http-client');
  const asked = { session: app.tokenManager.currentSession() };
  await app.store.dispatch(app.logoutUser());
  await signIn(BEN);
  for (const code of ['REQUEST_TOKEN_REQUIRED', 'FORCE_ZELK_CLIENT_LOGOUT']) {
    const fault = { kind: 'refuse', status: 403, code, customProperties: { requestHash: 'of-ada' } };
    await service.push({ path: '/user/profile', fault });
    await expect(httpClient.get(`${service.origin}/-/api/user/profile`, asked as object)).rejects.toThrow('403');
  }
  expect(app.store.getState().otp.requestHash).toBe('');
  expect(app.sessionManager.isAuthenticated()).toBe(true);
});

test('a session that the identity server refuses ends on the phone too, and its member hears of it', async () => {
  const { sid } = JSON.parse(atob(app.sessionManager.peekTokens().accessToken?.split('.')[1] ?? ''));
  const headers = { authorization: `Bearer ${app.sessionManager.peekTokens().accessToken}` };
  await fetch(`${service.origin}/-/web/realms/ZELK/account/sessions/${sid}`, { method: 'DELETE', headers });

  await expect(readProfile()).rejects.toMatchObject({ response: { status: 401 } });
  await eventually(() => !app.sessionManager.isAuthenticated());
  expect(app.presentedToasts()).toEqual([SIGNED_OUT]);
});

test('a member whom the service signs out hears of it', async () => {
  for (const { key } of app.presentedToasts()) app.toastPresenter.dismiss(key);
  await service.push({ path: '/user/profile', fault: { kind: 'challenge', code: 'FORCE_ZELK_CLIENT_LOGOUT' } });
  await expect(readProfile()).rejects.toThrow();
  await eventually(() => !app.sessionManager.isAuthenticated());
  expect(app.presentedToasts()).toEqual([SIGNED_OUT]);
});

test('other hosts get neither token nor cookies', async () => {
  const seen: NodeJS.Dict<string | string[]>[] = [];
  const stranger = createServer((request, response) => {
    seen.push(request.headers);
    response.end('{}');
  });
  await new Promise<void>((resolve) => stranger.listen(0, resolve));
  const address = `http://127.0.0.1:${(stranger.address() as AddressInfo).port}/user/profile`;
  await app.coreFetcher.get({ url: address, baseApiHost: '', auth: true, deviceToken: true, fingerprint: true });
  await app.coreFetcher.get({ url: '/x', apiHost: new URL(address).origin, auth: true });
  stranger.close();

  expect(seen).toHaveLength(2);
  for (const headers of seen) {
    expect(headers.authorization).toBeUndefined();
    expect(headers['x-app-cookie'] ?? '').toBe('');
    expect(Object.keys(headers).filter((name) => /seon|devicetoken/i.test(name))).toEqual([]);
  }
});

test('a request that retries ends with the challenge that the member leaves', async () => {
  const { cancelHeldRequests } =
    require('@core/features/otp/held-requests') as typeof import('@core/features/otp/held-requests');
  const fault = { kind: 'challenge', code: 'REQUEST_TOKEN_REQUIRED', customProperties: { requestHash: 'held' } };
  await service.push({ path: '/user/profile', fault });
  const asked = app.coreFetcher.get({ url: '/user/profile', auth: true, retryCount: 3, retryCondition: () => true });
  const outcome = expect(asked).rejects.toThrow('Otp verification cancelled');
  await eventually(() => app.store.getState().otp.requestHash === 'held');
  cancelHeldRequests();
  await outcome;
  expect(await service.countOf('/user/profile')).toBe(1);
});

test('a request that is lost after its challenge asks for no second proof', async () => {
  const { AxiosError } = require('axios') as typeof import('axios');
  const { httpClient } = require('../network/http-client') as typeof import('../network/http-client');
  const { handleOtpCompletion } = require('@core/features/otp/state') as typeof import('@core/features/otp/state');
  const fault = { kind: 'challenge', code: 'REQUEST_TOKEN_REQUIRED', customProperties: { requestHash: 'lost' } };
  await service.push({ path: '/user/profile', fault });
  const request = httpClient.request.bind(httpClient);
  const sent = jest
    .spyOn(httpClient, 'request')
    .mockImplementationOnce(request)
    .mockImplementation(async (config) => {
      throw new AxiosError('Network Error', 'ERR_NETWORK', config as never);
    });
  const asked = app.coreFetcher.get({ url: '/user/profile', auth: true, retryCount: 3, retryCondition: () => true });
  const outcome = expect(asked).rejects.toThrow('Network Error');
  await eventually(() => app.store.getState().otp.requestHash === 'lost');
  app.store.dispatch(handleOtpCompletion('proof'));
  await outcome;
  expect(sent).toHaveBeenCalledTimes(2);
  sent.mockRestore();
});

test('a write that is sent again after a lost answer is carried out once', async () => {
  await service.push({ path: '/user/contact/email/change-request', times: 2, fault: { kind: 'lose-answer' } });
  await app.coreFetcher.post({
    url: '/user/contact/email/change-request',
    auth: true,
    body: { newEmail: 'ada.moreno@zelk.test' },
    retryCount: 5,
    retryCondition: (error) => !(error as { response?: unknown }).response,
  });
  expect(await service.countOf('/user/contact/email/change-request')).toBe(3);
  expect(await service.world('messages')).toHaveLength(1);
});
