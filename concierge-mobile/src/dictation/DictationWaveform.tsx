import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useFrameCallback,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

const BAR_INDICES = Array.from({ length: 21 }, (_, index) => index);
const PEAK = 10;
const MIN_BAR_HEIGHT = 4;
const HEIGHT_SNAP = 2;
const ANIM_DURATION = 90;
const COLOR_THRESHOLD = 0.25;
const SMOOTHING = 0.3;
const TIMING = { duration: ANIM_DURATION, easing: Easing.out(Easing.cubic) };

interface BarProps {
  index: number;
  maxHeight: number;
  amplitude: SharedValue<number>;
  activeColor: string;
  idleColor: string;
}

export function WaveformBar({ index, maxHeight, amplitude, activeColor, idleColor }: BarProps) {
  const weight = Math.cos((Math.abs(index - PEAK) / PEAK) * (Math.PI / 2.5));
  const target = useDerivedValue(() => {
    const height = amplitude.get() * weight * (maxHeight - MIN_BAR_HEIGHT);
    return Math.max(MIN_BAR_HEIGHT, Math.round(height / HEIGHT_SNAP) * HEIGHT_SNAP);
  });
  const bar = useAnimatedStyle(() => ({ height: withTiming(target.get(), TIMING) }));
  const glow = useAnimatedStyle(() => ({ opacity: Math.min(amplitude.get() / COLOR_THRESHOLD, 1) }));
  return (
    <Animated.View style={[styles.bar, { backgroundColor: idleColor }, bar]}>
      <Animated.View style={[styles.glow, { backgroundColor: activeColor }, glow]} />
    </Animated.View>
  );
}

interface Props {
  /** From 0 to 1. */
  targetAmplitude: SharedValue<number>;
  width: DimensionValue;
  height: number;
}

export function DictationWaveform({ targetAmplitude, width, height }: Props) {
  const { color } = useZelkTheme().newTheme;
  const level = useSharedValue(0);
  useFrameCallback(() => {
    'worklet';
    level.set(level.get() + (targetAmplitude.get() - level.get()) * SMOOTHING);
  });
  return (
    <View accessible role="img" aria-label="Listening" style={[styles.row, { width, height }]}>
      {BAR_INDICES.map((index) => (
        <WaveformBar
          key={index}
          index={index}
          maxHeight={height}
          amplitude={level}
          activeColor={color['visual/accent/accent-primary']}
          idleColor={color['element/foreground/content/on-surface-alternate']}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 3, overflow: 'hidden' },
  bar: { width: 3, borderRadius: 2, overflow: 'hidden' },
  glow: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
