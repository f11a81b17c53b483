import { useRef, useState } from 'react';
import { type HostInstance, StyleSheet } from 'react-native';
import { ButtonType } from '../../chrome/chrome-rules';
import { Icon } from '../../icons/Icon';
import { Label } from '../../typography/families';
import { ContextMenu } from '../menus/ContextMenu';
import type { MenuOption } from '../menus/MenuOptionItem';
import type { NavigationButtonProps } from './ButtonNavigation';
import { NavigationSurface } from './NavigationSurface';

export interface ButtonNavigationMenuProps extends NavigationButtonProps {
  content?: string;
  treatment?: 'floating' | 'surface';
  menuData?: MenuOption[];
  onMenuSelect?: (id: string | number) => void;
}

export function ButtonNavigationMenu({
  icon,
  content,
  treatment = 'floating',
  menuData = [],
  onMenuSelect,
  onPress,
  accessibilityLabel = content,
  ...button
}: ButtonNavigationMenuProps) {
  const anchor = useRef<HostInstance>(null);
  const [isOpen, setIsOpen] = useState(false);
  const open = () => {
    setIsOpen(menuData.length > 0);
    onPress?.();
  };
  return (
    <>
      <NavigationSurface
        {...button}
        ref={anchor}
        buttonType={ButtonType.NavMenu}
        isFloating={treatment === 'floating'}
        isExpanded={isOpen}
        accessibilityLabel={accessibilityLabel}
        onPress={open}
        style={styles.button}
      >
        <Icon token={icon} size="content-sm" />
        {content && <Label.Md weight="emphasis">{content}</Label.Md>}
        <Icon token="caret-down-bold" size="content-2xs" color="element/foreground/content/on-surface-alternate" />
      </NavigationSurface>
      <ContextMenu
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        anchor={anchor}
        options={menuData}
        onSelect={(id) => onMenuSelect?.(id)}
        accessibilityLabel={accessibilityLabel}
      />
    </>
  );
}

const styles = StyleSheet.create({ button: { paddingHorizontal: 16, justifyContent: 'center' } });
