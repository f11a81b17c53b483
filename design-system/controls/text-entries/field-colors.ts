import type { ZelkTheme } from '../../theme/theme-object';

export type EntryAccent = 'primary' | 'context';

export function getBorderColor(
  accent: EntryAccent | undefined,
  theme: ZelkTheme,
  isFocused: boolean,
  hasError: boolean,
) {
  const { color } = theme.newTheme;
  if (hasError) return color['validation/foreground/contour/outline-error'];
  if (isFocused && accent === 'primary') return color['action/foreground/contour/outline-primary'];
  if (isFocused && accent === 'context') return color['action/foreground/contour/outline-context'];
  return color['element/foreground/contour/outline-alternate'];
}
