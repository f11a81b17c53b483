import { getDeviceFacts } from '@platform/device';
import { appConfiguration } from './app-configuration';
import { getAppVersion } from './platform-facts';

export const HTTP_CONFIG = {
  REQUEST_TIMEOUT: 30_000,
  RETRY_COUNT: 3,
  SHOW_NETWORK_ERRORS: true,
  DEFAULT_HEADERS: { 'Content-Type': 'application/json', Accept: 'application/json' },
  AUTH_ENDPOINTS: {
    /** On the identity server. */
    TOKEN_REFRESH: '/public/user/authentication/token',
    LOGOUT: '/public/identity/auth/logout',
    /** On the website. */
    CODE_EXCHANGE: '/public/user/authentication/code-exchange',
  },
} as const;

export const ERROR_CONFIG = {
  RETRY_NETWORK_ERRORS: true,
  LOGOUT_ON_AUTH_ERROR: true,
  NON_FATAL_ERROR_CODES: ['NETWORK_ERROR', 'TIMEOUT_ERROR', 'SERVER_ERROR', 'ECONNABORTED', 'ERR_NETWORK'],
  NON_FATAL_STATUS_CODES: [404, 409, 410, 412, 413, 414, 420, 422, 425, 429, 449, 507, 508],
};

export interface ServiceConfig {
  timeout: number;
  reason: string;
}

/** By the text that a request's path begins with; the first entry that fits counts. */
export const SERVICE_CONFIG: Record<string, ServiceConfig> = {
  '/benefit': { timeout: 10_000, reason: 'Benefit service has high latency' },
};

/** Tells the service which app, system and device ask. */
export function getUserAgent() {
  const { systemName, systemVersion, name } = getDeviceFacts();
  return `${appConfiguration.name}/${getAppVersion} (${systemName} ${systemVersion}; ${name})`;
}

export const getUserAgentAsync = async () => getUserAgent();
