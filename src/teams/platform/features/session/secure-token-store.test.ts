import { authKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { secureStorage } from '@platform/secure-storage';
import { SecureTokenStore } from './secure-token-store';

const ITEM = 'session';
const rt = { name: '__Host-zelk-rt', value: 'new' };
const old = { name: authKeys.FA_RT_COOKIE, value: 'old' };

beforeEach(async () => {
  zelkStorage.clearAll();
  await secureStorage.removeItem(ITEM);
  jest.restoreAllMocks();
});

const stored = async () => JSON.parse((await secureStorage.getItem(ITEM)) ?? 'null');

test('takes over what older versions kept in plain text, then removes it there', async () => {
  await secureStorage.setItem(ITEM, JSON.stringify({ accessToken: 'kept' }));
  zelkStorage.setString(authKeys.ID_TOKEN, JSON.stringify({ value: 'wrapped' }));
  zelkStorage.setString(authKeys.ACCESS_TOKEN, 'ignored');
  zelkStorage.setObject(rt.name, rt);
  zelkStorage.setObject(authKeys.FA_RT_COOKIE, old);

  const store = new SecureTokenStore();
  expect(store.getIdToken()).toBeUndefined();
  await store.hydrate();
  await store.flushPendingWrites();
  await Promise.resolve();

  expect(await stored()).toEqual({ idToken: 'wrapped', accessToken: 'kept', refreshTokenCookie: rt });
  expect([authKeys.ID_TOKEN, authKeys.ACCESS_TOKEN, rt.name].map(zelkStorage.getString)).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test.each(['setItem', 'getItem'] as const)('plain copies stay while %s of the secure storage refuses', async (step) => {
  jest.spyOn(secureStorage, step).mockRejectedValue(new Error('locked'));
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
  zelkStorage.setString(authKeys.ACCESS_TOKEN, 'bare');
  const store = new SecureTokenStore();
  await store.hydrate();
  await store.flushPendingWrites();
  await Promise.resolve();
  expect(store.getAccessToken()).toBe('bare');
  expect(zelkStorage.getString(authKeys.ACCESS_TOKEN)).toBe('bare');
});

test('plain copies that outlived a sign-in go at the next start', async () => {
  await secureStorage.setItem(ITEM, JSON.stringify({ idToken: 'i', accessToken: 'a', refreshTokenCookie: rt }));
  zelkStorage.setString(authKeys.ACCESS_TOKEN, 'older');
  const store = new SecureTokenStore();
  await store.hydrate();
  await store.flushPendingWrites();
  expect(store.getAccessToken()).toBe('a');
  expect(zelkStorage.getString(authKeys.ACCESS_TOKEN)).toBeUndefined();
});

test('the item goes when nothing is left in it', async () => {
  const store = new SecureTokenStore();
  store.setTokens({ idToken: 'i', accessToken: 'a' });
  store.setRefreshTokenCookie(rt);
  expect(store.getAccessToken()).toBe('a');
  await store.flushPendingWrites();
  expect(await stored()).toEqual({ idToken: 'i', accessToken: 'a', refreshTokenCookie: rt });

  store.setTokens({});
  store.removeRefreshTokenCookie();
  await store.flushPendingWrites();
  expect(await secureStorage.getItem(ITEM)).toBeUndefined();
});

test('a session that the phone hands out late is taken up, unless somebody has signed in meanwhile', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
  for (const signsIn of [false, true]) {
    let answer = (_text: string) => {};
    jest.spyOn(secureStorage, 'getItem').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const store = new SecureTokenStore();
    store.onLateSession = jest.fn();
    const started = store.hydrate();
    await jest.advanceTimersByTimeAsync(6000);
    await started;
    expect(store.getAccessToken()).toBeUndefined();

    if (signsIn) store.setTokens({ idToken: 'i', accessToken: 'new' });
    answer(JSON.stringify({ idToken: 'i', accessToken: 'stored', refreshTokenCookie: rt }));
    await jest.advanceTimersByTimeAsync(1);
    expect(store.getAccessToken()).toBe(signsIn ? 'new' : 'stored');
    expect(store.onLateSession).toHaveBeenCalledTimes(signsIn ? 0 : 1);
  }
  jest.useRealTimers();
});

test('another window’s session is taken over, but never over a newer one of this window', async () => {
  const store = new SecureTokenStore();
  store.setTokens({ idToken: 'i', accessToken: 'first' });
  await store.flushPendingWrites();
  await secureStorage.setItem(ITEM, JSON.stringify({ idToken: 'i', accessToken: 'elsewhere' }));
  await store.reload();
  expect(store.getAccessToken()).toBe('elsewhere');

  const read = jest.spyOn(secureStorage, 'getItem').mockImplementationOnce(async () => {
    store.setTokens({ idToken: 'i', accessToken: 'newer' });
    return JSON.stringify({ accessToken: 'elsewhere' });
  });
  await store.reload();
  expect(read).toHaveBeenCalled();
  expect(store.getAccessToken()).toBe('newer');
});

test('an item that cannot be read is not written over until the member signs in again', async () => {
  await secureStorage.setItem(ITEM, JSON.stringify({ accessToken: 'unread' }));
  jest.spyOn(secureStorage, 'getItem').mockRejectedValueOnce(new Error('locked'));
  jest.spyOn(console, 'warn').mockImplementation();
  const store = new SecureTokenStore();
  await store.hydrate();
  store.removeSessionCookies();
  await store.flushPendingWrites();
  expect(await stored()).toEqual({ accessToken: 'unread' });

  store.setTokens({ idToken: 'i', accessToken: 'a' });
  await store.flushPendingWrites();
  expect(await stored()).toEqual({ idToken: 'i', accessToken: 'a' });
});
