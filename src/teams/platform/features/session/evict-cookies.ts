import { getApiHosts, PRODUCTION_WEBSITE } from '@core/services/config/hosts';
import { cookieStore } from '@platform/cookies';
import type { Cookie, CookieJar } from '@platform/cookies/types';
import { crashReporting } from '@platform/crash-reporting';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { authCookieManager } from './auth-cookie-manager';
import { LONG_AGO, SEON_SESSION_COOKIE_NAMES, SSO_SESSION_COOKIE_NAMES } from './cookie-names';

const JARS: CookieJar[] = ['web-view', 'system'];

interface Survivor {
  domain: string;
  useWebKit: boolean;
  name: string;
}

const ignore = () => {};

/** Clears the names, then overwrites with an expired cookie what resisted. Returns what is still there. */
async function evictFrom(host: string, jar: CookieJar, names: string[]): Promise<Survivor[]> {
  const present = async () => {
    const cookies = await cookieStore.get(host, jar);
    return names.flatMap((name) => cookies[name] ?? []);
  };
  const expire = ({ name, domain, path, version, httpOnly, secure }: Cookie) =>
    cookieStore
      .set(host, { name, value: '', expires: LONG_AGO, domain, path, version, httpOnly, secure }, jar)
      .catch(ignore);

  await Promise.all(names.map((name) => cookieStore.clearByName(host, name, jar).catch(ignore)));
  try {
    await Promise.all((await present()).map(expire));
    return (await present()).map(({ name }) => ({ domain: host, useWebKit: jar === 'web-view', name }));
  } catch {
    return [];
  }
}

/** Removes cookies from the phone's own stores. A store that refuses fails nobody; what survives is reported once. */
export async function evictNativeCookies(names: string[], extraHosts: string[] = []): Promise<void> {
  const { authApiHost, websiteUrl } = getApiHosts();
  const hosts = [...new Set([authApiHost, websiteUrl, PRODUCTION_WEBSITE, ...extraHosts])];
  const places = hosts.flatMap((host) => JARS.map((jar) => evictFrom(host, jar, names)));
  const survivors = (await Promise.all(places)).flat();
  await cookieStore.flush().catch(ignore);
  if (survivors.length === 0) return;
  crashReporting.captureMessage('evictNativeCookies: cookies survived clearByName + expired-override', {
    level: 'warning',
    tags: { context: 'evictNativeCookies' },
    extras: { survivors },
  });
}

/** The identity server's sessions, so that its next page asks who is there. */
export async function wipeSessionCookies(): Promise<void> {
  const names = [...SSO_SESSION_COOKIE_NAMES, ...SEON_SESSION_COOKIE_NAMES];
  try {
    await evictNativeCookies(names);
  } finally {
    for (const name of names) {
      zelkStorage.remove(name);
      authCookieManager.forget(name);
    }
    authCookieManager.markDirty();
  }
}

/** The fraud check's own clean-up. */
export async function clearNativeSeonCookies(extraHosts: string[] = []): Promise<void> {
  for (const name of SEON_SESSION_COOKIE_NAMES) authCookieManager.forget(name);
  await evictNativeCookies(SEON_SESSION_COOKIE_NAMES, extraHosts);
}
