import { webcrypto } from 'node:crypto';
import { TextEncoder } from 'node:util';
import { plainHttpClient } from '@app/teams/platform/features/network/http-client';
import { authCookieManager } from '@app/teams/platform/features/session/auth-cookie-manager';
import { getUserAgent } from '@core/services/config/network-config';
import { crashReporting } from '@platform/crash-reporting';
import { exchangeAuthorizationCode } from './exchange-code';
import { generateCodeChallenge, generateCodeVerifier, getCodeVerifier, storeCodeVerifier } from './pkce';
import { signUpAddress } from './sign-up-page';

Object.assign(globalThis, { TextEncoder });
Object.defineProperty(globalThis, 'crypto', { value: webcrypto });

const reported = jest.spyOn(crashReporting, 'captureException').mockReturnValue(undefined as never);
const post = jest.spyOn(plainHttpClient, 'post');

beforeEach(() => {
  jest.clearAllMocks();
  storeCodeVerifier('v'.repeat(64));
});

test('the challenge is that of the standard’s example, and a verifier fits into an address', async () => {
  const challenge = await generateCodeChallenge('dBjftJeZ4CVP-mB92K27uhbUJU1p1r_wW1gFWFOEjXk');
  expect(challenge).toBe('E9Melhoa2OwvFrEMTJguCHaoeK1t8URWbuGJSstw-cM');
  expect(await generateCodeVerifier()).toMatch(/^[\w-]{64}$/);
});

test('the sign-up page is told what it needs, in its order', () => {
  const names = (options = {}) => [...new URL(signUpAddress('c', options)).searchParams.keys()];
  const always = [
    'code_challenge',
    'code_challenge_method',
    'response_type',
    'client_id',
    'redirect_uri',
    'passback_auth',
  ];
  expect(names({ userInNetwork: false })).toEqual(always);
  expect(names({ userInNetwork: true, verificationToken: 't' })).toEqual([
    'userInNetwork',
    'verificationToken',
    ...always,
  ]);
});

test('a code is exchanged once a launch', async () => {
  const received = jest.spyOn(authCookieManager, 'receive').mockImplementation(() => {});
  post.mockResolvedValue({ data: { idToken: 'i', accessToken: 'a' }, headers: { 'set-cookie': ['a=b'] } });
  expect(await exchangeAuthorizationCode('code', '')).toEqual({ idToken: 'i', accessToken: 'a' });
  expect(post.mock.calls[0]?.[1]).not.toHaveProperty('dataExchangeToken');
  // The member's list of devices names the session by it.
  expect(post.mock.calls[0]?.[2]?.headers).toHaveProperty('User-Agent', getUserAgent());
  expect(received).toHaveBeenCalledTimes(1);

  const complaint = jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(await exchangeAuthorizationCode('code')).toBeNull();
  expect(post).toHaveBeenCalledTimes(1);
  expect(complaint).toHaveBeenCalledWith('No code verifier found for PKCE token exchange');
});

test.each([
  ['half an answer', () => post.mockResolvedValue({ data: { accessToken: 'a' }, headers: {} })],
  ['no answer', () => post.mockRejectedValue(new Error('Network Error'))],
])('%s uses the launch up and is reported', async (_, arrange) => {
  arrange();
  expect(await exchangeAuthorizationCode('code')).toBeNull();
  expect(getCodeVerifier()).toBeUndefined();
  expect(reported).toHaveBeenCalledWith(expect.any(Error), { tags: { context: 'authCodeExchange' } });
});
