import type { ZelkTheme } from '../../theme/theme-object';
import type { PaddingToken } from '../../tokens/sizes';

export type RowVariant = 'container' | 'surface' | 'menu';

export const DISABLED_CONTENT_OPACITY = 0.38;

export function getPadding(
  variant: RowVariant | undefined,
  theme: ZelkTheme,
  top?: PaddingToken,
  bottom?: PaddingToken,
  left?: PaddingToken,
  right?: PaddingToken,
) {
  const { padding } = theme.newTheme.space;
  if (variant === 'menu') {
    return { paddingVertical: padding['padding-2xl-h'], paddingHorizontal: padding['padding-5xl'] };
  }
  if (variant !== 'surface') return { paddingVertical: 0, paddingHorizontal: 0 };

  const vertical = padding['padding-5xl'];
  const horizontal = theme.newTheme.layout.body['margin-standard'];
  if (!(top || bottom || left || right)) return { paddingVertical: vertical, paddingHorizontal: horizontal };
  return {
    paddingTop: top ? padding[top] : vertical,
    paddingBottom: bottom ? padding[bottom] : vertical,
    paddingLeft: left ? padding[left] : horizontal,
    paddingRight: right ? padding[right] : horizontal,
  };
}

export const getGap = (variant: RowVariant | undefined, theme: ZelkTheme) =>
  variant === 'menu' ? theme.newTheme.space.padding['padding-2xl-h'] : theme.newTheme.space.between['between-md'];
