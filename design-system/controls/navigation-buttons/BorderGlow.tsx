import { StyleSheet, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useZelkTheme } from '../../theme/ThemeProvider';

const breathing = {
  animationName: { '0%': { opacity: 0.15 }, '50%': { opacity: 0.9 }, '100%': { opacity: 0.15 } },
  animationDuration: 2400,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as unknown as ViewStyle;

/** A rim that breathes in the context's color while the concierge has something to say. */
export function BorderGlow() {
  const accent = useZelkTheme().newTheme.color['visual/accent/accent-primary'];
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, styles.rim, { borderColor: accent, boxShadow: `0 0 12px ${accent}` }, breathing]}
    />
  );
}

const styles = StyleSheet.create({ rim: { borderWidth: 1.5, borderRadius: 999, pointerEvents: 'none' } });
