import { useReducedMotion } from '@kit/motion/reduced-motion';
import { type ReactNode, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

const EASE_OUT = { duration: 400, easing: Easing.out(Easing.cubic) };
const SPRING = { duration: 1300, dampingRatio: 0.7 };

interface Props {
  delay?: number;
  /** Where it starts, relative to its place. */
  from?: { x?: number; y?: number; scale?: number; degrees?: number };
  motion?: 'ease' | 'spring';
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Fades its children in and moves them into place, once. */
export function Entrance({ delay = 0, from = { y: 16 }, motion = 'ease', style, children }: Props) {
  const isStill = useReducedMotion();
  const opacity = useSharedValue(isStill ? 1 : 0);
  const distance = useSharedValue(isStill ? 0 : 1);
  useEffect(() => {
    opacity.set(withDelay(delay, withTiming(1, EASE_OUT)));
    distance.set(withDelay(delay, motion === 'spring' ? withSpring(0, SPRING) : withTiming(0, EASE_OUT)));
  }, [opacity, distance, delay, motion]);

  const { x = 0, y = 0, scale = 1, degrees = 0 } = from;
  const animated = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [
      { translateX: x * distance.get() },
      { translateY: y * distance.get() },
      { scale: 1 + (scale - 1) * distance.get() },
      { rotate: `${degrees * distance.get()}deg` },
    ],
  }));
  return <Animated.View style={[style, animated]}>{children}</Animated.View>;
}
