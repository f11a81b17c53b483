import { useEffect } from 'react';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { AnimatedCurve, createAnimation } from '../../motion/animation-curves';
import { switchSize } from './switch-sizes';
import { type SwitchOptionShape, switchThumb } from './switch-thumb';

const INSET = 3;
const CHANGE_MS = 350;

interface Options {
  /** Position of the chosen option; -1 when none is. */
  chosen: number;
  first?: SwitchOptionShape;
  second?: SwitchOptionShape;
  /** As measured: only options with a label have no width of their own. */
  firstWidth?: number;
  secondWidth?: number;
  size: string;
  isDisabled: boolean;
}

/** The style of a switch's thumb, which slides to the chosen option on the UI thread. */
export function useButtonSwitchAnimations({
  chosen,
  first,
  second,
  firstWidth,
  secondWidth,
  size,
  isDisabled,
}: Options) {
  const { height, baseWidth, menuWidth } = switchSize(size);
  const progress = useSharedValue(chosen);

  useEffect(() => {
    const appears = progress.get() === -1 || chosen === -1;
    progress.set(appears ? chosen : createAnimation(chosen, AnimatedCurve.BezierEaseInOut, CHANGE_MS));
  }, [chosen, progress]);

  return useAnimatedStyle(() => {
    const { left, top, ...shape } = switchThumb({
      progress: progress.get(),
      inset: INSET,
      trackHeight: height,
      baseWidth,
      menuWidth,
      opacity: isDisabled ? 0.5 : 1,
      first,
      second,
      firstWidth,
      secondWidth,
    });
    return { ...shape, transform: [{ translateX: left }, { translateY: top }] };
  });
}
