import { ChipBase, type ChipProps } from './ChipBase';

export interface ChipMenuCoreProps extends ChipProps {
  isSelected?: boolean;
  onPress?: () => void;
}

/** Opens a choice; the caret says so. */
export function ChipMenuCore({ isSelected = false, onPress, accessibilityHint = '', ...chip }: ChipMenuCoreProps) {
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
