import { arc } from 'd3-shape';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedProps, useAnimatedStyle, useSharedValue, withDelay } from 'react-native-reanimated';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { AnimatedCurve, createAnimation } from '../motion/animation-curves';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { ringShares } from './geometry';

const FULL_TURN = 2 * Math.PI;
const FILL_MS = 600;
const SLICE_FADE_MS = 300;
const SLICE_STAGGER_MS = 80;
const AnimatedCircle = Animated.createAnimatedComponent(Circle);

interface RingProps {
  accessibilityLabel: string;
  size?: number;
  thickness?: number;
  /** Shown in the middle. Screen readers get the summary instead. */
  children?: ReactNode;
  testID?: string;
}

export interface RingSlice {
  label: string;
  value: number;
  /** A color, not a token: slices often take theirs from several palettes. */
  color: string;
  /** Spoken in place of the slice's percentage. */
  formattedValue?: string;
}

export interface RingChartProps extends RingProps {
  slices: RingSlice[];
  /** What the whole ring stands for. Default: the sum of the slices. */
  total?: number;
  /** The slices fade in again when this changes. */
  animationKey?: string | number;
}

function AnimatedPieSlice({ path, color, index, size }: { path: string; color: string; index: number; size: number }) {
  const opacity = useSharedValue(0);
  useEffect(() => {
    opacity.set(withDelay(index * SLICE_STAGGER_MS, createAnimation(1, AnimatedCurve.BezierEaseOut, SLICE_FADE_MS)));
  }, [index, opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, fade]}>
      <Svg width={size} height={size}>
        <Path d={path} fill={color} transform={`translate(${size / 2} ${size / 2})`} />
      </Svg>
    </Animated.View>
  );
}

/** Parts of a whole, clockwise from the top. */
export function RingChart({
  slices,
  total,
  animationKey,
  accessibilityLabel,
  size = 192,
  thickness = size * 0.14,
  children,
  testID,
}: RingChartProps) {
  const { color } = useZelkTheme().newTheme;
  const shares = ringShares(
    slices.map(({ value }) => value),
    total,
  );
  const drawn = slices
    .map((slice, index) => ({ start: 0, share: 0, ...slice, ...shares[index] }))
    .filter(({ share }) => share > 0);
  const filled = drawn.reduce((all, { share }) => all + share, 0);
  const summary = drawn.map((slice) => `${slice.label} ${slice.formattedValue ?? `${Math.round(slice.share * 100)}%`}`);
  const segment = (start: number, share: number) =>
    arc().cornerRadius(3)({
      innerRadius: size / 2 - thickness,
      outerRadius: size / 2,
      startAngle: start * FULL_TURN,
      endAngle: (start + share) * FULL_TURN,
      padAngle: 0.02,
    }) ?? '';

  return (
    <View
      accessible
      role="img"
      aria-label={`${accessibilityLabel}: ${summary.join(', ') || 'no data'}`}
      testID={testID}
      style={{ width: size, height: size }}
    >
      <Svg width={size} height={size}>
        <G transform={`translate(${size / 2} ${size / 2})`}>
          {filled < 0.999 && <Path d={segment(filled, 1 - filled)} fill={color['element/background/container-high']} />}
        </G>
      </Svg>
      {drawn.map((slice, index) => (
        <AnimatedPieSlice
          key={`${animationKey}-${index}`}
          path={segment(slice.start, slice.share)}
          color={slice.color}
          index={index}
          size={size}
        />
      ))}
      <View style={[styles.center, { padding: thickness }]}>{children}</View>
    </View>
  );
}

export interface ProgressRingProps extends Omit<RingProps, 'accessibilityLabel'> {
  /** Leave it out within a button: a phone's screen reader names that by the texts in it, which this would replace. */
  accessibilityLabel?: string;
  /** From 0 to 1. */
  progress: number;
  /** Degrees at full progress; less than 360 leaves the ring open at the bottom, like a gauge. */
  sweep?: number;
  color?: ColorToken;
  /** Spoken in place of the percentage. */
  accessibilityValueText?: string;
}

export function ProgressRing({
  progress,
  sweep = 360,
  color = 'visual/accent/accent-primary',
  accessibilityLabel,
  accessibilityValueText,
  size = 120,
  thickness = size * 0.09,
  children,
  testID,
}: ProgressRingProps) {
  const colors = useZelkTheme().newTheme.color;
  const target = Math.min(1, Math.max(0, progress || 0));
  const shown = useSharedValue(0);
  useEffect(() => shown.set(createAnimation(target, AnimatedCurve.BezierEaseOut, FILL_MS)), [target, shown]);

  const radius = (size - thickness) / 2;
  const circumference = FULL_TURN * radius;
  const length = (circumference * sweep) / 360;
  const fill = useAnimatedProps(() => ({ strokeDashoffset: length * (1 - shown.get()) }));
  // A circle's stroke starts at three o'clock.
  const startAngle = sweep < 360 ? 270 - sweep / 2 : 270;
  const stroke = {
    r: radius,
    fill: 'none',
    strokeWidth: thickness,
    strokeLinecap: 'round',
    strokeDasharray: `${length} ${circumference * 2}`,
  } as const;

  const progressbar = accessibilityLabel && {
    accessible: true,
    role: 'progressbar' as const,
    'aria-label': accessibilityLabel,
    'aria-valuemin': 0,
    'aria-valuemax': 100,
    'aria-valuenow': Math.round(target * 100),
    'aria-valuetext': accessibilityValueText,
  };
  return (
    <View {...(progressbar || {})} testID={testID} style={{ width: size, height: size }}>
      <Svg width={size} height={size}>
        <G transform={`translate(${size / 2} ${size / 2}) rotate(${startAngle})`}>
          <Circle {...stroke} stroke={colors['element/background/container-high']} />
          {target > 0 && <AnimatedCircle {...stroke} stroke={colors[color]} animatedProps={fill} />}
        </G>
      </Svg>
      <View style={[styles.center, { padding: thickness }]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  center: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
