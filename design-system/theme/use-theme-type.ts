import { APP_THEME } from '@platform/key-value/keys';
import { useZelkString } from '@platform/key-value/zelk-storage';
import { useColorScheme } from 'react-native';
import { type ColorMode, themeTypes } from './options';

/** The app's own choice of light or dark; a provider that forces a mode does not change it. */
export function useThemeType(): ColorMode {
  const [stored] = useZelkString(APP_THEME);
  const device = useColorScheme();
  const choice = stored === themeTypes.System ? device : stored;
  return choice === themeTypes.Dark ? 'dark' : 'light';
}
