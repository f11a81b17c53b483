import { useEffect, useRef, useState } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { AnimatedCurve, createAnimation, getBezierEasing } from '../../motion/animation-curves';

const OPEN_MS = 200;
const CLOSE_MS = 150;
/** The layer goes by then, whatever became of the animation. */
const LATEST_HIDE_MS = 180;

/** Keeps the menu's layer up until it has faded, and lets a menu that is reopened meanwhile turn around. */
export function useMenuVisibility(visible: boolean) {
  const [isLayerShown, setIsLayerShown] = useState(false);
  const state = useRef<'hidden' | 'open' | 'closing'>('hidden');
  const closeTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const opacity = useSharedValue(0);
  const growth = useSharedValue(0);

  useEffect(() => {
    const hide = () => {
      if (state.current !== 'closing') return;
      state.current = 'hidden';
      setIsLayerShown(false);
    };

    if (visible) {
      clearTimeout(closeTimer.current);
      if (state.current === 'hidden') {
        opacity.set(0);
        growth.set(0);
      }
      state.current = 'open';
      setIsLayerShown(true);
      opacity.set(createAnimation(1, AnimatedCurve.BezierEaseOut, OPEN_MS));
      growth.set(createAnimation(1, AnimatedCurve.BezierEaseOut, OPEN_MS));
      return;
    }

    if (state.current !== 'open') return;
    state.current = 'closing';
    const easing = getBezierEasing(AnimatedCurve.BezierEaseIn);
    opacity.set(
      withTiming(0, { duration: CLOSE_MS, easing }, (isFinished) => {
        if (isFinished) scheduleOnRN(hide);
      }),
    );
    growth.set(createAnimation(0, AnimatedCurve.BezierEaseIn, CLOSE_MS));
    clearTimeout(closeTimer.current);
    closeTimer.current = setTimeout(hide, LATEST_HIDE_MS);
  }, [visible, opacity, growth]);

  useEffect(() => () => clearTimeout(closeTimer.current), []);

  return { isLayerShown, opacity, growth };
}
