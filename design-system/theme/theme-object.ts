import { type LegacyColors, legacyColors } from './legacy-colors';
import { type ColorMode, type ColorOptions, themeKey } from './options';
import { createRootTheme, type RootTheme } from './root-theme';

export interface ZelkTheme extends LegacyColors {
  type: ColorMode;
  newTheme: RootTheme;
  newThemeLight: RootTheme;
  newThemeDark: RootTheme;
}

const objects = new Map<string, ZelkTheme>();

/** The same object for the same choice, so that styles kept by it stay valid. */
export function getThemeObject(options: ColorOptions): ZelkTheme {
  const key = themeKey(options);
  const known = objects.get(key);
  if (known) return known;
  const { mode = 'light', status, context } = options;
  const object: ZelkTheme = {
    ...legacyColors(mode),
    type: mode,
    newTheme: createRootTheme({ colorOptions: { mode, status, context } }),
    newThemeLight: createRootTheme({ colorOptions: { mode: 'light', status, context } }),
    newThemeDark: createRootTheme({ colorOptions: { mode: 'dark', status, context } }),
  };
  objects.set(key, object);
  return object;
}

/** For code outside components. Each mode is put together when it is first read. */
export const globalTheme = {
  get light() {
    return getThemeObject({ mode: 'light' });
  },
  get dark() {
    return getThemeObject({ mode: 'dark' });
  },
};

export const theme = globalTheme;
