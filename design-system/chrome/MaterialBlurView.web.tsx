import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { MaterialBlurViewProps } from './MaterialBlurView';

export function MaterialBlurView({ blurAmount = 22.5, style = StyleSheet.absoluteFill }: MaterialBlurViewProps) {
  const blur = { backdropFilter: `blur(${blurAmount / 2}px)` } as ViewStyle;
  return <View style={[blur, style]} />;
}
