import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { passkeys } from '@platform/passkeys';
import { useState } from 'react';

export const isPasskeySupported = () => passkeys.isSupported();

/** Whether this device can have passkeys and the program takes them now. */
export function usePasskeyEnabled() {
  const [isSupported] = useState(isPasskeySupported);
  const isEnabled = !useFeatureFlag('appPasskeyAuthKillswitch');
  return { isSupported, isEnabled };
}

/** What the last run learned of the kill switch, for code that can't wait for this run's flags. */
export const isPasskeyLoginEligible = () => zelkStorage.getBoolean(appKeys.PASSKEY_LOGIN_ELIGIBLE) === true;
