import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

const COLORS = ['#2348F5', '#F0B34A', '#1F9D6B', '#E0603F', '#8FA3FF'];
const PIECES = 48;
const DURATION_MS = 2800;

/** Spread evenly and yet without a pattern. */
const spread = (index: number, factor: number) => (index * factor) % 1;

interface PieceProps {
  index: number;
  progress: SharedValue<number>;
  width: number;
  height: number;
}

function Piece({ index, progress, width, height }: PieceProps) {
  const left = spread(index, 0.618) * width;
  const delay = spread(index, 0.414) * 0.45;
  // Pieces fall at their own speeds, so they scatter instead of arriving in a band.
  const fall = 0.3 + spread(index, 0.271) * 0.25;
  const drift = (spread(index, 0.732) - 0.5) * 120;
  const style = useAnimatedStyle(() => {
    const share = Math.min(1, Math.max(0, (progress.get() - delay) / fall));
    return {
      opacity: share === 0 || share === 1 ? 0 : 1 - share ** 4,
      transform: [
        { translateX: drift * share },
        { translateY: -20 + height * share },
        { rotate: `${share * 720 + index * 40}deg` },
      ],
    };
  });
  return <Animated.View style={[styles.piece, { left, backgroundColor: COLORS[index % COLORS.length] }, style]} />;
}

/** Falls once over the whole window. Who wants less motion gets none. */
export function ConfettiAnimationComponent() {
  const { width, height } = useWindowDimensions();
  const isStill = useReducedMotion();
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withTiming(1, { duration: DURATION_MS, easing: Easing.linear }));
  }, [progress]);
  if (isStill) return null;
  return (
    <View aria-hidden style={styles.overlay}>
      {Array.from({ length: PIECES }, (_, index) => (
        <Piece key={index} index={index} progress={progress} width={width} height={height - 100} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 1, opacity: 0.75, overflow: 'hidden', pointerEvents: 'none' },
  piece: { position: 'absolute', top: 0, width: 7, height: 12, borderRadius: 2 },
});
