import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { interpolateColor, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { AnimatedCurve, createAnimation } from '../../motion/animation-curves';
import { LEAST_TOUCH_SIZE } from '../buttons/vocabulary';
import { PressTarget } from '../press/PressTarget';
import { dragProgress, isOnAfterDrag } from './toggle-rules';

export interface SwitchTrackProps {
  isSelected?: boolean;
  onPress?: () => void;
  isDisabled?: boolean;
  width: number;
  thumb: number;
  offColor: string;
  onColor: string;
  thumbColor: string;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
}

const ROOM = 2;
const HALO_REACH = 6;
const TAP_MS = 250;
const DRAG_MS = 600;

/** A switch that is tapped or dragged. What it shows in the end is always the owner's value. */
export function SwitchTrack({
  isSelected = false,
  onPress,
  isDisabled = false,
  width,
  thumb,
  offColor,
  onColor,
  thumbColor,
  style,
  accessibilityLabel,
  accessibilityHint,
  testID,
}: SwitchTrackProps) {
  const progress = useSharedValue(isSelected ? 1 : 0);
  const isDragging = useSharedValue(false);
  const [drags, setDrags] = useState(0);
  const settledByDrag = useRef(false);

  useEffect(() => {
    const duration = settledByDrag.current ? DRAG_MS : TAP_MS;
    progress.set(createAnimation(isSelected ? 1 : 0, AnimatedCurve.BezierEaseOut, duration));
  }, [isSelected, drags, progress]);

  /** A browser also reports a click where a drag ends; that click must not flip the value back. */
  const endDrag = (isOn: boolean) => {
    settledByDrag.current = true;
    setTimeout(() => {
      settledByDrag.current = false;
    }, 50);
    if (isOn !== isSelected) onPress?.();
    setDrags(drags + 1);
  };
  const tap = () => {
    if (!settledByDrag.current) onPress?.();
  };

  const drag = Gesture.Pan()
    .enabled(!isDisabled && Boolean(onPress))
    .activeOffsetX([-4, 4])
    .failOffsetY([-12, 12])
    .onUpdate((event) => {
      progress.set(dragProgress(event.translationX));
      isDragging.set(true);
    })
    .onEnd(() => {
      const isOn = isOnAfterDrag(progress.get());
      progress.set(createAnimation(isOn ? 1 : 0, AnimatedCurve.BezierEaseOut, DRAG_MS));
      scheduleOnRN(endDrag, isOn);
    })
    .onFinalize(() => {
      isDragging.set(false);
    });

  const height = thumb + 2 * ROOM;
  const travel = width - thumb - 2 * ROOM;
  const trackStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(progress.get(), [0, 1], [offColor, onColor]),
  }));
  const thumbStyle = useAnimatedStyle(() => ({ transform: [{ translateX: progress.get() * travel }] }));
  const haloStyle = useAnimatedStyle(() => ({ opacity: isDragging.get() ? 1 : 0 }));

  const look = [styles.track, { width, height }, isDisabled && styles.disabled];
  const drawing = (
    <>
      <Animated.View style={[StyleSheet.absoluteFill, styles.track, trackStyle]} />
      <Animated.View style={[styles.thumb, { width: thumb, height: thumb }, thumbStyle]}>
        <Animated.View style={[styles.halo, haloStyle]} />
        <View style={[StyleSheet.absoluteFill, styles.knob, { backgroundColor: thumbColor }]} />
      </Animated.View>
    </>
  );
  // In an item that takes the press itself, the switch only shows the value. One that is fixed still has a name.
  if (!onPress && !(isDisabled && accessibilityLabel)) {
    return (
      <View style={[styles.control, look, style]} testID={testID} aria-hidden>
        {drawing}
      </View>
    );
  }
  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View style={[styles.control, style]}>
        <PressTarget
          onPress={tap}
          isDisabled={isDisabled}
          role="switch"
          aria-checked={isSelected}
          aria-label={accessibilityLabel}
          accessibilityHint={accessibilityHint}
          testID={testID}
          reach={Math.max(0, (LEAST_TOUCH_SIZE - height) / 2)}
          style={look}
        >
          {drawing}
        </PressTarget>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  control: { alignSelf: 'flex-start' },
  track: { borderRadius: 999, justifyContent: 'center' },
  disabled: { opacity: 0.38 },
  thumb: { position: 'absolute', left: ROOM, top: ROOM },
  knob: {
    borderRadius: 999,
    shadowColor: 'rgba(0, 0, 0, 0.16)',
    shadowOffset: { width: 0, height: 3 },
    shadowOpacity: 0.16,
    shadowRadius: 4.5,
    elevation: 2,
  },
  halo: {
    position: 'absolute',
    top: -HALO_REACH,
    left: -HALO_REACH,
    right: -HALO_REACH,
    bottom: -HALO_REACH,
    borderRadius: 9999,
    backgroundColor: 'rgba(0, 0, 0, 0.14)',
    shadowColor: 'rgba(0, 0, 0, 0.14)',
    shadowOffset: { width: 0, height: 0 },
    shadowOpacity: 0.8,
    shadowRadius: 20,
    elevation: 5,
  },
});
