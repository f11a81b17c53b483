import { StyleSheet, View } from 'react-native';
import type { OptionSurfaceProps } from './OptionSurface';

/** Android has no material: its options are always filled. */
export function OptionSurface({ borderRadius, backgroundColor }: OptionSurfaceProps) {
  return <View style={[StyleSheet.absoluteFill, { borderRadius, backgroundColor }]} />;
}
