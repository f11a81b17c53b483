import { resetAtNewVersion } from '@core/services/config/reset-stored-state';
import { APP_THEME } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

// Before any other module reads what is stored. The reset is done when the call returns; an update must not change how
// the app looks.
const theme = zelkStorage.getString(APP_THEME);
void resetAtNewVersion();
if (theme) zelkStorage.setString(APP_THEME, theme);
