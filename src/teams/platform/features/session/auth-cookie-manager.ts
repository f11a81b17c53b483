import { getApiHosts } from '@core/services/config/hosts';
import { MINUTE_MS } from '@core/services/time/durations';
import { cookieStore } from '@platform/cookies';
import type { Cookie, CookieMap } from '@platform/cookies/types';
import { authKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { within } from '@platform/time-limit';
import { authTrace } from './auth-trace';
import {
  type AuthCookies,
  findAllRefreshTokenCookies,
  findRefreshTokenCookie,
  findSessionCookies,
  getCookieDomain,
  isNewRefreshTokenFormat,
  isSsoSessionCookieName,
  LONG_AGO,
  SEON_SESSION_COOKIE_NAMES,
} from './cookie-names';
import { removeLegacyCopies } from './legacy-session';
import { secureTokenStore } from './secure-token-store';
import { type ReceivedCookie, readSetCookies } from './set-cookie';

export const COOKIE_CONFIG = {
  CACHE_KEY: 'auth.cookieCache',
  CACHE_DURATION: 5 * MINUTE_MS,
  COOKIE_TIMEOUT: 2000,
};

interface CacheMetadata {
  timestamp: number;
  dirty: boolean;
}

const NEVER_FILLED: CacheMetadata = { timestamp: 0, dirty: true };

const withoutNamed = (cookies: Cookie[], name: string) => cookies.filter((cookie) => cookie.name !== name);

/** Gathers the identity server's cookies from every place that holds one, and clears them all at once. */
export class AuthCookieManager {
  private static instance?: AuthCookieManager;

  private cache: CacheMetadata & { cookies?: AuthCookies } = { ...NEVER_FILLED };
  /** The latest read of the stores, while it runs. */
  private reading?: Promise<AuthCookies>;
  private readonly CACHE_KEY = COOKIE_CONFIG.CACHE_KEY;
  private readonly CACHE_DURATION = COOKIE_CONFIG.CACHE_DURATION;
  private readonly COOKIE_TIMEOUT = COOKIE_CONFIG.COOKIE_TIMEOUT;
  /** Cookies received in this run: the fraud check's live only here, the session's also in the secure store. */
  private jar = new Map<string, Cookie>();
  lastReceivedCookieLog?: { at: number; names: string[] };

  static getInstance(): AuthCookieManager {
    AuthCookieManager.instance ??= new AuthCookieManager();
    return AuthCookieManager.instance;
  }

  private constructor() {
    this.loadCacheMetadataFromStorage();
  }

  async getCookies(): Promise<AuthCookies> {
    try {
      const isValid = !this.cache.dirty && Date.now() - this.cache.timestamp < this.CACHE_DURATION;
      if (this.cache.cookies && isValid && !this.reading) return { ...this.cache.cookies };
      // Whoever asks meanwhile shares a read, unless a cookie has arrived since it began.
      const reading = this.cache.dirty ? undefined : this.reading;
      return { ...(await (reading ?? this.fillCache())) };
    } catch (error) {
      this.cache.dirty = true;
      authTrace('getCookies:error', { error: String(error) });
      return {};
    }
  }

  private async fillCache(): Promise<AuthCookies> {
    // Marked clean before the read, so that a cookie which arrives during it makes the cache stale again.
    this.cache.dirty = false;
    const reading = this.fetchCookies();
    this.reading = reading;
    const cookies = await reading;
    if (this.reading === reading) {
      this.reading = undefined;
      this.cache = { cookies, timestamp: Date.now(), dirty: this.cache.dirty };
      this.saveCacheToStorage();
    }
    return cookies;
  }

  /** What the app received itself is newer than what the phone's store holds. */
  private async fetchCookies(): Promise<AuthCookies> {
    const own = [
      secureTokenStore.getRefreshTokenCookie(),
      secureTokenStore.getFaRtCookie(),
      ...secureTokenStore.getSessionCookies(),
      ...secureTokenStore.getRealmSessionCookies(),
      ...this.jar.values(),
    ];
    const map: CookieMap = {};
    for (const cookie of own) if (cookie) map[cookie.name] ??= cookie;
    const ofPhone = await this.getCookiesWithTimeout(getApiHosts().authApiHost);
    for (const [name, cookie] of Object.entries(ofPhone)) map[name] ??= cookie;
    return {
      appRtCookie: findRefreshTokenCookie(map),
      allRefreshTokenCookies: findAllRefreshTokenCookies(map),
      sessionCookies: findSessionCookies(map),
    };
  }

  async getCookiesWithTimeout(domain: string, useWebKit = true): Promise<CookieMap> {
    try {
      const message = `Cookie fetch timeout after ${this.COOKIE_TIMEOUT}ms for domain: ${domain}`;
      const read = cookieStore.get(domain, useWebKit ? 'web-view' : 'system');
      return (await within(this.COOKIE_TIMEOUT, read, message)) ?? {};
    } catch {
      return {};
    }
  }

  markDirty() {
    this.cache.dirty = true;
  }

  /** Takes over what an answer sets or removes. The next `getCookies()` knows it. */
  receive(cookies: ReceivedCookie[]) {
    if (cookies.length === 0) return;
    for (const { isRemoval, ...cookie } of cookies) {
      if (isRemoval) this.forget(cookie.name);
      else this.keep(cookie);
      // The identity server's web pages read it there; no request of the app waits for that. What is taken back has to go
      // there as well, or the next read would find it again.
      const onPhone = isRemoval ? { ...cookie, value: '', expires: LONG_AGO } : cookie;
      cookieStore.set(getCookieDomain(cookie), onPhone, 'web-view').catch(() => {});
    }
    this.lastReceivedCookieLog = { at: Date.now(), names: cookies.map(({ name }) => name) };
    this.markDirty();
  }

  private keep(cookie: Cookie) {
    const { name } = cookie;
    this.jar.set(name, cookie);
    if (isNewRefreshTokenFormat(name)) secureTokenStore.setRefreshTokenCookie(cookie);
    if (name === authKeys.FA_RT_COOKIE) secureTokenStore.setFaRtCookie(cookie);
    if (isSsoSessionCookieName(name)) {
      if (cookie.path?.startsWith('/realms')) {
        secureTokenStore.setRealmSessionCookies([
          ...withoutNamed(secureTokenStore.getRealmSessionCookies(), name),
          cookie,
        ]);
      } else {
        secureTokenStore.setSessionCookies([...withoutNamed(secureTokenStore.getSessionCookies(), name), cookie]);
      }
    }
  }

  forget(name: string) {
    this.jar.delete(name);
    if (secureTokenStore.getRefreshTokenCookie()?.name === name) secureTokenStore.removeRefreshTokenCookie();
    if (name === authKeys.FA_RT_COOKIE) secureTokenStore.removeFaRtCookie();
    if (isSsoSessionCookieName(name)) {
      secureTokenStore.setSessionCookies(withoutNamed(secureTokenStore.getSessionCookies(), name));
      secureTokenStore.setRealmSessionCookies(withoutNamed(secureTokenStore.getRealmSessionCookies(), name));
    }
    this.markDirty();
  }

  /** Removes every copy, whatever one of the places answers. False when a copy may be left. */
  async clearAll(): Promise<boolean> {
    const fromSecureStore = async () => {
      secureTokenStore.removeFaRtCookie();
      secureTokenStore.removeRefreshTokenCookie();
      secureTokenStore.removeSessionCookies();
      secureTokenStore.removeRealmSessionCookies();
      if (!(await secureTokenStore.flushPendingWrites())) throw new Error('The secure storage refused');
    };
    const fromPhone = async () => {
      const cleared = await Promise.allSettled([cookieStore.clearAll('web-view'), cookieStore.clearAll('system')]);
      await cookieStore.flush().catch(() => {});
      if (cleared.some(({ status }) => status === 'rejected')) throw new Error('The cookie store refused');
    };
    const fromPlainStorage = async () => {
      for (const key of SEON_SESSION_COOKIE_NAMES) zelkStorage.remove(key);
      // With the tokens among them, or the next start would take them over and sign the member in again.
      removeLegacyCopies(zelkStorage);
    };

    this.jar.clear();
    const outcomes = await Promise.allSettled([
      fromSecureStore(),
      within(this.COOKIE_TIMEOUT, fromPhone(), 'The cookie store does not answer'),
      fromPlainStorage(),
    ]);
    this.lastReceivedCookieLog = undefined;
    this.cache = { ...NEVER_FILLED };
    this.saveCacheToStorage();
    return outcomes.every(({ status }) => status === 'fulfilled');
  }

  /** Only when the cache was filled and whether it is stale; the cookies themselves never lie in plain storage. */
  loadCacheMetadataFromStorage() {
    const stored = zelkStorage.getObject<Partial<CacheMetadata & AuthCookies>>(this.CACHE_KEY);
    if (!stored) return;
    this.cache = { timestamp: stored.timestamp ?? 0, dirty: stored.dirty ?? true };
    if (stored.appRtCookie || stored.allRefreshTokenCookies || stored.sessionCookies) this.saveCacheToStorage();
  }

  private saveCacheToStorage() {
    const { timestamp, dirty } = this.cache;
    zelkStorage.setObject(this.CACHE_KEY, { timestamp, dirty });
  }
}

export const authCookieManager = AuthCookieManager.getInstance();

export const getAuthCookies = () => authCookieManager.getCookies();

/** Stores the cookies that an answer sets. Only for answers of the program's own hosts. */
export async function setCookiesFromHeader(headers: unknown): Promise<void> {
  authCookieManager.receive(readSetCookies(headers));
}
