import type { ViewStyle } from 'react-native';
import type { ZelkTheme } from '../../theme/theme-object';
import type { BetweenToken, PaddingToken, RadiusToken } from '../../tokens/sizes';

export type CardLayout = 'dense' | 'balanced' | 'spacious';

interface Spacing {
  horizontal: PaddingToken;
  vertical: PaddingToken;
}

interface Corners {
  top: RadiusToken;
  bottom: RadiusToken;
}

export const SIMPLE_LAYOUT_CONFIG: Record<CardLayout, Spacing & { gap: BetweenToken }> = {
  dense: { horizontal: 'padding-3xl', vertical: 'padding-3xl', gap: 'between-xl' },
  balanced: { horizontal: 'padding-5xl', vertical: 'padding-5xl', gap: 'between-md' },
  spacious: { horizontal: 'padding-6xl', vertical: 'padding-6xl', gap: 'between-xl' },
};

export const CUTOUT_LAYOUT_CONFIG: Record<CardLayout, Spacing> = {
  dense: { horizontal: 'padding-3xl', vertical: 'padding-3xl' },
  balanced: { horizontal: 'padding-5xl', vertical: 'padding-5xl' },
  spacious: { horizontal: 'padding-6xl', vertical: 'padding-6xl' },
};

/** A card and its cutout meet with small corners, so that the pair reads as one shape. */
export const CARD_WITH_CUTOUT_RADIUS_CONFIG: Record<CardLayout, Corners> = {
  dense: { top: 'radius-2xl', bottom: 'radius-xs' },
  balanced: { top: 'radius-lg', bottom: 'radius-xs' },
  spacious: { top: 'radius-2xl', bottom: 'radius-xs' },
};

export const CUTOUT_RADIUS_CONFIG: Record<CardLayout, Corners> = {
  dense: { top: 'radius-xs', bottom: 'radius-2xl' },
  balanced: { top: 'radius-xs', bottom: 'radius-lg' },
  spacious: { top: 'radius-xs', bottom: 'radius-2xl' },
};

export function cornerStyle({ top, bottom }: Corners, { newTheme }: ZelkTheme): ViewStyle {
  const { radius } = newTheme;
  return {
    borderTopLeftRadius: radius[top],
    borderTopRightRadius: radius[top],
    borderBottomLeftRadius: radius[bottom],
    borderBottomRightRadius: radius[bottom],
  };
}

export function paddingStyle({ horizontal, vertical }: Spacing, { newTheme }: ZelkTheme): ViewStyle {
  const { padding } = newTheme.space;
  return { paddingHorizontal: padding[horizontal], paddingVertical: padding[vertical] };
}
