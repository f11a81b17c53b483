import { type DependencyList, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import type { AnyStyle } from '../../styles/themed-style-sheet';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { ZelkTheme } from '../../theme/theme-object';

/**
 * A style sheet built from the theme, rebuilt when the theme or a dependency changes.
 * @deprecated Use `Box`, or `createThemedStyleSheet` with `useThemedStyles`.
 */
export function useStyles<Name extends string>(
  factory: (theme: ZelkTheme) => Record<Name, AnyStyle>,
  dependencies: DependencyList = [],
): Record<Name, AnyStyle> {
  'use no memo';
  const theme = useZelkTheme();
  return useMemo(() => StyleSheet.create(factory(theme)) as Record<Name, AnyStyle>, [theme, ...dependencies]);
}
