import { StyleSheet, View } from 'react-native';
import type { MaterialBlurViewProps } from './MaterialBlurView';

/** Blurring is too slow there; the tint above it does the work alone. */
export const MaterialBlurView = ({ style = StyleSheet.absoluteFill }: MaterialBlurViewProps) => <View style={style} />;
