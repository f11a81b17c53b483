/*
 * Moves a toast in and out and lets a finger swipe it away, with the animation running on the UI
 * thread. Two shared values drive the view: presence for coming and going, and shift for the
 * finger. Gesture and animation callbacks are worklets, so they reach the React callbacks through
 * scheduleOnRN.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  LinearTransition,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { DURATION, getBezierEasing, SETTLE_SPRING } from '../motion/animation-curves';
import { followFinger, isAway, TOUCH_SLOP, type ToastMotionProps } from './toast-motion';

const ENTERING = { duration: DURATION.enter, easing: getBezierEasing('BezierEaseOut') };
const LEAVING = { duration: DURATION.enter, easing: getBezierEasing('BezierEaseIn') };

export function ToastMotion({ children, outwards, isLeaving, onHold, onSwipedAway, onGone }: ToastMotionProps) {
  const shift = useSharedValue(0);
  const presence = useSharedValue(0);

  useEffect(() => {
    if (!isLeaving) {
      presence.set(withTiming(1, ENTERING));
      return;
    }
    presence.set(
      withTiming(0, LEAVING, (finished) => {
        'worklet';
        // An animation that a newer one replaces ends with finished false, so a toast called back
        // while it fades is not reported as gone.
        if (finished) scheduleOnRN(onGone);
      }),
    );
  }, [isLeaving, onGone, presence]);

  const pan = usePanGesture({
    activeOffsetY: [-TOUCH_SLOP, TOUCH_SLOP],
    onActivate: () => {
      'worklet';
      scheduleOnRN(onHold, true);
    },
    // The finger's raw distance passes through followFinger, which also gets the outward
    // direction.
    onUpdate: ({ translationY }) => {
      'worklet';
      shift.set(followFinger(translationY, outwards));
    },
    onDeactivate: ({ translationY, velocityY }) => {
      'worklet';
      scheduleOnRN(onHold, false);
      // Multiplying by outwards makes a move towards the toast's own edge positive at both edges:
      // at the top, -40 * -1 gives 40. After a swipe away shift is left as it is, so the toast
      // fades from where it was let go and doesn't jump back.
      if (isAway(translationY * outwards, velocityY * outwards)) scheduleOnRN(onSwipedAway);
      else shift.set(withSpring(0, SETTLE_SPRING));
    },
  });
  // Presence also slides the toast: at 0 it lies 24 beyond its place in the outward direction, at
  // 0.5 it lies 12, and at 1 only the finger's shift is left.
  const motion = useAnimatedStyle(() => ({
    opacity: presence.get(),
    transform: [{ translateY: shift.get() + (1 - presence.get()) * 24 * outwards }],
  }));

  // The outer view animates the toast's place when the stack changes, the inner one its fade and
  // slide. A leaving toast takes no more touches.
  return (
    <Animated.View
      layout={LinearTransition.duration(DURATION.enter)}
      pointerEvents={isLeaving ? 'none' : 'auto'}
      style={styles.item}
    >
      <GestureDetector gesture={pan}>
        <Animated.View style={motion}>{children}</Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ item: { width: '100%' } });
