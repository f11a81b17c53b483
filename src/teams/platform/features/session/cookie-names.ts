import { API_HOST_CONFIG } from '@core/services/config/hosts';
import { OtpErrors } from '@core/services/errors/zelk-error-codes';
import { isRecord } from '@core/services/utilities/is-record';
import type { Cookie, CookieMap } from '@platform/cookies/types';
import { authKeys } from '@platform/key-value/keys';

export interface AuthCookies {
  /** The one that renewals use. */
  appRtCookie?: Cookie;
  allRefreshTokenCookies?: Cookie[];
  sessionCookies?: Cookie[];
}

export const KEYCLOAK_SESSION_PATTERN = /^(KEYCLOAK_SESSION|KEYCLOAK_IDENTITY)$/;
export const SSO_SESSION_COOKIE_NAMES = ['KEYCLOAK_SESSION', 'KEYCLOAK_IDENTITY'];
export const SEON_SESSION_COOKIE_NAMES = ['AUTH_SESSION_ID', 'KC_AUTH_SESSION_HASH', 'KC_RESTART'];

/** When a cookie expires that takes the place of one to be removed. */
export const LONG_AGO = 'Thu, 01 Jan 1970 00:00:00 GMT';

/** After these the member may simply type the code again. */
export const RECOVERABLE_CODES: ReadonlySet<string> = new Set([
  OtpErrors.AUTH_OTP_VERIFICATION_FAILED,
  OtpErrors.OTP_VERIFICATION_FAILED,
  'INVALID_OTP',
  'invalid_otp_code',
]);

export const SEON_FLOW_CANCELLED_CODE = 'SEON_FLOW_CANCELLED';

export const isNewRefreshTokenFormat = (name: string) => /-zelk-rt$/.test(name);
export const isSsoSessionCookieName = (name: string) => SSO_SESSION_COOKIE_NAMES.includes(name);

export function isSensitiveCookieName(name?: string): boolean {
  if (!name) return false;
  return (
    isNewRefreshTokenFormat(name) ||
    name === authKeys.FA_RT_COOKIE ||
    isSsoSessionCookieName(name) ||
    SEON_SESSION_COOKIE_NAMES.includes(name)
  );
}

/** Only the first name of the current format counts; the older cookie stands in when it leads nowhere. */
export function findRefreshTokenCookie(map?: CookieMap): Cookie | undefined {
  if (!isRecord(map)) return undefined;
  const current = Object.keys(map).find(isNewRefreshTokenFormat);
  return (current && map[current]) || map[authKeys.FA_RT_COOKIE] || undefined;
}

export function findAllRefreshTokenCookies(map?: CookieMap): Cookie[] {
  if (!isRecord(map)) return [];
  const names = [...Object.keys(map).filter(isNewRefreshTokenFormat), authKeys.FA_RT_COOKIE];
  return names.flatMap((name) => map[name] ?? []);
}

export function findSessionCookies(map?: CookieMap): Cookie[] {
  if (!isRecord(map)) return [];
  return [...SSO_SESSION_COOKIE_NAMES, ...SEON_SESSION_COOKIE_NAMES].flatMap((name) => {
    const cookie = map[name];
    return cookie?.name && cookie.value ? cookie : [];
  });
}

const write = (cookies: Cookie[]) => cookies.map(({ name, value }) => `${name}=${value}`).join('; ');

const joinCookies = (cookies: Cookie[]) => write(cookies.filter(({ name, value }) => name && value));

export const buildRefreshTokenCookieString = joinCookies;
export const buildSessionCookieString = joinCookies;

/** The `Cookie` header of a service request: refresh-token cookies only, each name once. */
export function buildCookieString({ allRefreshTokenCookies, appRtCookie }: AuthCookies): string {
  const candidates = allRefreshTokenCookies?.length ? allRefreshTokenCookies : [appRtCookie];
  const byName = new Map<string, Cookie>();
  for (const cookie of candidates) {
    if (!cookie?.name || typeof cookie.value !== 'string' || cookie.value.trim() === '') continue;
    if (!byName.has(cookie.name)) byName.set(cookie.name, cookie);
  }
  return write([...byName.values()]);
}

/** The address under which the phone's cookie store knows a cookie. */
export function getCookieDomain({ domain, secure }: Partial<Cookie>): string {
  const host = (domain || API_HOST_CONFIG.DEFAULT_DOMAIN).replace(/^https?:\/\//, '');
  return `${secure === false ? 'http' : 'https'}://${host}`;
}
