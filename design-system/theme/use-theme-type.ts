import { APP_THEME } from '@platform/key-value/keys';
import { useZelkString } from '@platform/key-value/zelk-storage';
import { createContext, useContext } from 'react';
import { useColorScheme } from 'react-native';
import { type ColorMode, type ThemeType, themeTypes } from './options';

/** Stands in for the stored setting in a part of the tree: the gallery shows both modes without changing the app. */
export const AppThemeChoice = createContext<ThemeType | undefined>(undefined);

/** The app's own choice of light or dark; a provider that forces a mode does not change it. */
export function useThemeType(): ColorMode {
  const [stored] = useZelkString(APP_THEME);
  const setting = useContext(AppThemeChoice) ?? stored;
  const device = useColorScheme();
  const choice = setting === themeTypes.System ? device : setting;
  return choice === themeTypes.Dark ? 'dark' : 'light';
}
