import { isBelowVersion } from '@core/features/app-config/rules';
import { hasOpenAttempts } from '@core/services/submission/open-attempts';
import { hasOpenSettlements } from '@core/services/submission/open-settlements';
import { appKeys, authKeys, BASE_API_HOST } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { getApiHosts } from './hosts';
import { getAppVersion } from './platform-facts';

/** Empties the key-value store; the app goes on talking to the same environment. */
export async function resetStoredState() {
  const { apiHost } = getApiHosts();
  const { APP_VERSION, API_HOST_KEY, UNLEASH_ENV_OVERRIDE, LOCAL_PASSKEY } = appKeys;
  const texts = [APP_VERSION, API_HOST_KEY, UNLEASH_ENV_OVERRIDE, LOCAL_PASSKEY].map(
    (key) => [key, zelkStorage.getString(key)] as const,
  );
  const contentConfigs = zelkStorage.getObject<object>(appKeys.DATO_CONFIGS);
  const canUsePasskeys = zelkStorage.getBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE);

  zelkStorage.clearAll();

  for (const [key, text] of texts) if (text) zelkStorage.setString(key, text);
  if (contentConfigs) zelkStorage.setObject(appKeys.DATO_CONFIGS, contentConfigs);
  if (canUsePasskeys) zelkStorage.setBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE, true);
  zelkStorage.setString(BASE_API_HOST, apiHost);
}

/** A session that an older version kept here still has to move to the secure storage. */
const hasOldSession = () => Object.values(authKeys).some((key) => zelkStorage.getString(key) !== undefined);

/**
 * The first version whose stored values this one can read. Raise it when something that is stored changes its form, and
 * only then: members lose their carts, searches and dismissed hints by it.
 */
const READABLE_SINCE = '4.143.0';

/**
 * At the start of the app: it must not stumble over what a much older version wrote. The reset waits for another start
 * while the storage holds what the member can't do without, such as the key of a payment without an answer.
 */
export async function resetAtNewVersion(version = getAppVersion) {
  const recorded = zelkStorage.getString(appKeys.APP_VERSION);
  if (recorded === version) return;
  if (recorded && isBelowVersion(recorded, READABLE_SINCE)) {
    if (hasOldSession() || hasOpenAttempts() || hasOpenSettlements()) return;
    await resetStoredState();
  }
  zelkStorage.setString(appKeys.APP_VERSION, version);
}
