import type { Role } from 'react-native';
import type { IconToken } from '../../icons/icon-token';
import { ItemCheckbox, ItemRadio, ItemSelect } from './choice-items';
import { ItemAction } from './ItemAction';

/** One entry of a menu: something to do, or a value to choose. */
export interface MenuOption {
  id: string | number;
  label: string;
  variant?: 'action' | 'select-check' | 'select-checkbox' | 'select-radio';
  /** The side of the mark of a chosen entry. */
  pattern?: 'left' | 'right';
  leftIcon?: IconToken;
  rightIcon?: IconToken;
  isDisabled?: boolean;
}

interface MenuOptionItemProps {
  option: MenuOption;
  kind: 'menu' | 'listbox';
  isSelected: boolean;
  onPress: () => void;
}

const items = { 'select-check': ItemSelect, 'select-checkbox': ItemCheckbox, 'select-radio': ItemRadio };
const menuRoles = {
  'select-check': 'menuitemradio',
  'select-checkbox': 'menuitemcheckbox',
  'select-radio': 'menuitemradio',
};

export function MenuOptionItem({ option, kind, isSelected, onPress }: MenuOptionItemProps) {
  const { variant = 'action', label, leftIcon, rightIcon, isDisabled, pattern } = option;
  if (variant === 'action') {
    return (
      <ItemAction
        role="menuitem"
        content={label}
        leftIcon={leftIcon}
        rightIcon={rightIcon}
        isDisabled={isDisabled}
        onPress={onPress}
      />
    );
  }
  const Item = items[variant];
  return (
    <Item
      role={(kind === 'listbox' ? 'option' : menuRoles[variant]) as Role}
      title={label}
      isSelected={isSelected}
      isDisabled={isDisabled}
      onChange={onPress}
      {...(variant === 'select-check' && { pattern })}
    />
  );
}
