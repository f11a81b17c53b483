import { appKeys, BASE_API_HOST } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { getApiHosts } from './hosts';

/** Empties the key-value store; the app goes on talking to the same environment. */
export async function resetStoredState() {
  const { apiHost } = getApiHosts();
  const texts = [appKeys.APP_VERSION, appKeys.API_HOST_KEY, appKeys.UNLEASH_ENV_OVERRIDE].map(
    (key) => [key, zelkStorage.getString(key)] as const,
  );
  const contentConfigs = zelkStorage.getObject<object>(appKeys.DATO_CONFIGS);
  const isPasskeyLoginEligible = zelkStorage.getBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE);

  zelkStorage.clearAll();

  for (const [key, text] of texts) if (text) zelkStorage.setString(key, text);
  if (contentConfigs) zelkStorage.setObject(appKeys.DATO_CONFIGS, contentConfigs);
  if (isPasskeyLoginEligible) zelkStorage.setBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE, true);
  zelkStorage.setString(BASE_API_HOST, apiHost);
}
