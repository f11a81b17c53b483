import type { AnyStyle, StyleSheetPair } from '@kit/styles/themed-style-sheet';
import type { ColorMode } from '@kit/theme/options';
import { useThemeType } from '@kit/theme/use-theme-type';
import { createContext, type ReactNode, useContext } from 'react';

export const ForcedColorModeContext = createContext<{ mode: ColorMode } | undefined>(undefined);

/** A survey can be dark whatever the app's own theme is. */
export function ForcedColorModeProvider({ mode, children }: { mode: ColorMode; children: ReactNode }) {
  return <ForcedColorModeContext value={{ mode }}>{children}</ForcedColorModeContext>;
}

export function useForcedColorMode(): ColorMode {
  const appMode = useThemeType();
  return useContext(ForcedColorModeContext)?.mode ?? appMode;
}

/** Like the kit's function of the same name, but follows the forced mode. */
export function useThemedStyles<Name extends string>(sheet: StyleSheetPair<Name>): Readonly<Record<Name, AnyStyle>> {
  return useForcedColorMode() === 'dark' ? sheet.dark : sheet.light;
}
