import { triggerHaptic } from '@platform/haptics';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Paragraph } from '../../typography/CoreTypography';
import { ListItem } from '../rows/ListItem';
import { CheckmarkIcon } from './CheckmarkIcon';
import { RadioButton } from './RadioButton';

export interface ZelkMenuItem {
  id?: string | number;
  icon?: ReactNode;
  disabled?: boolean;
  [field: string]: unknown;
}

export interface ZelkMenuProps<Item extends ZelkMenuItem> {
  actions: readonly Item[];
  selectedItem?: Item;
  setSelectedItem?: (item: Item) => void;
  selectedActionId?: string | number;
  onPressAction?: (text: string) => void;
  /** The field whose text `onPressAction` receives. */
  onPressKey?: keyof Item & string;
  /** The field that holds an item's label. */
  labelKey?: keyof Item & string;
  selectionIndicator?: 'radio' | 'checkmark';
}

/** A list of things to do or to choose from, as older screens show it. */
export default function ZelkMenu<Item extends ZelkMenuItem>({
  actions,
  selectedItem,
  setSelectedItem,
  selectedActionId,
  onPressAction,
  onPressKey,
  labelKey = 'title',
  selectionIndicator,
}: ZelkMenuProps<Item>) {
  const { contentPrimary, contentStateDisabled } = useZelkTheme();

  const isChosen = ({ id }: Item) =>
    (selectedItem !== undefined && String(selectedItem.id) === String(id)) ||
    (selectedActionId !== undefined && selectedActionId === id);

  const press = (item: Item) => {
    triggerHaptic('selection');
    setSelectedItem?.(item);
    const told = onPressKey && item[onPressKey];
    if (typeof told === 'string' || typeof told === 'number') onPressAction?.(String(told));
  };

  return actions.map((item, position) => {
    const isSelected = isChosen(item);
    return (
      <ListItem
        key={item.id ?? position}
        onPress={() => press(item)}
        disabled={item.disabled}
        bottomBorder={position < actions.length - 1}
        accessibilityRole={selectionIndicator ? 'radio' : 'button'}
        accessibilityChecked={selectionIndicator ? isSelected : undefined}
      >
        <View style={styles.content}>
          {item.icon && <View style={styles.icon}>{item.icon}</View>}
          <Paragraph.Medium style={{ color: item.disabled ? contentStateDisabled : contentPrimary }}>
            {String(item[labelKey] ?? '')}
          </Paragraph.Medium>
        </View>
        {selectionIndicator === 'radio' && <RadioButton isSelected={isSelected} size={10} />}
        {selectionIndicator === 'checkmark' && isSelected && (
          <CheckmarkIcon width={12} height={12} color={contentPrimary} />
        )}
      </ListItem>
    );
  });
}

export function ZelkMenuView({ style, ...view }: ViewProps) {
  const { backgroundPrimary } = useZelkTheme();
  return <View {...view} style={[styles.list, { backgroundColor: backgroundPrimary }, style]} />;
}

export function ZelkMenuLabel({ style, ...view }: ViewProps) {
  const { backgroundNeutral } = useZelkTheme();
  return <View {...view} style={[styles.label, { backgroundColor: backgroundNeutral }, style]} />;
}

const styles = StyleSheet.create({
  content: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  icon: { marginRight: 8, justifyContent: 'center' },
  list: { borderRadius: 8, overflow: 'hidden', paddingTop: 16 },
  label: { paddingVertical: 4, paddingHorizontal: 8, marginVertical: 0, marginHorizontal: 8, borderRadius: 4 },
});
