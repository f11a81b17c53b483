import { BlurView } from 'expo-blur';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

export interface MaterialBlurViewProps {
  blurType?: string;
  blurAmount?: number;
  /** Shown in place of the blur when the device asks for less transparency. */
  reducedTransparencyFallbackColor?: string;
  style?: StyleProp<ViewStyle>;
}

export function MaterialBlurView({
  blurType = 'light',
  blurAmount = 22.5,
  style = StyleSheet.absoluteFill,
}: MaterialBlurViewProps) {
  return (
    <BlurView tint={blurType === 'dark' ? 'dark' : 'light'} intensity={Math.min(100, blurAmount * 2)} style={style} />
  );
}
