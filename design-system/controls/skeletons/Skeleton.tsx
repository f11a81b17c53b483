import { LinearGradient } from 'expo-linear-gradient';
import { type DimensionValue, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { EndlessView, endlessFrames, endlessPace } from '../../motion/endless-motion';
import { useReducedMotion } from '../../motion/reduced-motion';
import { useZelkTheme } from '../../theme/ThemeProvider';

export interface SkeletonProps {
  width?: DimensionValue;
  height?: number;
  borderRadius?: number;
  /** One color, or the block's color around another that passes over it. */
  colors?: readonly string[];
  duration?: number;
  /** False: the bright band does not pass over the block. */
  enableTranslate?: boolean;
  /** True: the block does not fade in and out. */
  disableFade?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

const sweep = endlessFrames({
  from: { transform: [{ translateX: '-100%' }] },
  to: { transform: [{ translateX: '100%' }] },
});
const breathe = endlessFrames({ '0%': { opacity: 1 }, '50%': { opacity: 0.55 }, '100%': { opacity: 1 } });

/** The shape of what is still loading. It is not announced: the screen says that it loads. */
export function Skeleton({
  width = '100%',
  height = 16,
  borderRadius = 8,
  colors,
  duration = 1500,
  enableTranslate = true,
  disableFade = false,
  style,
  testID,
}: SkeletonProps) {
  const { color } = useZelkTheme().newTheme;
  const still = useReducedMotion();
  const base = colors?.[0] ?? color['element/background/container-high'];
  const band =
    colors?.find((other) => other !== base) ?? (colors ? undefined : color['element/background/container-low']);
  const sweeps = enableTranslate && !still && band !== undefined;
  const fades = !sweeps && !disableFade && !still;

  return (
    <EndlessView
      testID={testID}
      aria-hidden
      style={[
        styles.block,
        { width, height, borderRadius, backgroundColor: base },
        fades && [breathe, endlessPace({ duration, timing: 'ease-in-out' })],
        style,
      ]}
    >
      {sweeps && (
        <EndlessView style={[StyleSheet.absoluteFill, sweep, endlessPace({ duration, timing: 'linear' })]}>
          <LinearGradient
            colors={[base, band, base]}
            start={{ x: 0, y: 0.5 }}
            end={{ x: 1, y: 0.5 }}
            style={StyleSheet.absoluteFill}
          />
        </EndlessView>
      )}
    </EndlessView>
  );
}

const styles = StyleSheet.create({ block: { overflow: 'hidden' } });
