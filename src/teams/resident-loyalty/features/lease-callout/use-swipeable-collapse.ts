import { useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const MAX_HEIGHT = 600;
const FLICK_VELOCITY = 600;

/** Opening takes 300 points of drag, closing 200. */
export function dragPosition(start: number, translationY: number): number {
  'worklet';
  return Math.min(1, Math.max(0, start - translationY / (translationY < 0 ? 300 : 200)));
}

export function settlesOpen(position: number, velocityY: number): boolean {
  'worklet';
  return Math.abs(velocityY) > FLICK_VELOCITY ? velocityY < 0 : position > 0.5;
}

/** Content that opens and closes under the finger. It starts closed. */
export function useSwipeableCollapse() {
  const [isExpanded, setIsExpanded] = useState(false);
  const expandedHeight = useSharedValue(0);
  const expandedOpacity = useSharedValue(0);
  const startPosition = useSharedValue(0);

  const settle = (isOpen: boolean) => {
    'worklet';
    expandedHeight.set(
      isOpen
        ? withSpring(1, { damping: 18, stiffness: 280, mass: 1 })
        : withSpring(0, { damping: 22, stiffness: 320, mass: 1 }),
    );
    expandedOpacity.set(isOpen ? withTiming(1, { duration: 300 }) : withTiming(0, { duration: 180 }));
  };

  const toggleExpanded = () => {
    settle(!isExpanded);
    setIsExpanded(!isExpanded);
  };

  const panGesture = Gesture.Pan()
    .activeOffsetY([-6, 6])
    .onStart(() => startPosition.set(expandedHeight.get()))
    .onUpdate(({ translationY }) => {
      const position = dragPosition(startPosition.get(), translationY);
      expandedHeight.set(position);
      expandedOpacity.set(position);
    })
    .onEnd(({ velocityY }) => {
      const isOpen = settlesOpen(expandedHeight.get(), velocityY);
      settle(isOpen);
      scheduleOnRN(setIsExpanded, isOpen);
    });
  const tapGesture = Gesture.Tap().onEnd(() => scheduleOnRN(toggleExpanded));
  // The closing spring overshoots below zero.
  const animatedStyle = useAnimatedStyle(() => ({
    maxHeight: Math.max(0, expandedHeight.get()) * MAX_HEIGHT,
    opacity: expandedOpacity.get(),
  }));

  return { isExpanded, toggleExpanded, panGesture, tapGesture, animatedStyle };
}
