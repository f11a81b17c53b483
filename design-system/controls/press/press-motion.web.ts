import { Pressable, View, type ViewStyle } from 'react-native';
import { useReducedMotion } from '../../motion/reduced-motion';

/** The browser animates style changes by itself; plain views cost less in long lists. */
export const MotionPressable = Pressable;
export const MotionView = View;

const moving = {
  transitionProperty: 'transform, background-color, border-color, opacity',
  transitionDuration: '150ms',
} as unknown as ViewStyle;

export function usePressTransition(): ViewStyle | undefined {
  const still = useReducedMotion();
  return still ? undefined : moving;
}
