import type { ReactNode } from 'react';
import { type Role, StyleSheet, View } from 'react-native';
import { Icon } from '../../icons/Icon';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Checkbox } from '../selection/Checkbox';
import { Radio } from '../selection/Radio';
import { Toggle } from '../selection/Toggle';
import type { ToggleColor } from '../selection/toggle-metrics';
import { BesideLine } from '../text-entries/BesideLine';
import { ItemTarget } from './ItemTarget';
import { ItemValue, type ItemValueProps } from './ItemValue';

export interface ChoiceItemProps extends ItemValueProps {
  isSelected?: boolean;
  onChange?: () => void;
  role?: Role;
  testID?: string;
}

/** The mark inside an item only shows the choice: item and mark are one control with one press. */
function ChoiceItem({
  role,
  name,
  isSelected = false,
  onChange,
  testID,
  mark,
  markAt = 'start',
  gap = 'between-2xs',
  ...value
}: ChoiceItemProps & {
  role: Role;
  name: string;
  mark: ReactNode;
  markAt?: 'start' | 'end';
  gap?: 'between-2xs' | 'between-xs';
}) {
  const { space } = useZelkTheme().newTheme;
  return (
    <ItemTarget
      role={role}
      label={value.title || name}
      isChosen={isSelected}
      isDisabled={value.isDisabled}
      onPress={onChange}
      testID={testID}
    >
      <View style={[styles.row, { padding: space.padding['padding-xs'], gap: space.between[gap] }]}>
        {markAt === 'start' && <BesideLine lineHeight={26}>{mark}</BesideLine>}
        <ItemValue {...value} />
        {markAt === 'end' && <BesideLine lineHeight={26}>{mark}</BesideLine>}
      </View>
    </ItemTarget>
  );
}

export function ItemCheckbox({ role = 'checkbox', ...item }: ChoiceItemProps) {
  const { isSelected, isDisabled } = item;
  const mark = <Checkbox size="small" color="primary" isSelected={isSelected} isDisabled={isDisabled} removePadding />;
  return <ChoiceItem {...item} role={role} name="option" mark={mark} />;
}

export function ItemRadio({ role = 'radio', ...item }: ChoiceItemProps) {
  const { isSelected, isDisabled } = item;
  const mark = <Radio size="small" color="primary" isSelected={isSelected} isDisabled={isDisabled} removePadding />;
  return <ChoiceItem {...item} role={role} name="option" mark={mark} />;
}

export interface ItemSelectProps extends ChoiceItemProps {
  /** The side of the check that marks the chosen item. */
  pattern?: 'left' | 'right';
}

export function ItemSelect({ role = 'radio', pattern = 'right', ...item }: ItemSelectProps) {
  const mark = (
    <View style={styles.check}>
      {item.isSelected && <Icon token="check-bold" size="content-xs" color="element/foreground/content/on-surface" />}
    </View>
  );
  return (
    <ChoiceItem
      {...item}
      role={role}
      name="option"
      mark={mark}
      markAt={pattern === 'right' ? 'end' : 'start'}
      gap="between-xs"
    />
  );
}

export interface ItemToggleProps extends ChoiceItemProps {
  color?: ToggleColor;
  alignment?: 'left' | 'right';
}

export function ItemToggle({ role = 'switch', color = 'primary', alignment = 'left', ...item }: ItemToggleProps) {
  const { isSelected, isDisabled } = item;
  const mark = <Toggle size="small" color={color} isSelected={isSelected} isDisabled={isDisabled} />;
  return (
    <ChoiceItem
      {...item}
      role={role}
      name="toggle"
      mark={mark}
      markAt={alignment === 'right' ? 'end' : 'start'}
      gap="between-xs"
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', width: '100%' },
  check: { width: 16 },
});
