import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ChromeMaterial } from './ChromeMaterial';

/** Content on frosted glass, for a badge over a picture. */
export function CoreBlurView({ children, style }: { children?: ReactNode; style?: StyleProp<ViewStyle> }) {
  return (
    <View style={[styles.glass, style]}>
      <ChromeMaterial thickness="thick" style={{ borderRadius: StyleSheet.flatten(style)?.borderRadius }} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ glass: { overflow: 'hidden' } });
