import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import type { AnyStyle } from './themed-style-sheet';

/** A sheet from styles worked out while drawing; new only when their content is. Too slow for list rows. */
export function useDynamicStyles<Name extends string, Style extends object = AnyStyle>(
  styles: Record<Name, Style>,
): Record<Name, Style> {
  'use no memo';
  const content = JSON.stringify(styles);
  // The text stands for the object here: an equal one must not make a new sheet.
  return useMemo(() => (content === '{}' ? styles : (StyleSheet.create(styles) as Record<Name, Style>)), [content]);
}
