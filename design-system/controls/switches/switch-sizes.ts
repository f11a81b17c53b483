import type { IconSizeToken } from '../../tokens/sizes';
import { Label } from '../../typography/families';

export const BUTTON_SWITCH_OPTION_BASE_WIDTH_MD = 52;
export const BUTTON_SWITCH_OPTION_BASE_WIDTH_SM = 44;
export const BUTTON_SWITCH_OPTION_MENU_WIDTH_MD = 72;
export const BUTTON_SWITCH_OPTION_MENU_WIDTH_SM = 60;

type SwitchSize = {
  height: number;
  baseWidth: number;
  menuWidth: number;
  horizontal: number;
  icon: IconSizeToken;
  Text: typeof Label.Md;
};

const md: SwitchSize = {
  height: 44,
  baseWidth: BUTTON_SWITCH_OPTION_BASE_WIDTH_MD,
  menuWidth: BUTTON_SWITCH_OPTION_MENU_WIDTH_MD,
  horizontal: 14,
  icon: 'content-sm',
  Text: Label.Md,
};

const sm: SwitchSize = {
  height: 36,
  baseWidth: BUTTON_SWITCH_OPTION_BASE_WIDTH_SM,
  menuWidth: BUTTON_SWITCH_OPTION_MENU_WIDTH_SM,
  horizontal: 12,
  icon: 'content-xs-h',
  Text: Label.Sm,
};

export const switchSize = (size: string) => (size === 'md' ? md : sm);

export interface OptionWidthInput {
  size: string;
  label?: string;
  hasMenu?: boolean;
  isChosen: boolean;
  isUnselected?: boolean;
}

/** An option with a label is as wide as its content, which is no number. */
export function getOptionWidth({ size, label, hasMenu, isChosen, isUnselected }: OptionWidthInput) {
  if (label) return undefined;
  const { baseWidth, menuWidth } = switchSize(size);
  return hasMenu && isChosen && !isUnselected ? menuWidth : baseWidth;
}

export function getButtonSwitchOpacityForPressState(isDisabled: boolean, isPressed: boolean, isHovered: boolean) {
  if (isDisabled) return 0.38;
  if (isPressed) return 0.6;
  return isHovered ? 0.85 : 1;
}
