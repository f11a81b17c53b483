import type { CookieStore } from './types';

/** A browser doesn't show its cookies to the app, and the app's own requests put none there. */
export const cookieStore: CookieStore = {
  get: async () => ({}),
  set: async () => {},
  clearByName: async () => {},
  clearAll: async () => {},
  flush: async () => {},
};
