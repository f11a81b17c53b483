import CookieManager from '@preeternal/react-native-cookie-manager';
import type { Cookie, CookieJar, CookieStore } from './types';

/** An iPhone has both jars; on Android they are one. */
const inJar = (jar: CookieJar) => ({ iosCookieStore: jar === 'web-view' ? 'webKit' : 'foundation' }) as const;

/** The store takes ISO dates only. Without a readable one, a cookie lasts as long as the app runs. */
function toIsoDate(expires: string | undefined) {
  const date = new Date(expires ?? '');
  return Number.isNaN(date.getTime()) ? undefined : date.toISOString();
}

const toStored = ({ expires, ...cookie }: Cookie) => ({ ...cookie, expires: toIsoDate(expires) });

/** The app's requests are sent without these cookies; its web views send them. */
export const cookieStore: CookieStore = {
  get: (url, jar) => CookieManager.get(url, inJar(jar)),
  async set(url, cookie, jar) {
    await CookieManager.set(url, toStored(cookie), inJar(jar));
  },
  async clearByName(url, name, jar) {
    await CookieManager.clearByName(url, name, inJar(jar));
  },
  async clearAll(jar) {
    await CookieManager.clearAll(inJar(jar));
  },
  flush: () => CookieManager.flush(),
};
