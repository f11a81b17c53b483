import { Pressable, type ViewStyle } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

export const MotionPressable = Animated.createAnimatedComponent(Pressable);
export const MotionView = Animated.View;

const moving = {
  transitionProperty: ['transform', 'backgroundColor', 'borderColor', 'opacity'],
  transitionDuration: 150,
} as unknown as ViewStyle;

/** How a change of state is shown: over 150 ms, or at once when the device asks for less motion. */
export function usePressTransition(): ViewStyle | undefined {
  const still = useReducedMotion();
  return still ? undefined : moving;
}
