import type { ColorToken } from '@kit/theme/color-tokens';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { globalTheme } from '@kit/theme/theme-object';
import { StyleSheet, View, type ViewProps } from 'react-native';

export const SliderContainer = ({ style, ...props }: ViewProps) => <View {...props} style={[styles.row, style]} />;

interface TrackProps {
  /** Its part of the row, from 0 to 1. */
  fraction: number;
  color: ColorToken;
}

/** The part of the way that can't be used. */
export function SliderInactiveTrack({ fraction, color }: TrackProps) {
  const { newTheme } = useZelkTheme();
  return <View style={[styles.track, { flexGrow: fraction, backgroundColor: newTheme.color[color] }]} />;
}

/** A handle that can't be moved yet. */
export function SliderHandle() {
  const { backgroundPrimary, borderOpaque } = globalTheme.light;
  return <View style={[styles.handle, { backgroundColor: backgroundPrimary, borderColor: borderOpaque }]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, width: '100%', minHeight: 44 },
  track: { height: 8, flexBasis: 0, borderTopRightRadius: 4, borderBottomRightRadius: 4 },
  handle: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    boxShadow: '0 2px 6px rgba(20, 16, 8, 0.16)',
  },
});
