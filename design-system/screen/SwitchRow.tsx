import { Toggle } from '../controls/selection/Toggle';
import { ItemRow, type ItemRowProps } from './rows';

interface SwitchRowProps extends Omit<ItemRowProps, 'trailing' | 'onPress'> {
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

/** A row with a switch. It has its own file because `Toggle` loads the gesture and animation libraries. */
export function SwitchRow({ isOn, onChange, isDisabled, ...row }: SwitchRowProps) {
  return (
    <ItemRow
      {...row}
      trailing={
        <Toggle
          isSelected={isOn}
          isDisabled={isDisabled}
          onPress={() => onChange(!isOn)}
          accessibilityLabel={row.title}
        />
      }
    />
  );
}
