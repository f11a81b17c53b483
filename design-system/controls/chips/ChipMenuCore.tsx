import { ChipBase, type ChipProps } from './ChipBase';

export interface ChipMenuCoreProps extends ChipProps {
  /** Whether it narrows what is shown. Left out where a value is always chosen, such as a date. */
  isSelected?: boolean;
  onPress?: () => void;
}

/** Opens a choice; the caret says so. */
export function ChipMenuCore({ isSelected, onPress, accessibilityHint = '', ...chip }: ChipMenuCoreProps) {
  return (
    <ChipBase
      {...chip}
      accessibilityHint={accessibilityHint}
      treatment="outline"
      isSelected={isSelected}
      icon={{ token: 'caret-down-bold', show: true }}
      onPress={onPress}
    />
  );
}
