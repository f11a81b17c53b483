import { serviceOrigin } from '@platform/http/service-origin';

export type Environment = 'production' | 'staging' | 'dev';
type HostName = 'api' | 'identity' | 'web' | 'content' | 'flags' | 'static' | 'brand' | 'socket';

const named: Record<Environment, Partial<Record<HostName, string>>> = {
  production: {
    api: process.env.EXPO_PUBLIC_PRODUCTION_API_HOST,
    identity: process.env.EXPO_PUBLIC_PRODUCTION_IDENTITY_HOST,
    web: process.env.EXPO_PUBLIC_PRODUCTION_WEB_HOST,
    socket: process.env.EXPO_PUBLIC_PRODUCTION_SOCKET_HOST,
    content: process.env.EXPO_PUBLIC_CONTENT_HOST,
    flags: process.env.EXPO_PUBLIC_PRODUCTION_FLAGS_HOST,
    static: process.env.EXPO_PUBLIC_PRODUCTION_STATIC_HOST,
    brand: process.env.EXPO_PUBLIC_PRODUCTION_BRAND_HOST,
  },
  staging: {
    api: process.env.EXPO_PUBLIC_STAGING_API_HOST,
    identity: process.env.EXPO_PUBLIC_STAGING_IDENTITY_HOST,
    web: process.env.EXPO_PUBLIC_STAGING_WEB_HOST,
    socket: process.env.EXPO_PUBLIC_STAGING_SOCKET_HOST,
    flags: process.env.EXPO_PUBLIC_STAGING_FLAGS_HOST,
    static: process.env.EXPO_PUBLIC_STAGING_STATIC_HOST,
    brand: process.env.EXPO_PUBLIC_STAGING_BRAND_HOST,
  },
  dev: {
    api: process.env.EXPO_PUBLIC_DEV_API_HOST,
    identity: process.env.EXPO_PUBLIC_DEV_IDENTITY_HOST,
    web: process.env.EXPO_PUBLIC_DEV_WEB_HOST,
    socket: process.env.EXPO_PUBLIC_DEV_SOCKET_HOST,
  },
};

/** Environments share one origin there, so each needs a path of its own to be told apart. */
const prefixes: Record<Environment, string> = { production: '/-', staging: '/-/staging', dev: '/-/dev' };

/** A host without a trailing slash: the build's, else a path prefix on the app's own origin. */
export const originOf = (host: HostName, environment: Environment = 'production') =>
  named[environment][host] || `${serviceOrigin}${prefixes[environment]}/${host}`;

/** The domain that a host belongs to: `https://www.example.com` gives `example.com`. */
export const domainOf = (origin: string) => origin.replace(/^https?:\/\/(www\.)?|[:/].*$/g, '');

/** Whether the local service answers this URL, which it may have written as a bare path. */
export const isLocalServiceUrl = (url: string) => url.startsWith('/-/') || url.startsWith(`${serviceOrigin}/-/`);
