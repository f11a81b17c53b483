import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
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
import { sayToast } from './live-region';
import { type Toast, toastPresenter } from './presenter';
import { ToastView } from './ToastView';
import { useTimeLimit } from './use-time-limit';

/** Points that a finger pushes a toast towards its edge, or points a second, to send it away. */
const AWAY = { distance: 24, velocity: 400 };

const ENTERING = { duration: DURATION.enter, easing: getBezierEasing('BezierEaseOut') };
const LEAVING = { duration: DURATION.enter, easing: getBezierEasing('BezierEaseIn') };

interface ToastItemProps {
  toast: Toast;
  isLeaving: boolean;
  /** Called when it is out of sight. */
  onGone: (key: string) => void;
}

export function ToastItem({ toast, isLeaving, onGone }: ToastItemProps) {
  const { key, turn, text, card, node, position, duration } = toast;
  const [isHeld, setHeld] = useState(false);
  const shift = useSharedValue(0);
  const presence = useSharedValue(0);
  const dismiss = () => toastPresenter.dismiss(key);
  // It goes first: what the member's press leads to may show a toast of the same id again.
  const close = () => {
    dismiss();
    card?.onClose?.();
  };

  useTimeLimit(turn, duration, isHeld || isLeaving, dismiss);
  useEffect(() => sayToast(text), [turn, text]);

  useEffect(() => {
    if (!isLeaving) {
      presence.set(withTiming(1, ENTERING));
      return;
    }
    presence.set(
      withTiming(0, LEAVING, (finished) => {
        'worklet';
        if (finished) scheduleOnRN(onGone, key);
      }),
    );
  }, [isLeaving, key, presence]);

  const isAtTop = position === 'top-center';
  const outwards = isAtTop ? -1 : 1;
  // Swiping away a card with a close control is the same decision as pressing it.
  const swipedAway = card?.showClose ? close : dismiss;

  const pan = usePanGesture({
    activeOffsetY: [-6, 6],
    onActivate: () => {
      'worklet';
      scheduleOnRN(setHeld, true);
    },
    onUpdate: ({ translationY }) => {
      'worklet';
      const isOutwards = translationY * outwards > 0;
      shift.set(isOutwards ? translationY : translationY * 0.15);
    },
    onDeactivate: ({ translationY, velocityY }) => {
      'worklet';
      scheduleOnRN(setHeld, false);
      const isAway = translationY * outwards > AWAY.distance || velocityY * outwards > AWAY.velocity;
      if (isAway) scheduleOnRN(swipedAway);
      else shift.set(withSpring(0, SETTLE_SPRING));
    },
  });
  const motion = useAnimatedStyle(() => ({
    opacity: presence.get(),
    transform: [{ translateY: shift.get() + (1 - presence.get()) * 24 * outwards }],
  }));

  const pressed =
    card?.onPress &&
    (() => {
      if (!card.showClose) dismiss();
      card.onPress?.();
    });

  return (
    <Animated.View
      layout={LinearTransition.duration(DURATION.enter)}
      pointerEvents={isLeaving ? 'none' : 'auto'}
      style={styles.item}
    >
      <GestureDetector gesture={pan}>
        <Animated.View style={motion}>
          <View onPointerEnter={() => setHeld(true)} onPointerLeave={() => setHeld(false)}>
            {card ? <ToastView {...card} isRich={toast.isRich} onPress={pressed} onClose={close} /> : node}
          </View>
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ item: { width: '100%' } });
