import { type ReactNode, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';

interface Props {
  /** Milliseconds. */
  delay?: number;
  duration?: number;
  /** How far below its place it starts. */
  offset?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Fades its content in once, when it is first shown. */
export function Entrance({ delay = 0, duration = 300, offset = 0, style, children }: Props) {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withDelay(delay, withTiming(1, { duration })));
  }, [delay, duration, progress]);
  const entrance = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * offset }],
  }));
  return <Animated.View style={[style, entrance]}>{children}</Animated.View>;
}
