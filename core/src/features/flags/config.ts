/*
 * Puts together the settings of the Unleash flag client: address, key, polling interval, context
 * and cache. `getUnleashConfig` picks production or staging anew on each call, so a stored
 * override that changes later reaches only a client built after that.
 */
import Config from '@core/services/config/build-config';
import { getApiHosts } from '@core/services/config/hosts';
import { originOf } from '@core/services/config/origins';
import { getAppVersion } from '@core/services/config/platform-facts';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { Platform } from 'react-native';

export const ZELK_FLAGS_URL_PROD = `${originOf('flags')}/api/frontend`;
export const ZELK_FLAGS_URL_DEV = `${originOf('flags', 'staging')}/api/frontend`;
/** In seconds. */
export const PROD_REFRESH_INTERVAL = 60;
export const DEV_REFRESH_INTERVAL = 3600;
export const PROD_ENVIRONMENT = 'production';
export const DEV_ENVIRONMENT = 'staging';
export const UNLEASH_APP_NAME = 'zelk-mobile';

/** Where the flag client keeps its own cache. A cache that can't be written or read is no reason to fail. */
const storageProvider = {
  async save(name: string, data: unknown) {
    try {
      zelkStorage.setString(name, JSON.stringify(data));
    } catch {}
  },
  get: async (name: string) => zelkStorage.getObject(name),
};

/**
 * A stored override of 'production' or 'staging' wins; with another value or none, the API hosts
 * decide, and non-production hosts mean staging.
 */
function wantsStaging() {
  const override = zelkStorage.getString(appKeys.UNLEASH_ENV_OVERRIDE);
  if (override === PROD_ENVIRONMENT) return false;
  return override === DEV_ENVIRONMENT || !getApiHosts().isProd;
}

export function getUnleashConfig() {
  const shared = {
    appName: UNLEASH_APP_NAME,
    context: { properties: { appVersion: getAppVersion, os: Platform.OS as string } },
    storageProvider,
  };
  // Without a staging key the production settings apply, even when staging is wanted.
  const stagingKey = Config.UNLEASH_STAGING_TOKEN_PUBLIC;
  if (stagingKey && wantsStaging()) {
    return {
      ...shared,
      url: ZELK_FLAGS_URL_DEV,
      clientKey: stagingKey,
      refreshInterval: DEV_REFRESH_INTERVAL,
      environment: DEV_ENVIRONMENT,
    };
  }
  // `||` rather than `??`, so that an empty key is replaced as well as a missing one.
  return {
    ...shared,
    url: ZELK_FLAGS_URL_PROD,
    clientKey: Config.UNLEASH_PRODUCTION_TOKEN_PUBLIC || 'unavailable',
    refreshInterval: PROD_REFRESH_INTERVAL,
    environment: PROD_ENVIRONMENT,
  };
}
