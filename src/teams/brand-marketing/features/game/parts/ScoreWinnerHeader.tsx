import { formatNumber } from '@core/services/format/shared-formatters';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Secondary } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Display } from '@kit/typography/families';
import { triggerHaptic } from '@platform/haptics';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { BURST_DURATION, getParticleFrame, type ParticleConfig } from '../particles';

const START_DELAY = 400;
const COUNT_UP_DURATION = 1200;
const HAPTIC_INTERVAL = 80;
const easeOut = (share: number) => 1 - (1 - share) ** 3;

export function Particle({ config, progress }: { config: ParticleConfig; progress: SharedValue<number> }) {
  const { size, color } = config;
  const flight = useAnimatedStyle(() => {
    const { x, y, opacity, scale } = getParticleFrame(config, progress.get());
    return { opacity, transform: [{ translateX: x }, { translateY: y }, { scale }] };
  });
  return (
    <Animated.View
      style={[styles.particle, { width: size, height: size, borderRadius: size / 2, backgroundColor: color }, flight]}
    />
  );
}

interface CountUp {
  total: number;
  isAnimated: boolean;
  onEnd: () => void;
}

/** Counts from 0 to the total, with light taps on the way. */
function useCountUp({ total, isAnimated, onEnd }: CountUp): number {
  const [shown, setShown] = useState(0);
  useEffect(() => {
    if (!isAnimated) return undefined;
    let frame = 0;
    const delayed = setTimeout(() => {
      const startedAt = performance.now();
      let tappedAt = startedAt;
      const step = () => {
        const now = performance.now();
        const share = Math.min((now - startedAt) / COUNT_UP_DURATION, 1);
        setShown(Math.round(total * easeOut(share)));
        if (share === 1) {
          triggerHaptic('notificationSuccess');
          onEnd();
          return;
        }
        if (now - tappedAt >= HAPTIC_INTERVAL) {
          tappedAt = now;
          triggerHaptic('impactLight');
        }
        frame = requestAnimationFrame(step);
      };
      step();
    }, START_DELAY);
    return () => {
      clearTimeout(delayed);
      cancelAnimationFrame(frame);
    };
  }, [total, isAnimated, onEnd]);
  return isAnimated ? shown : total;
}

const PARTICLES = Array.from({ length: 14 }, (_, index) => ({
  delay: (index % 3) * 60,
  angle: (index / 14) * 2 * Math.PI,
  distance: 90 + (index % 4) * 24,
  size: 6 + (index % 3) * 3,
}));

/** How many members won, counted up and celebrated. */
export function ScoreWinnerHeader({ totalWinners, label }: { totalWinners: number; label: string }) {
  const { color } = useZelkTheme().newTheme;
  const isAnimated = !useReducedMotion();
  const scale = useSharedValue(1);
  const burst = useSharedValue(0);
  const [celebrate] = useState(() => () => {
    scale.set(
      withSequence(withSpring(1.3, { damping: 12, stiffness: 300 }), withSpring(1, { damping: 15, stiffness: 200 })),
    );
    burst.set(0);
    // Late particles are cut short, so the start, where none is visible, follows the end.
    burst.set(
      withSequence(
        withTiming(1, { duration: BURST_DURATION, easing: Easing.out(Easing.cubic) }),
        withTiming(0, { duration: 0 }),
      ),
    );
  });
  const shown = useCountUp({ total: totalWinners, isAnimated, onEnd: celebrate });

  useEffect(() => {
    const grow = withTiming(1.15, { duration: COUNT_UP_DURATION, easing: Easing.out(Easing.cubic) });
    if (isAnimated) scale.set(withDelay(START_DELAY, grow));
  }, [isAnimated, scale]);

  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const colors = [color['visual/accent/accent-secondary'], color['action/foreground/content/context']];
  return (
    <View accessible aria-label={`${formatNumber(totalWinners)} ${label}`} style={styles.header}>
      <View style={styles.burst}>
        {PARTICLES.map((particle, index) => (
          <Particle
            key={particle.angle}
            config={{ ...particle, color: colors[index % colors.length] ?? '' }}
            progress={burst}
          />
        ))}
      </View>
      <Animated.View style={scaled}>
        <Display.Md isHeading={false} tabular>
          {formatNumber(shown)}
        </Display.Md>
      </Animated.View>
      <Secondary.Md style={styles.label}>{label}</Secondary.Md>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: 8 },
  burst: { position: 'absolute', top: 27, left: '50%' },
  particle: { position: 'absolute' },
  label: { textAlign: 'center' },
});
