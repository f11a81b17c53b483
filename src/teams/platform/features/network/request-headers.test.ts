import { authCookieManager } from '@app/teams/platform/features/session/auth-cookie-manager';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { deviceToken } from '@core/services/network/security-tokens';
import type { FetcherRequest } from '@core/services/network/types';
import { takesCredentials } from './configured-hosts';
import { buildHeaders } from './request-headers';
import { getServiceTimeout } from './request-policies';

beforeEach(async () => {
  jest.spyOn(sessionManager, 'getValidAccessToken').mockResolvedValue({ accessToken: 't', success: true });
  jest.spyOn(authCookieManager, 'getCookies').mockResolvedValue({ appRtCookie: { name: 'x-zelk-rt', value: 'r' } });
  await deviceToken.set('d');
});

const names = async (request: FetcherRequest, isConfiguredHost = true) =>
  Object.keys(await buildHeaders(request, isConfiguredHost))
    .filter((name) => !['Content-Type', 'User-Agent'].includes(name))
    .sort();

test.each<[FetcherRequest, string[]]>([
  [{ url: '/user/profile' }, []],
  [{ url: '/user/profile', auth: true }, ['Authorization', 'Cookie']],
  [{ url: '/mortgage/loan', auth: true }, ['Authorization']],
  [{ url: '/auth/pwd' }, ['Authorization', 'Cookie', 'VND.Zelk.seonFingerprint']],
  [{ url: '/public/auth/pwd' }, []],
  [{ url: '/public/auth/pwd', fingerprint: true }, ['VND.Zelk.seonFingerprint']],
  [{ url: '/x', fingerprint: true, shouldUseNewFingerPrintHeader: true }, ['X-Seon-Fingerprint']],
  [{ url: '/x', deviceToken: true }, ['VND.Zelk.deviceToken']],
])('%j carries %j', async (request, expected) => {
  expect(await names(request)).toEqual(expected);
  expect(await names({ ...request, auth: true }, false)).toEqual([]);
});

test('an upload names its own content type', async () => {
  expect(await buildHeaders({ url: '/x', body: new FormData() }, true)).not.toHaveProperty('Content-Type');
});

test('only whole configured hosts may see credentials', () => {
  const api = `${window.location.origin}/-/api`;
  expect(
    [`${api}/user`, `${api}?a`, `${api}.evil.test/user`, `${api}er/user`, 'http://other.test/-/api/user'].map(
      takesCredentials,
    ),
  ).toEqual([true, true, false, false, false]);
});

test('a service known to be slow is given up sooner', () => {
  expect(getServiceTimeout('/benefits/card-referrals/eligible')).toBe(10_000);
  expect(getServiceTimeout('/user/benefit')).toBeUndefined();
});
