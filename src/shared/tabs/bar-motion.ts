import { SETTLE_SPRING } from '@kit/motion/animation-curves';
import { useEffect } from 'react';
import Animated, {
  makeMutable,
  ReduceMotion,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { MIN_NAV_SCALE, scrollShrinkIntent } from './scroll-shrink';

export type { SharedValue };
export { makeMutable };
export const BarView = Animated.View;

export const NAV_SCALE_SPRING = { stiffness: 250, damping: 30, mass: 1, reduceMotion: ReduceMotion.System } as const;

/** One scale for the bar and every view that shrinks with it. */
export const navBarScale = makeMutable(1);
const isNavShrunk = makeMutable(false);

export function setNavShrunk(shrunk: boolean) {
  'worklet';
  if (isNavShrunk.get() === shrunk) return;
  isNavShrunk.set(shrunk);
  navBarScale.set(withSpring(shrunk ? MIN_NAV_SCALE : 1, NAV_SCALE_SPRING));
}

export const useNavBarScaleStyle = () => useAnimatedStyle(() => ({ transform: [{ scale: navBarScale.get() }] }));

/** The bar makes room while the member reads on, and is back when they come back. */
export function useShrinkWhileScrolling(scrollY: SharedValue<number>, scrollMaxY: SharedValue<number>) {
  const shrink = useSharedValue({ lastY: 0, acc: 0 });
  useAnimatedReaction(
    () => scrollY.get(),
    (offset) => {
      const { state, intent } = scrollShrinkIntent(shrink.get(), offset, scrollMaxY.get());
      shrink.set(state);
      if (intent) setNavShrunk(intent === 'shrink');
    },
  );
}

/** Moves the mark behind the selected tab, counted in tabs. */
export function useMarkStyle(place: number) {
  const moving = useSharedValue(place);
  useEffect(() => moving.set(withSpring(place, SETTLE_SPRING)), [moving, place]);
  return useAnimatedStyle(() => ({ transform: [{ translateX: `${moving.get() * 100}%` }] }));
}
