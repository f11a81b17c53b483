import { closeAttempt, saveAttempt } from '@core/services/submission/open-attempts';
import { keepSettlement, removeSettlement } from '@core/services/submission/open-settlements';
import { appKeys, authKeys, BASE_API_HOST, userKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { hasLocalPasskey, rememberLocalPasskey } from '@platform/passkeys/local-passkey';
import { appConfiguration } from './app-configuration';
import { API_HOST_CONFIG, getApiHosts, getStaticZelkHost, resolveFullUrl } from './hosts';
import { resetAtNewVersion, resetStoredState } from './reset-stored-state';

beforeEach(() => zelkStorage.clearAll());

const { PRODUCTION, STAGING, DEV, AUTH } = API_HOST_CONFIG;

test('the stored API host alone decides the environment', () => {
  const environmentOf = (stored?: string) => {
    zelkStorage.clearAll();
    if (stored) zelkStorage.setString(BASE_API_HOST, stored);
    const { apiHost, authApiHost, isProd, isStaging, isDev } = getApiHosts();
    return [apiHost, authApiHost, isProd, isStaging, isDev];
  };
  expect(environmentOf()).toEqual([PRODUCTION, AUTH.PRODUCTION, true, false, false]);
  expect(environmentOf(STAGING)).toEqual([STAGING, AUTH.STAGING, false, true, false]);
  expect(environmentOf(DEV)).toEqual([DEV, AUTH.DEV, false, false, true]);
  // Anything else is talked to as it is, with production's sign-in.
  expect(environmentOf(`${STAGING}/`)).toEqual([`${STAGING}/`, AUTH.PRODUCTION, true, false, false]);
  expect(environmentOf('https://mine.test')).toEqual(['https://mine.test', AUTH.PRODUCTION, true, false, false]);
});

test('static content knows two environments', () => {
  const production = getStaticZelkHost();
  zelkStorage.setString(BASE_API_HOST, DEV);
  expect(getStaticZelkHost()).toBe(production);
  zelkStorage.setString(BASE_API_HOST, STAGING);
  expect(getStaticZelkHost()).not.toBe(production);
});

test.each([
  ['https://a.test//', '//rent/due', 'https://a.test/rent/due'],
  ['https://a.test', 'HTTPS://b.test/x', 'HTTPS://b.test/x'],
  ['https://a.test//', undefined, 'https://a.test//'],
  ['', '/rent', '/rent'],
  [undefined, undefined, undefined],
])('joins %s and %s', (base, path, url) => expect(resolveFullUrl(base, path)).toBe(url));

test('a reset of the storage forgets the member and stays in the environment', async () => {
  zelkStorage.setString(BASE_API_HOST, STAGING);
  zelkStorage.setString(userKeys.FIRST_NAME, 'Ada');
  zelkStorage.setString(appKeys.APP_VERSION, '');
  zelkStorage.setString(appKeys.UNLEASH_ENV_OVERRIDE, 'staging');
  zelkStorage.setObject(appKeys.DATO_CONFIGS, { token: 'x' });
  zelkStorage.setBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE, true);
  rememberLocalPasskey('made-here');

  await resetStoredState();

  expect(getApiHosts().isStaging).toBe(true);
  expect(zelkStorage.getString(userKeys.FIRST_NAME)).toBeUndefined();
  expect(zelkStorage.getString(appKeys.APP_VERSION)).toBeUndefined();
  expect(zelkStorage.getString(appKeys.UNLEASH_ENV_OVERRIDE)).toBe('staging');
  expect(zelkStorage.getObject(appKeys.DATO_CONFIGS)).toEqual({ token: 'x' });
  expect(zelkStorage.getBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE)).toBe(true);
  expect(hasLocalPasskey()).toBe(true);

  zelkStorage.clearAll();
  zelkStorage.setBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE, false);
  await resetStoredState();
  expect(zelkStorage.getBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE)).toBeUndefined();
  expect(zelkStorage.getString(BASE_API_HOST)).toBe(appConfiguration.baseApiUrl);
});

test('an update keeps what is stored, but for what it can’t read, and never loses an open payment or a session', async () => {
  const startWith = async (version: string) => {
    await resetAtNewVersion(version);
    return zelkStorage.getString(userKeys.FIRST_NAME);
  };
  zelkStorage.setString(userKeys.FIRST_NAME, 'Ada');
  expect(await startWith('4.143.0')).toBe('Ada');
  expect(await startWith('4.144.0')).toBe('Ada');
  expect(zelkStorage.getString(appKeys.APP_VERSION)).toBe('4.144.0');

  zelkStorage.setString(appKeys.APP_VERSION, '4.99.0');

  const now = Date.now();
  saveAttempt({ name: 'rent-payment', idempotencyKey: 'key', contentHash: '', openedAt: now, lastSentAt: now });
  expect(await startWith('4.144.0')).toBe('Ada');
  closeAttempt('key');
  const settlement = { livbleSessionId: 'session', settlementId: 'settlement' };
  keepSettlement(settlement);
  expect(await startWith('4.144.0')).toBe('Ada');
  removeSettlement(settlement);
  zelkStorage.setString(authKeys.ID_TOKEN, 'old');
  expect(await startWith('4.144.0')).toBe('Ada');
  zelkStorage.remove(authKeys.ID_TOKEN);
  expect(await startWith('4.144.0')).toBeUndefined();
  expect(zelkStorage.getString(appKeys.APP_VERSION)).toBe('4.144.0');
});
