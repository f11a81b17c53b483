import type { StyleProp, ViewStyle } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { SwitchTrack } from '../selection/SwitchTrack';

export interface SwitchProps {
  value?: boolean;
  onValueChange?: (value: boolean) => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  color?: string;
  testID?: string;
}

export function Switch({ value = false, onValueChange, disabled, color, ...rest }: SwitchProps) {
  const theme = useZelkTheme();
  return (
    <SwitchTrack
      {...rest}
      isSelected={value}
      onPress={() => onValueChange?.(!value)}
      isDisabled={disabled}
      width={46}
      thumb={24}
      onColor={color ?? theme.contentPositive}
      offColor={theme.contentStateDisabled}
      thumbColor={theme.newTheme.color['element/background/surface']}
    />
  );
}
