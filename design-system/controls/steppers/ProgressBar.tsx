import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';

export interface ProgressBarProps {
  /** From 0 to 1; nothing done out of nothing counts as 0. */
  progress: number;
  color?: ColorToken;
  trackColor?: ColorToken;
  accessibilityLabel: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** How far something has come, such as the way to the next tier. */
export function ProgressBar({
  progress,
  color = 'visual/accent/accent-primary',
  trackColor = 'element/background/container-highest',
  accessibilityLabel,
  style,
  testID,
}: ProgressBarProps) {
  const colors = useZelkTheme().newTheme.color;
  const percent = Math.round(Math.min(1, Math.max(0, progress || 0)) * 100);
  return (
    <View
      accessible
      role="progressbar"
      aria-label={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      testID={testID}
      style={[styles.bar, { backgroundColor: colors[trackColor] }, style]}
    >
      <View style={[styles.bar, { width: `${percent}%`, height: '100%', backgroundColor: colors[color] }]} />
    </View>
  );
}

const styles = StyleSheet.create({ bar: { height: 6, borderRadius: 3, overflow: 'hidden' } });
