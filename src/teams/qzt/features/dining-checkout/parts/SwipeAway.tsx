import type { ReactNode } from 'react';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { bannerOpacity, directionOf, isDismissed, type SwipeDirection } from '../swipe-dismiss';

export interface SwipeAwayProps {
  onDismiss: () => void;
  children: ReactNode;
}

const AWAY = 400;
const SPRING = { mass: 0.8, stiffness: 150 };

/** Content that a swipe to either side or down dismisses. */
export function SwipeAway({ onDismiss, children }: SwipeAwayProps) {
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const direction = useSharedValue<SwipeDirection>('none');
  const isDragged = useSharedValue(false);

  const pan = usePanGesture({
    activeOffsetX: [-10, 10],
    activeOffsetY: 10,
    // A finger that moves up scrolls the page.
    failOffsetY: -10,
    onActivate: () => {
      'worklet';
      isDragged.set(true);
    },
    onUpdate: (travel) => {
      'worklet';
      if (direction.get() === 'none') direction.set(directionOf(travel));
      else if (direction.get() === 'horizontal') x.set(travel.translationX);
      else y.set(Math.max(0, travel.translationY));
    },
    onDeactivate: (travel) => {
      'worklet';
      isDragged.set(false);
      const isAway = isDismissed(direction.get(), travel);
      const offset = direction.get() === 'horizontal' ? x : y;
      offset.set(
        withSpring(isAway ? Math.sign(offset.get()) * AWAY : 0, SPRING, (finished) => {
          'worklet';
          if (!finished) return;
          if (isAway) scheduleOnRN(onDismiss);
          else direction.set('none');
        }),
      );
    },
  });

  const motion = useAnimatedStyle(() => ({
    opacity: bannerOpacity(direction.get(), x.get(), y.get()),
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: withSpring(isDragged.get() ? 0.98 : 1) }],
  }));

  return (
    <GestureDetector gesture={pan}>
      <Animated.View style={motion}>{children}</Animated.View>
    </GestureDetector>
  );
}
