import { SERVICE_CONFIG, type ServiceConfig } from '@core/services/config/network-config';

/** The program's own request headers. */
export const zelkHeaders = {
  DEVICE_TOKEN: 'VND.Zelk.deviceToken',
  SEON: 'VND.Zelk.seonFingerprint',
  SEON_NEW: 'X-Seon-Fingerprint',
} as const;

const FINGERPRINTED = new Set(['/public/auth/sms', '/public/auth/email', '/auth/sms', '/auth/email', '/auth/pwd']);

export const shouldAutoFingerprint = (path: string, flag?: boolean): boolean =>
  flag === true || FINGERPRINTED.has(path);

/** By the text that the path begins with, not by whole segments. */
export function getServiceConfig(path: string): ServiceConfig | undefined {
  const prefix = Object.keys(SERVICE_CONFIG).find((key) => path.startsWith(key));
  return prefix === undefined ? undefined : SERVICE_CONFIG[prefix];
}

export const getServiceTimeout = (path: string): number | undefined => getServiceConfig(path)?.timeout;
