import type { ColorToken } from '../theme/color-tokens';
import type { AlphaToken } from '../tokens/alpha';

export type ControlColor =
  | 'primary'
  | 'secondary'
  | 'contrast'
  | 'context'
  | 'destructive'
  | 'harmony'
  | 'material'
  | 'fixed-black'
  | 'fixed-white';

export type ControlTreatment = 'solid' | 'outline' | 'ghost';

export interface ControlColors {
  base: ColorToken | 'transparent';
  /** The outline of a control without a fill. */
  onBase: ColorToken;
  disabled: ColorToken;
  /** Text and icons: on the fill, and on the page when there is none. */
  content: { filled: ColorToken; plain: ColorToken };
  solidBorder?: ColorToken;
  outlineBorder?: ColorToken;
}

const disabled = 'element/background/container-high';

export const buttonColorMapping: Record<ControlColor, ControlColors> = {
  primary: {
    base: 'action/background/primary',
    onBase: 'action/foreground/contour/outline-primary',
    disabled,
    content: { filled: 'action/foreground/content/on-primary', plain: 'action/foreground/content/primary' },
  },
  secondary: {
    base: 'action/background/secondary',
    onBase: 'action/foreground/contour/outline-secondary',
    disabled,
    content: { filled: 'action/foreground/content/on-secondary', plain: 'element/foreground/content/on-surface' },
  },
  contrast: {
    base: 'element/background/inverse/inverse-surface',
    onBase: 'action/foreground/contour/outline-primary',
    disabled,
    content: {
      filled: 'element/foreground/content/inverse/inverse-on-surface',
      plain: 'element/foreground/content/on-surface',
    },
  },
  context: {
    base: 'action/background/context',
    onBase: 'action/foreground/contour/outline-context',
    disabled,
    content: { filled: 'action/foreground/content/on-context', plain: 'action/foreground/content/context' },
  },
  destructive: {
    base: 'validation/background/error',
    onBase: 'validation/foreground/contour/outline-error',
    disabled,
    // The primary content is white in light mode and ink in dark mode: what the error fill needs as well.
    content: { filled: 'action/foreground/content/on-primary', plain: 'validation/foreground/content/error' },
  },
  harmony: {
    base: 'element/background/container',
    onBase: 'element/foreground/contour/outline-alternate',
    disabled,
    content: { filled: 'element/foreground/content/on-surface', plain: 'element/foreground/content/on-surface' },
  },
  material: {
    base: 'visual/background/material/overlay/thick',
    onBase: 'element/foreground/contour/outline-alternate',
    disabled,
    content: { filled: 'element/foreground/content/on-surface', plain: 'element/foreground/content/on-surface' },
  },
  'fixed-black': {
    base: 'action/fixed/primary-fixed-dim',
    onBase: 'action/fixed/primary-fixed-dim',
    disabled: 'action/fixed/primary-fixed-dim',
    content: { filled: 'visual/fixed/neutral/neutral-fixed-white', plain: 'action/fixed/primary-fixed-dim' },
  },
  'fixed-white': {
    base: 'visual/fixed/neutral/neutral-fixed-white',
    onBase: 'visual/fixed/neutral/neutral-fixed-white',
    disabled: 'visual/fixed/neutral/neutral-fixed-white',
    content: { filled: 'action/fixed/primary-fixed-dim', plain: 'visual/fixed/neutral/neutral-fixed-white' },
  },
};

export const chromeStateOpacityAlphaTokens = {
  harmony: 'mode/effects/alpha/harmony/harmony-400',
} as const satisfies Record<string, AlphaToken>;

export const DISABLED_CONTENT_OPACITY = 0.4;

export const isFixedColor = (color: ControlColor) => color === 'fixed-black' || color === 'fixed-white';

/** The color token of a control's text or icon. */
export function getContentColor(
  color: ControlColor = 'primary',
  treatment: ControlTreatment = 'solid',
  isDisabled = false,
): ColorToken {
  const { content } = buttonColorMapping[color] ?? buttonColorMapping.primary;
  // Over pictures the color must hold; the control fades instead.
  if (isDisabled && !isFixedColor(color)) return 'element/foreground/content/on-surface-alternate';
  return treatment === 'solid' ? content.filled : content.plain;
}
