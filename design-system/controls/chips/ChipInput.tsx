import { ChipBase, type ChipProps } from './ChipBase';

export interface ChipInputProps extends ChipProps {
  isSelected?: boolean;
  onPress?: () => void;
}

/** A short value: once entered it can only be taken out again, by its cross. */
export function ChipInput({ isSelected = false, onPress, accessibilityHint = '', ...chip }: ChipInputProps) {
  return (
    <ChipBase
      {...chip}
      accessibilityHint={accessibilityHint}
      treatment="solid"
      isSelected={isSelected}
      actionIcon={isSelected ? { token: 'x-bold', show: true, onPress } : undefined}
      onPress={isSelected ? undefined : onPress}
    />
  );
}
