import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { AnimatedCurve, createAnimation } from '../../motion/animation-curves';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { PressTarget } from '../press/PressTarget';
import { trackColors } from '../switches/track-colors';
import {
  INDICATOR_WIDTH,
  locationSwitchAt,
  SWITCH_MS,
  TRACK_HEIGHT,
  TRACK_PADDING,
  TRACK_WIDTH,
} from './location-switch-motion';

export interface LocationSwitchProps {
  /** The icons of the first and the second position. */
  icons?: readonly [IconToken, IconToken];
  isSecond: boolean;
  onChange?: (isSecond: boolean) => void;
  isDisabled?: boolean;
  accessibilityLabel: string;
  testID?: string;
}

/** Switches between two ways to look at places, such as around home and around the member. */
export function LocationSwitch({
  icons = ['house-simple-fill', 'nav-arrow-fill'],
  isSecond,
  onChange,
  isDisabled = false,
  accessibilityLabel,
  testID,
}: LocationSwitchProps) {
  const { track, raised } = trackColors(useZelkTheme());
  const progress = useSharedValue(isSecond ? 1 : 0);
  useEffect(() => {
    progress.set(createAnimation(isSecond ? 1 : 0, AnimatedCurve.BezierEaseInOut, SWITCH_MS));
  }, [isSecond, progress]);

  const indicator = useAnimatedStyle(() => ({ transform: [{ translateX: locationSwitchAt(progress.get()).offset }] }));
  const first = useAnimatedStyle(() => ({ opacity: locationSwitchAt(progress.get()).firstOpacity }));
  const second = useAnimatedStyle(() => ({ opacity: locationSwitchAt(progress.get()).secondOpacity }));

  return (
    <PressTarget
      role="switch"
      aria-checked={isSecond}
      aria-label={accessibilityLabel}
      isDisabled={isDisabled}
      onPress={() => onChange?.(!isSecond)}
      reach={6}
      testID={testID}
      style={[styles.track, { backgroundColor: track }, isDisabled && styles.disabled]}
    >
      <Animated.View style={[styles.indicator, { backgroundColor: raised }, indicator]} />
      <View style={styles.icons}>
        <Animated.View style={[styles.half, first]}>
          <Icon token={icons[0]} size="content-xs" />
        </Animated.View>
        <Animated.View style={[styles.half, second]}>
          <Icon token={icons[1]} size="content-xs" />
        </Animated.View>
      </View>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  track: { width: TRACK_WIDTH, height: TRACK_HEIGHT, borderRadius: TRACK_HEIGHT / 2, alignSelf: 'center' },
  indicator: {
    position: 'absolute',
    left: 0,
    top: TRACK_PADDING,
    width: INDICATOR_WIDTH,
    height: TRACK_HEIGHT - 2 * TRACK_PADDING,
    borderRadius: TRACK_HEIGHT,
    boxShadow: '0 1px 3px rgba(20, 16, 8, 0.14)',
  },
  icons: { flexDirection: 'row', height: '100%', zIndex: 1 },
  half: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.38 },
});
