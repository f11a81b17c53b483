import type { IconToken } from '../../icons/icon-token';
import { ChipBase, type ChipProps } from './ChipBase';

export interface ChipAssistProps extends ChipProps {
  leadingIcon?: IconToken;
  onPress?: () => void;
}

/** Offers a step; it is never chosen. */
export function ChipAssist({ leadingIcon, onPress, accessibilityHint = '', ...chip }: ChipAssistProps) {
  return (
    <ChipBase
      {...chip}
      accessibilityHint={accessibilityHint}
      treatment="solid"
      isSelected={undefined}
      leadingIcon={leadingIcon && { token: leadingIcon, show: true }}
      onPress={onPress}
    />
  );
}
