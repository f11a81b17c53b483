import type { ViewStyle } from 'react-native';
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

/** In the widest text, a word such as “Neighborhood” needs all the room that a switch leaves it on a small phone. */
export function getGap(variant: RowVariant | undefined, theme: ZelkTheme, isWidestText: boolean) {
  const { between, padding } = theme.newTheme.space;
  if (isWidestText) return between['between-sm'];
  return variant === 'menu' ? padding['padding-2xl-h'] : between['between-md'];
}

/** Takes the press target out over the row's padding, but for the sides where a control of its own stands. */
export function reachEdges(
  padding: ReturnType<typeof getPadding>,
  taken: { left: boolean; right: boolean; bottom: boolean },
): ViewStyle {
  const { paddingVertical = 0, paddingHorizontal = 0 } = padding;
  const { paddingTop = paddingVertical, paddingBottom = paddingVertical } = padding;
  const { paddingLeft = paddingHorizontal, paddingRight = paddingHorizontal } = padding;
  const reach = {
    Top: paddingTop,
    Bottom: taken.bottom ? 0 : paddingBottom,
    Left: taken.left ? 0 : paddingLeft,
    Right: taken.right ? 0 : paddingRight,
  };
  const sides = Object.entries(reach);
  return Object.fromEntries(
    sides.flatMap(([side, points]) => [
      [`padding${side}`, points],
      [`margin${side}`, -points],
    ]),
  );
}
