import { Toggle } from '../controls/selection/Toggle';
import { ItemRow, type ItemRowProps } from './rows';

interface SwitchRowProps extends Omit<ItemRowProps, 'trailing' | 'onPress' | 'isPressOfTrailing'> {
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

/** A row with a switch. It has its own file because `Toggle` loads the gesture and animation libraries. */
export function SwitchRow({ isOn, onChange, isDisabled, ...row }: SwitchRowProps) {
  const flip = () => onChange(!isOn);
  return (
    <ItemRow
      {...row}
      onPress={isDisabled ? undefined : flip}
      isPressOfTrailing
      trailing={<Toggle isSelected={isOn} isDisabled={isDisabled} onPress={flip} accessibilityLabel={row.title} />}
    />
  );
}
