import { cookieStore } from '@platform/cookies';
import type { CookieMap } from '@platform/cookies/types';
import { authKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { AuthCookieManager, authCookieManager, COOKIE_CONFIG, setCookiesFromHeader } from './auth-cookie-manager';
import { secureTokenStore } from './secure-token-store';

const rt = '__Host-zelk-rt';

beforeEach(() => authCookieManager.clearAll());
afterEach(() => jest.restoreAllMocks());

test('the next reader knows what an answer has set, and what it has taken back', async () => {
  const onPhone: CookieMap = {};
  jest.spyOn(cookieStore, 'get').mockImplementation(async () => ({ ...onPhone }));
  jest.spyOn(cookieStore, 'set').mockImplementation(async (_, cookie) => {
    onPhone[cookie.name] = cookie;
    if (Date.parse(cookie.expires ?? '') < Date.now()) delete onPhone[cookie.name];
  });
  await authCookieManager.getCookies();
  await setCookiesFromHeader({ 'set-cookie': [`${rt}=one; Path=/; Secure`, 'KC_RESTART=x'] });
  expect(await authCookieManager.getCookies()).toMatchObject({
    appRtCookie: { name: rt, value: 'one' },
    sessionCookies: [{ name: 'KC_RESTART' }],
  });
  await setCookiesFromHeader({ 'set-cookie': `${rt}=; Max-Age=0` });
  expect((await authCookieManager.getCookies()).appRtCookie).toBeUndefined();
});

test('all who ask after a renewal get the new cookie, also while the phone’s store is slow', async () => {
  await setCookiesFromHeader({ 'set-cookie': [`${rt}=old`] });
  await authCookieManager.getCookies();
  const before = authCookieManager.getCookies();
  await setCookiesFromHeader({ 'set-cookie': [`${rt}=new`] });
  jest.spyOn(cookieStore, 'get').mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5));
    return {};
  });
  const readers = await Promise.all([1, 2, 3, 4].map(() => authCookieManager.getCookies()));
  expect(readers.map(({ appRtCookie }) => appRtCookie?.value)).toEqual(['new', 'new', 'new', 'new']);
  expect((await before).appRtCookie?.value).toBe('old');
  expect(cookieStore.get).toHaveBeenCalledTimes(1);
});

test('nothing that an older version left in plain storage can sign the member in again', async () => {
  const left = [authKeys.ID_TOKEN, authKeys.ACCESS_TOKEN, authKeys.REFRESH_TOKEN_COOKIE, 'KEYCLOAK_SESSION'];
  for (const key of left) zelkStorage.setString(key, '{"value":"old"}');
  await authCookieManager.clearAll();
  expect(left.map(zelkStorage.getString)).toEqual(left.map(() => undefined));
});

test('a phone store that refuses keeps no cookie from being cleared elsewhere, and the caller is told', async () => {
  await setCookiesFromHeader({ 'set-cookie': [`${rt}=one`] });
  jest.spyOn(cookieStore, 'clearAll').mockRejectedValue(new Error('refused'));
  expect(await authCookieManager.clearAll()).toBe(false);
  expect(cookieStore.clearAll).toHaveBeenCalledWith('system');
  expect(secureTokenStore.getRefreshTokenCookie()).toBeUndefined();
  expect((await authCookieManager.getCookies()).appRtCookie).toBeUndefined();
});

test('a phone store that never answers counts as empty', async () => {
  jest.useFakeTimers();
  jest.spyOn(cookieStore, 'get').mockReturnValue(new Promise(() => {}));
  const read = authCookieManager.getCookiesWithTimeout('https://id.test');
  await jest.advanceTimersByTimeAsync(COOKIE_CONFIG.COOKIE_TIMEOUT);
  expect(await read).toEqual({});
  jest.useRealTimers();
});

test('cookie values that an older version left beside the cache go at the first look', () => {
  zelkStorage.setObject(COOKIE_CONFIG.CACHE_KEY, {
    timestamp: 5,
    dirty: false,
    appRtCookie: { name: rt, value: 'old' },
  });
  AuthCookieManager.getInstance().loadCacheMetadataFromStorage();
  expect(zelkStorage.getObject(COOKIE_CONFIG.CACHE_KEY)).toEqual({ timestamp: 5, dirty: false });
});
