import { storeContentOverride } from '@core/services/content/config-override';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import type { Dispatch } from '@reduxjs/toolkit';
import { parseToggles, transformFlags } from './rules';
import { setFlags } from './state';

const PASSKEY_KILL_SWITCH = 'app.passkey-auth-killswitch';

/** Applies one toggle list, given as JSON text: to the store, and to what the next start reads before any request. */
export function syncFlagState(text: string, dispatch: Dispatch, applyKillSwitch: boolean) {
  const toggles = parseToggles(text);
  // An empty list is a service in trouble rather than a program without features.
  if (!toggles) return;

  dispatch(setFlags(transformFlags(toggles)));
  zelkStorage.setString(appKeys.UNLEASH_CACHED_TOGGLES, text);
  storeContentOverride(toggles);
  if (applyKillSwitch) {
    const isKilled = toggles.some(({ name, enabled }) => name === PASSKEY_KILL_SWITCH && enabled);
    zelkStorage.setBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE, !isKilled);
  }
}
