import { API_HOST_CONFIG } from '@core/services/config/hosts';
import { originOf } from '@core/services/config/origins';

export interface DatoConfig {
  /** The service API origin that this configuration belongs to. */
  apiHost: string;
  url: string;
  /** Read-only; 30 hexadecimal characters. */
  token: string;
  /** Chooses the content environment; the main one when empty. */
  'X-Environment': string;
}

/** API origin → configuration; the one under `default` serves every other origin. */
export type DatoConfigs = Readonly<Record<string, DatoConfig>>;

const production: DatoConfig = {
  apiHost: API_HOST_CONFIG.PRODUCTION,
  url: originOf('content'),
  token: process.env.EXPO_PUBLIC_CONTENT_TOKEN || '0a1b2c3d4e5f60718293a4b5c6d7e8',
  'X-Environment': '',
};

export const prodDatoConfig: DatoConfigs = { [API_HOST_CONFIG.PRODUCTION]: production, default: production };

export default prodDatoConfig;
