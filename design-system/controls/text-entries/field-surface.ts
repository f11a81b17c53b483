import type { ViewStyle } from 'react-native';
import type { ZelkTheme } from '../../theme/theme-object';
import { type EntryAccent, getBorderColor } from './field-colors';

interface FieldState {
  theme: ZelkTheme;
  isCompact: boolean;
  outlined: boolean;
  isPill?: boolean;
  accent?: EntryAccent;
  isFocused: boolean;
  hasError: boolean;
  isDisabled: boolean;
}

/** The box of a field, shared by text entries and select boxes. */
export function fieldSurface(state: FieldState): ViewStyle {
  const { theme, isCompact, outlined, isPill = false, accent, isFocused, hasError, isDisabled } = state;
  const { color, radius, stroke } = theme.newTheme;
  const border = getBorderColor(accent, theme, isFocused, hasError);
  const isMarked = isFocused || hasError;
  const filled = color['element/background/container'];

  return {
    minHeight: isCompact ? 44 : 52,
    paddingLeft: isPill ? 16 : 14,
    paddingRight: isCompact ? 10 : 8,
    borderRadius: isPill ? radius['radius-max'] : radius['radius-md'],
    borderWidth: stroke['stroke-sm'],
    borderColor: outlined || isMarked ? border : 'transparent',
    /** The second point of a marked border lies outside, so that the text doesn't move. */
    boxShadow: isMarked ? `0 0 0 1px ${border}` : undefined,
    backgroundColor: outlined && !isDisabled ? color['element/background/surface'] : filled,
  };
}
