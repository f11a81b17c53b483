import { API_HOST_CONFIG, getApiHosts } from '@core/services/config/hosts';
import { cookieStore } from '@platform/cookies';
import type { Cookie, CookieJar, CookieMap } from '@platform/cookies/types';
import { textOf } from '../../parts/developer/tell-failure';
import { authCookieManager } from '../session/auth-cookie-manager';

export interface CookieSnapshot {
  webKitCookies: Record<string, CookieMap>;
  nsCookies: Record<string, CookieMap>;
  cachedCookies: CookieMap;
}

const TEST_COOKIE = '_zelk_diag_test';
const brandOrigin = () => `https://${API_HOST_CONFIG.DEFAULT_DOMAIN}`;

const origins = () => {
  const { apiHost, authApiHost, websiteUrl } = getApiHosts();
  return [brandOrigin(), apiHost, authApiHost, websiteUrl].filter((origin) => origin.startsWith('https://'));
};

/** What one of the phone's stores holds, by origin. A store that doesn't answer for one is left out there. */
async function readJar(jar: CookieJar): Promise<Record<string, CookieMap>> {
  const found: Record<string, CookieMap> = {};
  for (const origin of origins()) {
    const cookies = await cookieStore.get(origin, jar).catch(() => ({}));
    if (Object.keys(cookies).length > 0) found[origin] = cookies;
  }
  return found;
}

async function readManager(): Promise<CookieMap> {
  const { appRtCookie, allRefreshTokenCookies = [], sessionCookies = [] } = await authCookieManager.getCookies();
  const cookies = [appRtCookie, ...allRefreshTokenCookies, ...sessionCookies];
  return Object.fromEntries(cookies.flatMap((cookie) => (cookie ? [[cookie.name, cookie]] : [])));
}

export async function readCookies(): Promise<CookieSnapshot> {
  const [webKitCookies, nsCookies, cachedCookies] = await Promise.all([
    readJar('web-view'),
    readJar('system'),
    readManager().catch(() => ({})),
  ]);
  return { webKitCookies, nsCookies, cachedCookies };
}

const JARS = [
  { jar: 'web-view', sign: 'WK' },
  { jar: 'system', sign: 'NS' },
] as const;

async function writeAndRead(jar: CookieJar, sign: string): Promise<string> {
  const cookie: Cookie = {
    name: TEST_COOKIE,
    value: `test_${Date.now()}`,
    domain: API_HOST_CONFIG.DEFAULT_DOMAIN,
    path: '/',
  };
  try {
    await cookieStore.set(brandOrigin(), cookie, jar);
    const isThere = Object.hasOwn(await cookieStore.get(brandOrigin(), jar), TEST_COOKIE);
    return `${sign} write+read: ${isThere ? 'OK' : 'FAIL (cookie not found after write)'}`;
  } catch (error) {
    return `${sign} write+read: ERROR - ${textOf(error)}`;
  }
}

async function readApiHost(): Promise<string[]> {
  const { apiHost } = getApiHosts();
  try {
    const names = await Promise.all(JARS.map(async ({ jar }) => Object.keys(await cookieStore.get(apiHost, jar))));
    const lines = JARS.map(({ sign }, place) => {
      const found = names[place] ?? [];
      return `  ${sign}: ${found.length} cookies${found.length > 0 ? ` [${found.join(', ')}]` : ''}`;
    });
    const warning =
      "  ^ Cookies at API origin = native HTTP stack stored them, so Set-Cookie headers may not reach the app's own code.";
    return [`apiHost (${apiHost}):`, ...lines, ...(names.some((found) => found.length > 0) ? [warning] : [])];
  } catch (error) {
    return [`apiHost check: ERROR - ${textOf(error)}`];
  }
}

/** Whether the phone's cookie stores keep what they are given, line by line. */
export async function testCookieStores(): Promise<string> {
  const lines: string[] = [];
  for (const { jar, sign } of JARS) lines.push(await writeAndRead(jar, sign));
  lines.push(...(await readApiHost()));
  const emptied = { name: TEST_COOKIE, value: '', path: '/', expires: new Date(0).toUTCString() };
  await Promise.allSettled(JARS.map(({ jar }) => cookieStore.set(brandOrigin(), emptied, jar)));
  return lines.join('\n');
}
