import { makeMutable, ReduceMotion, useAnimatedStyle, withSpring } from 'react-native-reanimated';

export interface ShrinkState {
  /** The last offset taken into account. */
  lastY: number;
  /** Movement since the last decision, positive downwards. */
  acc: number;
}

export type ShrinkIntent = 'shrink' | 'grow' | undefined;

/** Decides from a list's offset whether the member reads on or comes back. Runs on the UI thread. */
export function scrollShrinkIntent(
  { lastY, acc }: ShrinkState,
  y: number,
  maxY: number,
  threshold = 12,
): { state: ShrinkState; intent: ShrinkIntent } {
  'worklet';
  const max = Math.max(0, maxY);
  if (y <= 0) return { state: { lastY: y, acc: 0 }, intent: 'grow' };
  // The list bounces past its end.
  if (y > max) return { state: { lastY: max, acc: 0 }, intent: undefined };
  const delta = y - lastY;
  const keepsDirection = acc === 0 || delta === 0 || Math.sign(delta) === Math.sign(acc);
  const moved = keepsDirection ? acc + delta : delta;
  if (Math.abs(moved) <= threshold) return { state: { lastY: y, acc: moved }, intent: undefined };
  return { state: { lastY: y, acc: 0 }, intent: moved > 0 ? 'shrink' : 'grow' };
}

export const MIN_NAV_SCALE = 0.85;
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
