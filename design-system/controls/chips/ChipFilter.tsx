import { ChipBase, type ChipProps } from './ChipBase';

export interface ChipFilterProps extends ChipProps {
  isSelected?: boolean;
  isDisabled?: boolean;
  /** Offers a cross to drop the filter while it is on. */
  hasX?: boolean;
  onPress?: () => void;
  onDismiss?: () => void;
}

export function ChipFilter({
  isSelected = false,
  isDisabled = false,
  hasX = false,
  onPress,
  onDismiss,
  accessibilityHint = '',
  ...chip
}: ChipFilterProps) {
  const canDismiss = hasX && isSelected;
  return (
    <ChipBase
      {...chip}
      accessibilityHint={accessibilityHint}
      treatment="outline"
      isSelected={isSelected}
      isDisabled={isDisabled}
      actionIcon={
        canDismiss
          ? { token: 'x-bold', show: true, accessibilityLabel: 'Remove filter', onPress: () => onDismiss?.() }
          : undefined
      }
      onPress={canDismiss ? undefined : onPress}
      onContentPress={canDismiss ? onPress : undefined}
    />
  );
}
