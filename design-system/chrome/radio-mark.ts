import type { ColorToken } from '../theme/color-tokens';
import type { SelectionScheme } from './checkbox-mark';

export function getContentColor(scheme: SelectionScheme, isSelected: boolean): ColorToken {
  return isSelected ? `action/foreground/content/${scheme}` : 'action/foreground/content/secondary';
}

const small = { outerWidth: 16, outerHeight: 16, innerWidth: 8, innerHeight: 8, innerTop: 4, innerLeft: 4 };
const regular = { outerWidth: 21, outerHeight: 20, innerWidth: 11, innerHeight: 12, innerTop: 4, innerLeft: 5 };

export const getSizeConfig = (size?: string) => (size === 'small' ? small : regular);
