import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { AnimatedCurve, createAnimation, DURATION } from '../../motion/animation-curves';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { SLIDER_ROLE, slideByKeys } from './slider-keys';
import { shareOf, valueAt } from './slider-steps';

export interface SliderProps {
  value: number;
  min?: number;
  max: number;
  step?: number;
  /** Called at each new step while the finger moves. */
  onValueChange?: (value: number) => void;
  /** Called once when the finger lets go: the place for a request. */
  onSlidingComplete?: (value: number) => void;
  isDisabled?: boolean;
  accessibilityLabel: string;
  /** How the value is spoken, for example "18,180 points". */
  accessibilityValueText?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

const THUMB = 28;
const TRACK = 6;

export function Slider({
  value,
  min = 0,
  max,
  step = 1,
  onValueChange,
  onSlidingComplete,
  isDisabled = false,
  accessibilityLabel,
  accessibilityValueText,
  style,
  testID,
}: SliderProps) {
  const { color } = useZelkTheme().newTheme;
  const range = { min, max, step };
  const [width, setWidth] = useState(0);
  const share = useSharedValue(shareOf(value, range));
  const isHeld = useSharedValue(0);
  const told = useSharedValue(value);
  /** From the finger to the middle of the thumb that it took hold of. */
  const grip = useSharedValue(0);
  /** An owner that refuses a value doesn't change its own, and the thumb still has to return to it. */
  const [completions, setCompletions] = useState(0);

  const owned = shareOf(value, range);
  useEffect(() => {
    if (!isHeld.get()) share.set(createAnimation(owned, AnimatedCurve.BezierEaseOut, DURATION.press));
  }, [owned, completions, share, isHeld]);

  const change = (next: number) => {
    if (next !== value) onValueChange?.(next);
  };
  const complete = (next: number) => {
    change(next);
    onSlidingComplete?.(next);
    setCompletions(completions + 1);
  };

  const travel = Math.max(1, width - THUMB);
  const follow = (x: number) => {
    'worklet';
    share.set(Math.min(1, Math.max(0, (x - THUMB / 2) / travel)));
    const next = valueAt(share.get(), range);
    if (next === told.get()) return;
    told.set(next);
    scheduleOnRN(change, next);
  };
  const settle = () => {
    'worklet';
    const next = valueAt(share.get(), range);
    share.set(createAnimation(shareOf(next, range), AnimatedCurve.BezierEaseOut, DURATION.press));
    scheduleOnRN(complete, next);
  };

  // A finger that only scrolls the page past the slider must not change an amount.
  const drag = Gesture.Pan()
    .enabled(!isDisabled)
    .activeOffsetX([-4, 4])
    .failOffsetY([-12, 12])
    .onStart((event) => {
      const thumbCentre = THUMB / 2 + share.get() * travel;
      const isOnThumb = Math.abs(event.x - thumbCentre) < THUMB;
      grip.set(isOnThumb ? thumbCentre - event.x : 0);
      isHeld.set(1);
      told.set(value);
    })
    .onUpdate((event) => follow(event.x + grip.get()))
    .onEnd(settle)
    .onFinalize(() => {
      isHeld.set(0);
    });
  const tap = Gesture.Tap()
    .enabled(!isDisabled)
    .onEnd((event) => {
      told.set(value);
      follow(event.x);
      settle();
    });

  const filled = useAnimatedStyle(() => ({ width: THUMB / 2 + share.get() * travel }));
  const thumb = useAnimatedStyle(() => ({
    transform: [{ translateX: share.get() * travel }, { scale: 1 + 0.08 * isHeld.get() }],
  }));

  return (
    <GestureDetector gesture={Gesture.Race(drag, tap)} touchAction="pan-y">
      <View
        {...(isDisabled ? undefined : slideByKeys(value, range, complete))}
        {...SLIDER_ROLE}
        accessible
        tabIndex={isDisabled ? -1 : 0}
        aria-label={accessibilityLabel}
        aria-disabled={isDisabled || undefined}
        aria-valuemin={min}
        aria-valuemax={max}
        aria-valuenow={value}
        aria-valuetext={accessibilityValueText}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        testID={testID}
        style={[
          styles.slider,
          { outlineColor: color['visual/accent/accent-primary'] },
          isDisabled && styles.disabled,
          style,
        ]}
      >
        <View style={[styles.track, { backgroundColor: color['element/background/container-highest'] }]} />
        <Animated.View
          style={[styles.track, styles.filled, { backgroundColor: color['visual/accent/accent-primary'] }, filled]}
        />
        <Animated.View style={[styles.thumb, thumb]} />
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  slider: { height: 44, justifyContent: 'center', borderRadius: 8, cursor: 'pointer' },
  track: { position: 'absolute', left: 0, right: 0, height: TRACK, borderRadius: TRACK / 2 },
  filled: { right: undefined },
  thumb: {
    position: 'absolute',
    left: 0,
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    backgroundColor: '#FFFFFF',
    boxShadow: '0 0 0 0.5px rgba(20, 16, 8, 0.12), 0 2px 6px rgba(20, 16, 8, 0.22)',
  },
  disabled: { opacity: 0.38 },
});
