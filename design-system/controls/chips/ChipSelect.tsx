import type { IconToken } from '../../icons/icon-token';
import { ChipBase, type ChipProps } from './ChipBase';

export interface ChipSelectProps extends ChipProps {
  isSelected?: boolean;
  isDisabled?: boolean;
  leadingIcon?: IconToken;
  onPress?: () => void;
}

export function ChipSelect({
  isSelected = false,
  isDisabled = false,
  leadingIcon,
  onPress,
  accessibilityHint = '',
  ...chip
}: ChipSelectProps) {
  return (
    <ChipBase
      {...chip}
      accessibilityHint={accessibilityHint}
      treatment="solid"
      isSelected={isSelected}
      isDisabled={isDisabled}
      leadingIcon={leadingIcon && { token: leadingIcon, show: true }}
      onPress={isDisabled ? undefined : onPress}
    />
  );
}
