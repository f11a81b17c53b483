import type { Cookie } from '@platform/cookies/types';
import { authKeys } from '@platform/key-value/keys';
import { SSO_SESSION_COOKIE_NAMES } from './cookie-names';
import type { TokenBundle } from './secure-token-store';

interface PlainStorage {
  getString: (key: string) => string | undefined;
  getObject: <T>(key: string) => T | undefined;
  remove: (key: string) => void;
}

/** Older versions kept a refresh-token cookie under its own name. */
const LEGACY_REFRESH_COOKIE_KEYS = ['__Host-zelk-rt', 'app-zelk-rt'];

function readToken(storage: PlainStorage, key: string): string | undefined {
  const text = storage.getString(key);
  if (!text) return undefined;
  try {
    return (JSON.parse(text) as { value?: string } | null)?.value;
  } catch {
    return text;
  }
}

/** Merges what older versions kept in plain storage into the bundle. What the bundle already holds stays. */
export function takeOverLegacyValues(stored: TokenBundle, storage: PlainStorage) {
  const bundle = { ...stored };
  let hasTakenOver = false;

  function take<Field extends keyof TokenBundle>(field: Field, value: TokenBundle[Field]) {
    if (!value) return;
    bundle[field] = value;
    hasTakenOver = true;
  }
  const cookieUnder = (key: string) => storage.getObject<Cookie>(key);

  if (!bundle.idToken) take('idToken', readToken(storage, authKeys.ID_TOKEN));
  if (!bundle.accessToken) take('accessToken', readToken(storage, authKeys.ACCESS_TOKEN));
  if (!bundle.refreshTokenCookie) take('refreshTokenCookie', cookieUnder(authKeys.REFRESH_TOKEN_COOKIE));
  if (!bundle.refreshTokenCookie) {
    const kept = LEGACY_REFRESH_COOKIE_KEYS.map(cookieUnder);
    take(
      'refreshTokenCookie',
      kept.find((cookie) => cookie?.value),
    );
  }
  if (!bundle.faRtCookie) take('faRtCookie', cookieUnder(authKeys.FA_RT_COOKIE));
  if (!bundle.sessionCookies?.length) {
    const kept = SSO_SESSION_COOKIE_NAMES.flatMap((name) => cookieUnder(name) ?? []);
    if (kept.length > 0) take('sessionCookies', kept);
  }
  if (bundle.faRtCookie && bundle.refreshTokenCookie && bundle.refreshTokenCookie.name !== authKeys.FA_RT_COOKIE) {
    delete bundle.faRtCookie;
    hasTakenOver = true;
  }
  return { bundle, hasTakenOver };
}

/** Only once the merged bundle is stored: a failed write must lose nothing. */
export function removeLegacyCopies(storage: PlainStorage) {
  const keys = [
    authKeys.ID_TOKEN,
    authKeys.ACCESS_TOKEN,
    authKeys.REFRESH_TOKEN_COOKIE,
    authKeys.FA_RT_COOKIE,
    ...SSO_SESSION_COOKIE_NAMES,
    ...LEGACY_REFRESH_COOKIE_KEYS,
  ];
  for (const key of keys) storage.remove(key);
}
