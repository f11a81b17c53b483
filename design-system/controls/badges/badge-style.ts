import type { ViewStyle } from 'react-native';
import { hexToRGBA } from '../../shadows/shadow-text';
import type { ColorToken } from '../../theme/color-tokens';
import type { ZelkTheme } from '../../theme/theme-object';
import type { IconSizeToken, PaddingToken, RadiusToken } from '../../tokens/sizes';

export type BadgeColor = 'primary' | 'secondary' | 'context' | 'success' | 'error' | 'warning' | 'status';
export type BadgeTreatment = 'fill' | 'outline';
export type BadgeSize = 'XS' | 'small' | 'medium';
export type BadgeShape = 'rounded' | 'standard';

type Fill = { background: ColorToken; content: ColorToken };

/** A tinted badge is quiet enough to stand in every row of a list. */
const tinted: Record<BadgeColor, Fill> = {
  primary: { background: 'action/background/primary', content: 'action/foreground/content/on-primary' },
  secondary: { background: 'action/background/secondary', content: 'action/foreground/content/on-secondary' },
  context: {
    background: 'action/background/context-container',
    content: 'action/foreground/content/on-context-container',
  },
  success: {
    background: 'validation/background/success-container',
    content: 'validation/foreground/content/on-success-container',
  },
  error: {
    background: 'validation/background/error-container',
    content: 'validation/foreground/content/on-error-container',
  },
  warning: {
    background: 'validation/background/warning-container',
    content: 'validation/foreground/content/on-warning-container',
  },
  status: {
    background: 'action/background/status-container',
    content: 'action/foreground/content/on-status-container',
  },
};

/** Without tint a badge takes the full color. What the full colors lack a content color for, the surface gives. */
const full: Partial<Record<BadgeColor, ColorToken>> = {
  context: 'action/background/context',
  success: 'validation/background/success',
  error: 'validation/background/error',
  warning: 'validation/foreground/content/warning',
  status: 'element/foreground/content/on-surface-status',
};

const outlined: Record<BadgeColor, { border: ColorToken; content: ColorToken }> = {
  primary: {
    border: 'action/foreground/contour/outline-primary',
    content: 'element/foreground/content/on-surface',
  },
  secondary: {
    border: 'action/foreground/contour/outline-secondary',
    content: 'element/foreground/content/on-surface-alternate',
  },
  context: { border: 'action/foreground/contour/outline-context', content: 'action/foreground/content/context' },
  success: { border: 'validation/background/success', content: 'validation/foreground/content/success' },
  error: { border: 'validation/foreground/contour/outline-error', content: 'validation/foreground/content/error' },
  warning: { border: 'validation/foreground/content/warning', content: 'validation/foreground/content/warning' },
  status: {
    border: 'action/foreground/contour/outline-status',
    content: 'element/foreground/content/on-surface-status',
  },
};

export const shapeMapping: Record<BadgeShape, RadiusToken> = { rounded: 'radius-lg', standard: 'radius-2xs' };

type BadgeMetrics = { paddingVertical: PaddingToken; paddingHorizontal: PaddingToken; iconSize: IconSizeToken };

export const sizeMapping: Record<BadgeSize, BadgeMetrics> = {
  XS: { paddingVertical: 'padding-2xs', paddingHorizontal: 'padding-xs', iconSize: 'content-2xs' },
  small: { paddingVertical: 'padding-2xs', paddingHorizontal: 'padding-sm', iconSize: 'content-2xs-h' },
  medium: { paddingVertical: 'padding-xs-h', paddingHorizontal: 'padding-md', iconSize: 'content-2xs-h' },
};

export const contentPaddingHorizontal: Record<BadgeSize, PaddingToken> = {
  XS: 'padding-2xs',
  small: 'padding-2xs',
  medium: 'padding-xs',
};

export function getBackgroundColor(theme: ZelkTheme, color: BadgeColor, treatment: BadgeTreatment, hasTint: boolean) {
  if (treatment === 'outline') return 'transparent';
  return theme.newTheme.color[(hasTint ? undefined : full[color]) ?? tinted[color].background];
}

export const getBorderColor = (color: BadgeColor, _treatment: BadgeTreatment) => outlined[color].border;

export function getContentColor(color: BadgeColor, treatment: BadgeTreatment, hasTint = true): ColorToken {
  if (treatment === 'outline') return outlined[color].content;
  if (!hasTint && full[color]) return 'element/background/surface';
  return tinted[color].content;
}

const BORDER_OPACITY = 0.5;

export function useBadgeStyle(
  theme: ZelkTheme,
  color: BadgeColor = 'primary',
  treatment: BadgeTreatment = 'fill',
  size: BadgeSize = 'medium',
  shape: BadgeShape = 'rounded',
  hasTint = true,
) {
  const { space, radius, stroke, color: colors } = theme.newTheme;
  const metrics = sizeMapping[size];
  const surface = {
    backgroundColor: getBackgroundColor(theme, color, treatment, hasTint),
    borderRadius: radius[shapeMapping[shape]],
    /** Filled badges have a border too, so that both treatments of a size are equally large. */
    borderWidth: stroke['stroke-sm'],
    borderColor:
      treatment === 'fill' ? 'transparent' : hexToRGBA(colors[getBorderColor(color, treatment)], BORDER_OPACITY),
  };
  const containerStyle: ViewStyle = {
    ...surface,
    paddingVertical: space.padding[metrics.paddingVertical],
    paddingHorizontal: space.padding[metrics.paddingHorizontal],
    alignSelf: 'flex-start',
  };

  return {
    ...surface,
    containerStyle,
    contentColor: getContentColor(color, treatment, hasTint),
    contentPaddingHorizontal: space.padding[contentPaddingHorizontal[size]],
    iconSize: metrics.iconSize,
    paddingVertical: metrics.paddingVertical,
    paddingHorizontal: metrics.paddingHorizontal,
  };
}
