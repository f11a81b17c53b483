import type { DimensionValue, StyleProp, ViewStyle } from 'react-native';

export interface AddToMobileWalletProps {
  onPress?: () => void;
  disabled?: boolean;
  height?: number;
  width?: DimensionValue;
  resizeMode?: 'cover' | 'contain';
  style?: StyleProp<ViewStyle>;
}
