import { createContext, type ReactNode, useContext } from 'react';
import type { ColorMode, ColorOptions } from './options';
import { getThemeObject, globalTheme, type ZelkTheme } from './theme-object';
import { useThemeType } from './use-theme-type';

/** Without a provider a screen is light: nothing breaks, it only doesn't follow the setting. */
export const ZelkThemeContext = createContext<ZelkTheme | undefined>(undefined);

export interface ThemeProviderProps {
  colorOptions?: ColorOptions;
  children?: ReactNode;
}

/** Inside a part that is forced dark, a provider for a context stays dark: its text must stay readable. */
export function ThemeProvider({ colorOptions, children }: ThemeProviderProps) {
  const appMode = useThemeType();
  const around = useContext(ZelkThemeContext);
  const theme = getThemeObject({ ...colorOptions, mode: colorOptions?.mode ?? around?.type ?? appMode });
  return <ZelkThemeContext.Provider value={theme}>{children}</ZelkThemeContext.Provider>;
}

export function useZelkTheme(): ZelkTheme {
  return useContext(ZelkThemeContext) ?? globalTheme.light;
}

export function useGetTheme(mode?: ColorMode, { status, context }: Omit<ColorOptions, 'mode'> = {}): ZelkTheme {
  return getThemeObject({ mode, status, context });
}
