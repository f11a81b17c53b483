import { useState } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSequence, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Icon } from '../../icons/Icon';
import { useSheetWork } from '../../sheets/sheet-work';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { ZelkTheme } from '../../theme/theme-object';
import { Label } from '../../typography/families';
import { useHasLargerText } from '../../typography/larger-text';

const THUMB = 48;
const INSET = 4;
/** The share of the track that confirms. */
const THRESHOLD = 0.8;

type Variant = 'primary' | 'secondary';

export const getSwipableButtonTheme = (theme: ZelkTheme, variant?: Variant) =>
  variant === 'secondary'
    ? {
        fontColor: theme.contentAccent,
        buttonColor: theme.backgroundTertiary,
        swippingColor: theme.backgroundAccent,
      }
    : {
        fontColor: theme.contentOnColor,
        buttonColor: theme.backgroundAccent,
        swippingColor: theme.backgroundTertiary,
      };

interface Props {
  label: string;
  variant?: Variant;
  /** Call `complete(true)` to leave the control at its end, `complete(false)` to reset it. */
  onSwipe: (complete: (isDone: boolean) => void) => void;
  testID?: string;
}

/** In a browser, a click that no pointer made comes from the keyboard or a screen reader. */
const isWithoutPointer = ({ nativeEvent }: GestureResponderEvent) =>
  'detail' in nativeEvent && nativeEvent.detail === 0;

/** Confirms with a swipe, so that a stray tap can't. */
export function SwipableButton({ label, variant, onSwipe, testID }: Props) {
  const { fontColor, buttonColor, swippingColor } = getSwipableButtonTheme(useZelkTheme(), variant);
  const [travel, setTravel] = useState(0);
  const [state, setState] = useState<'ready' | 'working' | 'done'>('ready');
  const isSwiped = state !== 'ready';
  const offset = useSharedValue(0);
  const thumbStyle = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  const hasLargerText = useHasLargerText();
  useSheetWork(state === 'working');

  const confirm = () => {
    if (isSwiped) return;
    setState('working');
    offset.set(withTiming(travel));
    onSwipe((isDone) => {
      setState(isDone ? 'done' : 'ready');
      if (!isDone) offset.set(withTiming(0));
    });
  };
  /** A tap shows which way to swipe. */
  const nudge = () => {
    if (!isSwiped) offset.set(withSequence(withTiming(THUMB / 2), withTiming(0)));
  };
  const pan = Gesture.Pan()
    .enabled(!isSwiped)
    .activeOffsetX([-4, 4])
    .onUpdate(({ translationX }) => offset.set(Math.min(Math.max(translationX, 0), travel)))
    .onEnd((_, wasReleased) => {
      if (wasReleased && offset.get() >= travel * THRESHOLD) scheduleOnRN(confirm);
      else offset.set(withTiming(0));
    });

  return (
    <View onLayout={({ nativeEvent }) => setTravel(nativeEvent.layout.width - THUMB - 2 * INSET)}>
      <Pressable
        role="button"
        aria-busy={isSwiped}
        // A reader's press: Android's comes as an action, an iPhone's would pass for the tap of a finger.
        accessibilityActions={[{ name: 'activate' }]}
        onAccessibilityAction={confirm}
        onAccessibilityTap={confirm}
        onPress={(event) => (isWithoutPointer(event) ? confirm() : nudge())}
        style={[styles.track, hasLargerText && styles.narrowEnd, { backgroundColor: buttonColor }]}
      >
        {/* Beside the thumb, a word such as “redeem” would break above it. */}
        <Label.Lg maxFontSizeMultiplier={1.8} style={[styles.label, { color: fontColor }]}>
          {label}
        </Label.Lg>
      </Pressable>
      <GestureDetector gesture={pan}>
        <Animated.View
          aria-hidden
          testID={testID}
          style={[styles.thumb, { backgroundColor: swippingColor }, thumbStyle]}
        >
          <Icon token={isSwiped ? 'hourglass-regular' : 'arrow-right-bold'} size="content-sm" />
        </Animated.View>
      </GestureDetector>
    </View>
  );
}

const centered = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  track: {
    ...centered,
    minHeight: THUMB + 2 * INSET,
    borderRadius: THUMB,
    paddingHorizontal: THUMB + 2 * INSET,
    paddingVertical: 2 * INSET,
  },
  /** Larger text needs the room more than it needs to be in the middle. */
  narrowEnd: { paddingRight: 4 * INSET },
  label: { textAlign: 'center' },
  thumb: {
    ...centered,
    position: 'absolute',
    top: INSET,
    bottom: INSET,
    left: INSET,
    width: THUMB,
    borderRadius: THUMB,
  },
});
