import { APP_THEME } from '@platform/key-value/keys';
import { useZelkString } from '@platform/key-value/zelk-storage';
import { createContext, useContext, useSyncExternalStore } from 'react';
import { Appearance } from 'react-native';
import { type ColorMode, type ThemeType, themeTypes } from './options';

/** Stands in for the stored setting in a part of the tree: the gallery shows both modes without changing the app. */
export const AppThemeChoice = createContext<ThemeType | undefined>(undefined);

/**
 * Read once, then kept by a single listener. A screen that read the device's mode while it draws could lose the change
 * for all others: browsers don't report a change of a media query that a script has already read.
 */
let deviceMode = Appearance.getColorScheme();
const subscribers = new Set<() => void>();
Appearance.addChangeListener(({ colorScheme }) => {
  deviceMode = colorScheme;
  for (const notify of [...subscribers]) notify();
});

function subscribe(notify: () => void) {
  subscribers.add(notify);
  return () => void subscribers.delete(notify);
}

const useDeviceMode = () => useSyncExternalStore(subscribe, () => deviceMode);

/** The app's own choice of light or dark; a provider that forces a mode does not change it. */
export function useThemeType(): ColorMode {
  const [stored] = useZelkString(APP_THEME);
  const setting = useContext(AppThemeChoice) ?? stored;
  const device = useDeviceMode();
  const choice = setting === themeTypes.System ? device : setting;
  return choice === themeTypes.Dark ? 'dark' : 'light';
}
