import { themeTypes } from '@kit/theme/options';
import { APP_THEME } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

/** Until the member chooses, the app is as light or dark as their phone. */
export function followDeviceAppearance() {
  if (zelkStorage.getString(APP_THEME) === undefined) zelkStorage.setString(APP_THEME, themeTypes.System);
}
