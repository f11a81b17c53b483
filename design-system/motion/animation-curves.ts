import { Easing, ReduceMotion, withTiming } from 'react-native-reanimated';

/** Control points of the named curves. */
const points = {
  /** What leaves: starts calmly, then is gone. */
  BezierEaseIn: [0.4, 0, 0.9, 0.4],
  /** What settles or enters: quick at first, then soft. */
  BezierEaseOut: [0.16, 1, 0.3, 1],
  /** What moves from one place on the screen to another. */
  BezierEaseInOut: [0.65, 0, 0.35, 1],
} as const;

export const AnimatedCurve = {
  BezierEaseIn: 'BezierEaseIn',
  BezierEaseOut: 'BezierEaseOut',
  BezierEaseInOut: 'BezierEaseInOut',
} as const satisfies { [Curve in keyof typeof points]: Curve };
export type AnimatedCurve = keyof typeof points;

/** Milliseconds: a press, and what enters or leaves. */
export const DURATION = { press: 150, enter: 250 } as const;

/** A spring for what a finger has let go: it settles without a second bounce. */
export const SETTLE_SPRING = {
  damping: 32,
  stiffness: 320,
  mass: 0.9,
  overshootClamping: false,
  reduceMotion: ReduceMotion.System,
} as const;

export function getBezierEasing(curve: AnimatedCurve) {
  'worklet';
  const [x1, y1, x2, y2] = points[curve];
  return Easing.bezier(x1, y1, x2, y2);
}

/** Moves an animated value from where it stands to the target; at once when less motion is asked for. */
export function createAnimation(target: number, curve: AnimatedCurve, duration: number) {
  'worklet';
  return withTiming(target, { duration, easing: getBezierEasing(curve), reduceMotion: ReduceMotion.System });
}
