import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import type { AnyStyle } from './themed-style-sheet';

/**
 * A style sheet built during render, memoized by its content. Too slow for list rows.
 * @deprecated Use `Box`, `StyleSheet.create` or an inline style.
 */
export function useDynamicStyles<Name extends string, Style extends object = AnyStyle>(
  styles: Record<Name, Style>,
): Record<Name, Style> {
  'use no memo';
  const content = JSON.stringify(styles);
  // The text stands for the object here: an equal one must not make a new sheet.
  return useMemo(() => (content === '{}' ? styles : (StyleSheet.create(styles) as Record<Name, Style>)), [content]);
}
