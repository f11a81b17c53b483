/**
 * The origin that serves whatever the build names no host for: the browser's own, or on phones the machine
 * that serves the app during development.
 */
export const serviceOrigin =
  process.env.EXPO_PUBLIC_SERVICE_ORIGIN || globalThis.location?.origin || 'http://localhost:8081';

/** The local service writes its own URLs as bare paths, which only a browser can resolve by itself. */
export const resolveServiceUrl = (url: string) => (url.startsWith('/-/') ? `${serviceOrigin}${url}` : url);
