import { Networking } from 'react-native';
import type { CookieStore } from './types';

/**
 * The system's network layer can only be emptied as a whole, and on Android that is the web view's jar too.
 * Nothing is read from it: the app's requests are sent without the system's cookies.
 */
export const cookieStore: CookieStore = {
  get: async () => ({}),
  set: async () => {},
  clearByName: async () => {},
  clearAll: () => new Promise((resolve) => Networking.clearCookies(() => resolve())),
  flush: async () => {},
};
