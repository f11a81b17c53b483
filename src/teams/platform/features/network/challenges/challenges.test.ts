import { TextDecoder } from 'node:util';
import { seonAltVerification } from '@app/teams/platform/features/auth/alternate-verification/seon-alt-verification';
import { httpClient, plainHttpClient } from '@app/teams/platform/features/network/http-client';
import { secureTokenStore } from '@app/teams/platform/features/session/secure-token-store';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import {
  createAuthPromise,
  duringStepUp,
  rejectAuthPromise,
  resolveAuthPromise,
} from '@core/features/otp/auth-promise';
import { handleOtpCompletion, selectRequestHash } from '@core/features/otp/state';
import { OTHER_HOME } from '@core/features/residence/recheck-home';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { getStore, setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { getApiHosts } from '@core/services/config/hosts';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { getZelkError } from '@core/services/errors/readers';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { parseSeonAltVerificationError } from './alternate-challenge';
import { runChallengePipeline } from './pipeline';
import { buildRetryConfig } from './retry-request';

Object.assign(globalThis, { TextDecoder });

const failure = (code: string, customProperties: object = {}, config: object = {}) =>
  Object.assign(new Error('refused'), {
    isAxiosError: true,
    config: {
      method: 'post',
      url: '/payment/rent',
      data: '{"amount":5,"zelkDeviceInformation":{"os":"x"}}',
      ...config,
    },
    response: { status: 403, data: { error: { code, customProperties } } },
  });

afterEach(() => jest.restoreAllMocks());

let sent: { data?: string; headers?: Record<string, string> }[];
let store: ReturnType<typeof createAppStore>;
const opened: unknown[] = [];
/** The screens of the root navigator, and who follows them. */
let screens: string[];
const followers = new Set<() => void>();

function showScreens(...names: string[]) {
  screens = names;
  for (const tell of [...followers]) tell();
}

beforeEach(() => {
  sent = [];
  opened.length = 0;
  screens = ['HomeTabs'];
  followers.clear();
  store = createAppStore({ handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const answer = async (config: unknown) => {
    sent.push(config as (typeof sent)[number]);
    return { data: 'paid' } as never;
  };
  jest.spyOn(httpClient, 'request').mockImplementation(answer);
  jest.spyOn(plainHttpClient, 'request').mockImplementation(answer);
  jest.spyOn(sessionManager, 'getValidAccessToken').mockResolvedValue({ accessToken: 'fresh', success: true } as never);
  jest.spyOn(tokenManager, 'storeTokens').mockResolvedValue(undefined as never);
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  jest
    .spyOn(navigationRef, 'getRootState')
    .mockImplementation(() => ({ routes: screens.map((name) => ({ name })) }) as never);
  jest.spyOn(navigationRef, 'addListener').mockImplementation((_, tell) => {
    followers.add(tell as () => void);
    return () => followers.delete(tell as () => void);
  });
  jest.spyOn(navigationRef, 'navigate').mockImplementation((...to: unknown[]) => void opened.push(to));
});

const run = (error: ReturnType<typeof failure>, retryConfig = {}) => runChallengePipeline({ error, retryConfig });

test('a step-up sends the payment again once, with its proof and everything it said before', async () => {
  const held = run(failure('STEP_UP_REQUIRED', { alternativeLoginMethods: ['sms'], requestVerificationId: 'v' }));
  await Promise.resolve();
  expect(opened).toEqual([['ProgressiveAuth', expect.objectContaining({ requestVerificationId: 'v' })]]);
  resolveAuthPromise({ accessToken: 'stronger', idToken: 'i', verificationToken: 'proof' });
  expect(await held).toMatchObject({ kind: 'resolve', response: { data: 'paid' } });
  expect(JSON.parse(sent[0]?.data ?? '')).toEqual({
    amount: 5,
    zelkDeviceInformation: { os: 'x', requestToken: 'proof' },
  });
  expect(sent[0]?.headers?.Authorization).toBe('Bearer stronger');
});

test('a read that asks for a step-up during another goes on with the same proof', async () => {
  const details = { alternativeLoginMethods: ['sms'] };
  const payment = run(failure('STEP_UP_REQUIRED', details));
  const read = run(failure('STEP_UP_REQUIRED', details, { method: 'get', data: undefined }));
  await Promise.resolve();
  resolveAuthPromise({ accessToken: 'stronger', idToken: 'i' });
  expect(await Promise.all([payment, read])).toMatchObject([{ kind: 'resolve' }, { kind: 'resolve' }]);
  expect(opened).toHaveLength(1);
});

test('a change for the home on screen isn’t sent after a step-up during which the home was switched', async () => {
  let home = { uuid: 'shown', inNetwork: true };
  const fetcher = { get: async () => ({ data: home }) };
  setStore(createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra));
  await getStore().dispatch(getCurrentUnitAndDetails());
  const details = { alternativeLoginMethods: ['sms'] };
  const held = run(failure('STEP_UP_REQUIRED', details, { forHomeOnScreen: true }));
  await Promise.resolve();
  home = { ...home, uuid: 'other' };
  resolveAuthPromise({ accessToken: 'stronger', idToken: 'i' });
  await expect(held).rejects.toMatchObject({ code: OTHER_HOME });
  expect(sent).toEqual([]);
});

test('a step-up that brings the access token alone leaves the member signed in', async () => {
  jest.spyOn(tokenManager, 'retrieveTokensFromStorage').mockReturnValue({ idToken: 'known' } as never);
  const held = run(failure('STEP_UP_REQUIRED', { alternativeLoginMethods: ['sc'] }));
  await Promise.resolve();
  resolveAuthPromise({ accessToken: 'stronger', idToken: '' });
  await held;
  expect(tokenManager.storeTokens).toHaveBeenCalledWith({ accessToken: 'stronger', idToken: 'known' });
});

const token = (claims: object) => `h.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.s`;

test.each([
  ['ID token', { idToken: token({ zelkMemberId: 'ben' }), accessToken: 'stronger' }],
  ['access token alone', { idToken: '', accessToken: token({ sub: 'ben' }) }],
])('another member’s proof sends nothing and leaves the session alone: %s', async (_, proof) => {
  jest.spyOn(secureTokenStore, 'getIdToken').mockReturnValue(token({ zelkMemberId: 'ada' }));
  jest.spyOn(secureTokenStore, 'getAccessToken').mockReturnValue(token({ sub: 'ada' }));
  const asked = failure('STEP_UP_REQUIRED', { alternativeLoginMethods: ['sc'] });
  const held = run(asked);
  await Promise.resolve();
  resolveAuthPromise(proof);
  await expect(held).rejects.toBe(asked);
  expect(tokenManager.storeTokens).not.toHaveBeenCalled();
  expect(sent).toEqual([]);
});

test('a proof that comes late lets no later request through', async () => {
  const given = createAuthPromise().catch(() => 'given up');
  const late = duringStepUp(Promise.resolve({ accessToken: 'a', idToken: 'i' }));
  void createAuthPromise().catch(() => {});
  expect(await given).toBe('given up');
  await expect(late).rejects.toThrow('Progressive auth cancelled');
});

test('a payment whose answer is lost after a step-up is not sent a second time; a read is', async () => {
  const lost = Object.assign(new Error('Network Error'), { isAxiosError: true, code: 'ERR_NETWORK' });
  const request = jest.spyOn(plainHttpClient, 'request').mockRejectedValue(lost);
  const stepUp = (config = {}) => {
    const held = run(failure('STEP_UP_REQUIRED', { alternativeLoginMethods: ['sms'] }, config), { retries: 1 });
    void Promise.resolve().then(() => resolveAuthPromise({ accessToken: 'a', idToken: 'i' }));
    return held;
  };
  await expect(stepUp()).rejects.toBe(lost);
  expect(request).toHaveBeenCalledTimes(1);
  await expect(stepUp({ method: 'get', data: undefined })).rejects.toBe(lost);
  expect(request).toHaveBeenCalledTimes(3);
});

test('every held request ends: given up, replaced by another, or without what it needs', async () => {
  const first = createAuthPromise();
  const second = createAuthPromise();
  await expect(first).rejects.toThrow('Progressive auth cancelled');
  rejectAuthPromise(new Error('left'));
  rejectAuthPromise(new Error('again'));
  await expect(second).rejects.toThrow('left');

  const one = run(failure('REQUEST_TOKEN_REQUIRED', { requestHash: 'h1' }));
  const two = run(failure('REQUEST_TOKEN_REQUIRED', { requestHash: 'h2' }));
  await expect(one).rejects.toThrow('Otp verification cancelled');
  expect(selectRequestHash(store.getState())).toBe('h2');
  store.dispatch(handleOtpCompletion('code'));
  expect(await two).toMatchObject({ kind: 'resolve' });
  expect(selectRequestHash(store.getState())).toBe('');

  const bare = failure('REQUEST_TOKEN_REQUIRED');
  await expect(run(bare)).rejects.toBe(bare);
  for (const alternativeLoginMethods of [[], ['sso', 'retina-scan']]) {
    const noMethod = failure('STEP_UP_REQUIRED', { alternativeLoginMethods });
    await expect(run(noMethod)).rejects.toBe(noMethod);
  }
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(false);
  const noScreen = failure('STEP_UP_REQUIRED', { alternativeLoginMethods: ['sms'] });
  await expect(run(noScreen)).rejects.toBe(noScreen);
  expect(await run(failure('SOMETHING_ELSE'))).toEqual({ kind: 'pass' });
});

test('a request ends with its screen, also when the screen never came up to say so', async () => {
  const stepUp = run(failure('STEP_UP_REQUIRED', { alternativeLoginMethods: ['sms'] }));
  const code = run(failure('REQUEST_TOKEN_REQUIRED', { requestHash: 'h' }));
  const fraudCheck = { alternateLoginMethods: ['sms'], verificationId: 'v' };
  const signIn = run(failure('ALTERNATE_VERIFICATION_REQUIRED', fraudCheck));
  await Promise.resolve();
  showScreens('HomeTabs', 'ProgressiveAuth', 'Otp', 'SeonAltVerification');
  showScreens('HomeTabs', 'ProgressiveAuth', 'Otp');
  await expect(signIn).rejects.toMatchObject({ code: 'SEON_FLOW_CANCELLED' });
  showScreens('HomeTabs', 'ProgressiveAuth');
  await expect(code).rejects.toThrow('Otp verification cancelled');
  expect(selectRequestHash(store.getState())).toBe('');
  showScreens('HomeTabs');
  await expect(stepUp).rejects.toThrow('Progressive auth cancelled');
  expect(followers.size).toBe(0);
});

test('the fraud check answers the stopped sign-in, or fails it when the member gives up', async () => {
  const stopped = () =>
    run(failure('ALTERNATE_VERIFICATION_REQUIRED', { alternateLoginMethods: ['sms'], verificationId: 'v' }));
  const held = stopped();
  await Promise.resolve();
  expect(seonAltVerification.getState()).toMatchObject({ status: 'pending' });
  seonAltVerification.complete({ accessToken: 'a', idToken: 'i' });
  expect(await held).toMatchObject({ response: { data: { accessToken: 'a' } } });
  const given = stopped();
  await Promise.resolve();
  void seonAltVerification.cleanup('cancel');
  await expect(given).rejects.toMatchObject({ code: 'SEON_FLOW_CANCELLED', message: 'seon-flow:cancel' });
});

test('a sign-in by passkey, which names no contact, waits for no link that it couldn’t complete', async () => {
  const [actionUrl, pollingUrl] = ['/a', '/p'].map((path) => getApiHosts().authApiHost + path);
  const asked = failure('ALTERNATE_VERIFICATION_REQUIRED', {
    alternateLoginMethods: ['ml-email'],
    actionUrl,
    pollingUrl,
  });
  seonAltVerification.expect({});
  await expect(run(asked)).rejects.toBe(asked);
  seonAltVerification.expect({ originContact: { method: 'email', value: 'ada@zelk.test' } });
  void run(asked).catch(() => {});
  await Promise.resolve();
  expect(seonAltVerification.getState()).toMatchObject({ status: 'pending' });
  await seonAltVerification.cleanup('cancel');
});

test('a request is rebuilt without breaking a body that is no JSON', async () => {
  const form = new FormData();
  const upload = await buildRetryConfig(
    { method: 'post', url: '/mortgage/x', data: form, timeout: 5 },
    'proof',
    'token',
  );
  expect(upload).toMatchObject({ data: form, timeout: 5, headers: { Authorization: 'Bearer token' } });
  const read = await buildRetryConfig({ method: 'GET', url: '/x' }, 'proof', 'token');
  expect(read).toEqual({
    method: 'GET',
    url: '/x',
    timeout: 30000,
    headers: { Authorization: 'Bearer token' },
    carriesProof: true,
  });
});

test('a magic link needs both its addresses', () => {
  const challenge = (properties: object) =>
    parseSeonAltVerificationError(failure('ALTERNATE_VERIFICATION_REQUIRED', properties), 'print');
  const methods = { alternateLoginMethods: ['ml-email', 'sms'], actionUrl: '/a' };
  expect(challenge(methods)).toBeNull();
  expect(challenge({ ...methods, pollingUrl: '/p' })).toMatchObject({
    mode: 'magic-link',
    alternateLoginMethods: ['sms'],
    seonFingerprint: 'print',
  });
  expect(parseSeonAltVerificationError(failure('OTHER'), '')).toBeNull();
});

test('what needs a newer app says so wherever its failure is told, and offers no other try', async () => {
  const refused = failure('UNSUPPORTED_OPERATION');
  await expect(run(refused)).rejects.toBe(refused);
  expect(getZelkError(refused)).toMatchObject({ code: 'UNSUPPORTED_OPERATION', retry: false });
  expect(getErrorMessage(refused, 'Please try again.')).toBe('Please update the app to use this feature.');
});
