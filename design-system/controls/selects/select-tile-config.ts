import type { ColorToken } from '../../theme/color-tokens';

export type SelectTileVariant = 'elevated' | 'surface' | 'elevated-image';

export interface SelectTileConfig {
  background: ColorToken;
  foreground: ColorToken;
  /** A layer over the tile's picture that keeps its text readable. */
  scrim?: ColorToken;
  showIndicator: boolean;
}

export function getSelectTileConfig(variant: SelectTileVariant, isSelected: boolean): SelectTileConfig {
  if (variant === 'surface') {
    const role = isSelected ? 'primary' : 'secondary';
    return {
      background: `action/background/${role}`,
      foreground: `action/foreground/content/on-${role}`,
      showIndicator: false,
    };
  }
  if (variant === 'elevated-image') {
    return {
      background: 'element/background/inverse/inverse-container',
      foreground: 'visual/fixed/neutral/neutral-fixed-bright',
      scrim: `visual/background/scrim/scrim-black-alpha/scrim-black-${isSelected ? 800 : 400}`,
      showIndicator: isSelected,
    };
  }
  return {
    background: 'element/background/card',
    foreground: isSelected
      ? 'element/foreground/content/on-surface'
      : 'element/foreground/content/on-surface-alternate',
    showIndicator: isSelected,
  };
}
