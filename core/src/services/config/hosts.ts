import { BASE_API_HOST } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { appConfiguration } from './app-configuration';
import { domainOf, originOf } from './origins';

export interface ApiHosts {
  apiHost: string;
  authApiHost: string;
  websiteUrl: string;
  isProd: boolean;
  isStaging: boolean;
  isDev: boolean;
}

export const API_HOST_CONFIG = {
  PRODUCTION: originOf('api'),
  STAGING: originOf('api', 'staging'),
  DEV: originOf('api', 'dev'),
  AUTH: {
    PRODUCTION: originOf('identity'),
    STAGING: originOf('identity', 'staging'),
    DEV: originOf('identity', 'dev'),
  },
  /** For cookies that name no domain. */
  DEFAULT_DOMAIN: process.env.EXPO_PUBLIC_COOKIE_DOMAIN || domainOf(originOf('web')),
};

export const PRODUCTION_WEBSITE = originOf('web');

/** The environment follows from the API host alone; a host that a developer typed in counts as production. */
export function classifyApiHost(apiHost: string) {
  const isDev = apiHost === API_HOST_CONFIG.DEV;
  const isStaging = !isDev && apiHost === API_HOST_CONFIG.STAGING;
  return { isDev, isStaging, isProd: !isDev && !isStaging };
}

/** Reads the stored choice at every call, so that a switch of hosts counts from the next request. */
export function getApiHosts(): ApiHosts {
  const apiHost = zelkStorage.getString(BASE_API_HOST) ?? appConfiguration.baseApiUrl;
  const environment = classifyApiHost(apiHost);
  if (environment.isDev) {
    return { apiHost, authApiHost: API_HOST_CONFIG.AUTH.DEV, websiteUrl: originOf('web', 'dev'), ...environment };
  }
  if (environment.isStaging) {
    return {
      apiHost,
      authApiHost: API_HOST_CONFIG.AUTH.STAGING,
      websiteUrl: originOf('web', 'staging'),
      ...environment,
    };
  }
  return { apiHost, authApiHost: API_HOST_CONFIG.AUTH.PRODUCTION, websiteUrl: PRODUCTION_WEBSITE, ...environment };
}

export const getKeycloakAccountUrl = () => `${getApiHosts().websiteUrl}/realms/ZELK/account`;

export const getStaticZelkHost = () => originOf('static', getApiHosts().isStaging ? 'staging' : 'production');

export function resolveFullUrl(base?: string, path?: string): string | undefined {
  if (path && /^https?:\/\//i.test(path)) return path;
  if (!base) return path || undefined;
  if (path) return `${base.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`;
  return base;
}
