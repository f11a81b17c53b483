import { useRef, useState } from 'react';
import { type HostInstance, View } from 'react-native';
import { ContextMenu } from '../menus/ContextMenu';
import type { MenuOption } from '../menus/MenuOptionItem';
import { ChipMenuCore, type ChipMenuCoreProps } from './ChipMenuCore';

export interface ChipMenuProps extends ChipMenuCoreProps {
  /** Without entries the chip only calls `onPress`, for choices that open elsewhere. */
  menuData?: MenuOption[];
  menuIsMultiSelect?: boolean;
  selectedIds?: readonly (string | number)[];
  onMenuSelect?: (id: string | number) => void;
}

export function ChipMenu({
  menuData,
  menuIsMultiSelect = false,
  selectedIds,
  onMenuSelect,
  onPress,
  ...chip
}: ChipMenuProps) {
  const anchor = useRef<HostInstance>(null);
  const [isOpen, setIsOpen] = useState(false);
  if (!menuData) return <ChipMenuCore {...chip} onPress={onPress} />;

  const open = () => {
    setIsOpen(true);
    onPress?.();
  };
  return (
    <View ref={anchor} collapsable={false} style={{ alignSelf: 'flex-start', maxWidth: '100%' }}>
      <ChipMenuCore {...chip} onPress={open} />
      <ContextMenu
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        anchor={anchor}
        options={menuData}
        selectedIds={selectedIds}
        onSelect={(id) => onMenuSelect?.(id)}
        isMultiSelect={menuIsMultiSelect}
        accessibilityLabel={chip.accessibilityLabel ?? chip.content}
      />
    </View>
  );
}
