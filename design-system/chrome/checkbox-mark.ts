import type { ColorToken } from '../theme/color-tokens';
import type { ContentToken } from '../tokens/sizes';

export type SelectionScheme = 'primary' | 'context';

export function getContentColor(scheme: SelectionScheme, isSelected: boolean): ColorToken {
  return isSelected ? `action/foreground/content/${scheme}` : 'element/foreground/content/on-surface-alternate';
}

export function getSizeConfig(size?: string): { dimension: ContentToken; iconSize: ContentToken } {
  if (size === 'small') return { dimension: 'content-xs', iconSize: 'content-2xs' };
  return { dimension: 'content-sm', iconSize: 'content-xs' };
}
