import type { ColorToken } from '../theme/color-tokens';
import type { ZelkTheme } from '../theme/theme-object';
import type { RadiusToken } from '../tokens/sizes';
import { applyOpacity, parseColor, rgba } from './color-value';
import {
  buttonColorMapping,
  type ControlColor,
  type ControlTreatment,
  chromeStateOpacityAlphaTokens,
  DISABLED_CONTENT_OPACITY,
  isFixedColor,
} from './control-colors';

export * from './control-colors';
export { applyOpacity };

export const ButtonType = {
  Icon: 'icon',
  Standard: 'standard',
  Link: 'link',
  ChipSelection: 'chip-selection',
  ChipStructure: 'chip-structure',
  Radio: 'radio',
  Checkbox: 'checkbox',
  NavRail: 'nav-rail',
  Profile: 'profile',
  NavMenu: 'nav-menu',
  Navigation: 'navigation',
  Cutout: 'cutout',
  ButtonToggle: 'button-toggle',
  Card: 'card',
} as const;
export type ButtonType = (typeof ButtonType)[keyof typeof ButtonType];

export type ControlSize = 'XS' | 'small' | 'medium' | 'large';

const round = 'radius-max';
const growing = { XS: 'radius-3xs', small: 'radius-2xs', medium: 'radius-xs', large: 'radius-sm' } as const;

/** The first size of a kind also serves the sizes that it doesn't list. */
const radii: Record<ButtonType, Partial<Record<ControlSize, RadiusToken | 0>>> = {
  icon: { XS: round, small: round, medium: round, large: round },
  standard: { XS: round, small: round, medium: round, large: round },
  link: growing,
  'chip-selection': { small: round, medium: round },
  'chip-structure': { small: round },
  radio: { XS: round, small: round, medium: round },
  checkbox: { medium: round, small: round },
  'nav-rail': { small: 'radius-3xs' },
  profile: { small: round },
  'nav-menu': { small: 'radius-2xs', medium: 'radius-2xs', large: 'radius-2xs' },
  navigation: { small: round },
  cutout: { medium: 0 },
  'button-toggle': { XS: round, small: round, medium: round, large: round },
  card: growing,
};

export function getButtonBorderRadius(kind: ButtonType, size: ControlSize, theme: ZelkTheme): number {
  const token = radii[kind][size] ?? Object.values(radii[kind])[0];
  return token ? theme.newTheme.radius[token] : 0;
}

const outlined = new Set<ButtonType>(['standard', 'icon', 'link', 'navigation', 'button-toggle', 'card']);

const colorsOf = (color?: ControlColor) => buttonColorMapping[color ?? 'primary'] ?? buttonColorMapping.primary;
const stateOpacity = (theme: ZelkTheme) => theme.newTheme.alpha[chromeStateOpacityAlphaTokens.harmony];

function materialIconBorder(theme: ZelkTheme, treatment: ControlTreatment, showsDisabled: boolean): string {
  const { solidBorder, outlineBorder, onBase, disabled } = buttonColorMapping.material;
  if (treatment !== 'solid' && treatment !== 'outline') return 'transparent';
  if (showsDisabled) return theme.newTheme.color[disabled];
  const border = treatment === 'solid' ? solidBorder : (outlineBorder ?? onBase);
  return border ? theme.newTheme.color[border] : 'transparent';
}

function chipBorder(isDisabled: boolean, isSelected: boolean): ColorToken {
  if (isDisabled) return 'element/foreground/contour/outline-alternate';
  return isSelected ? 'element/foreground/content/on-surface' : 'element/background/container-highest';
}

export function getBorderColor(
  theme: ZelkTheme,
  kind: ButtonType,
  keepsEnabledBorder: boolean,
  isDisabled: boolean,
  isSelected: boolean,
  color: ControlColor = 'primary',
  treatment: ControlTreatment = 'solid',
): string {
  const tokens = theme.newTheme.color;
  const showsDisabled = isDisabled && !keepsEnabledBorder;
  if (color === 'material' && (kind === 'icon' || kind === 'button-toggle')) {
    return materialIconBorder(theme, treatment, showsDisabled);
  }
  if (treatment === 'outline' && outlined.has(kind)) {
    const { onBase, disabled } = colorsOf(color);
    if (!showsDisabled) return tokens[onBase];
    return isFixedColor(color) ? applyOpacity(tokens[disabled], stateOpacity(theme)) : tokens[disabled];
  }
  if (kind === 'chip-selection') return tokens[chipBorder(isDisabled, isSelected)];
  if (kind === 'chip-structure' && treatment === 'outline') {
    if (isSelected && isDisabled) return tokens['visual/background/scrim/scrim-harmony-alpha/scrim-harmony-0'];
    if (isSelected) return tokens['action/foreground/content/primary'];
    const border = tokens['action/foreground/content/secondary'];
    return isDisabled ? applyOpacity(border, DISABLED_CONTENT_OPACITY) : border;
  }
  return 'transparent';
}

export function getBackgroundColor(
  theme: ZelkTheme,
  kind: ButtonType,
  isDisabled: boolean,
  isSelected: boolean,
  color: ControlColor = 'primary',
  treatment: ControlTreatment = 'solid',
): string {
  const tokens = theme.newTheme.color;
  const faded = (background: string) => (isDisabled ? applyOpacity(background, stateOpacity(theme)) : background);
  if (kind === 'nav-menu') {
    return faded(tokens[isSelected ? 'action/background/primary-container' : 'element/background/surface']);
  }
  if (kind === 'chip-structure') {
    if (isSelected) return faded(tokens['action/background/primary']);
    return treatment === 'solid' ? tokens['action/background/secondary'] : 'transparent';
  }
  if (treatment === 'solid') {
    const { base, disabled } = colorsOf(color);
    if (!isDisabled) return base === 'transparent' ? base : tokens[base];
    return isFixedColor(color) ? applyOpacity(tokens[disabled], 0.36) : tokens[disabled];
  }
  const isChosenChip = kind === 'chip-selection' && isSelected && isDisabled;
  return isChosenChip ? faded(tokens['element/background/container-highest']) : 'transparent';
}

const PRESS_SHIFT = 0.09;

/** The color of a surface while it is held: a dark one lightens, a light one darkens. */
export function getPressedColor(color: string, theme?: ZelkTheme, strength = 1): string {
  const parts = parseColor(color);
  if (!parts) return color;
  if (parts.alpha === 0) {
    // Middle gray shows on light and dark alike when the theme is not at hand.
    const layer = theme?.newTheme.color['visual/background/scrim-contrast'] ?? '#808080';
    return applyOpacity(layer, (theme ? 0.07 : 0.14) * strength);
  }
  const brightness = (parts.red * 0.3 + parts.green * 0.59 + parts.blue * 0.11) / 255;
  const shift = PRESS_SHIFT * strength * (brightness < 0.5 ? 1.6 : 0.7);
  const towards = brightness < 0.5 ? 255 : 0;
  const mix = (part: number) => Math.round(part + (towards - part) * shift);
  return rgba({ red: mix(parts.red), green: mix(parts.green), blue: mix(parts.blue), alpha: parts.alpha });
}
