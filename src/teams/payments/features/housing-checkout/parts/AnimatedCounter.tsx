import { formatNumber } from '@core/services/format/shared-formatters';
import { Strong } from '@kit/screen/text';
import { useEffect, useRef, useState } from 'react';
import { Easing, ReduceMotion, useAnimatedReaction, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

interface Props {
  targetValue?: number;
  /** Milliseconds. */
  duration?: number;
  /** The higher, the sooner the number is nearly there. */
  easingPower?: number;
  format?: (value: number) => string;
}

/** Counts up to a number, once. */
export function AnimatedCounter({ targetValue = 250, duration = 2000, easingPower = 5, format = formatNumber }: Props) {
  const progress = useSharedValue(0);
  const hasStarted = useRef(false);
  const [text, setText] = useState('0');
  const show = (share: number) => setText(format(Math.round(targetValue * share)));

  useEffect(() => {
    if (hasStarted.current) return;
    hasStarted.current = true;
    const easing = Easing.out(Easing.poly(easingPower));
    progress.set(withTiming(1, { duration, easing, reduceMotion: ReduceMotion.System }));
  }, [duration, easingPower, progress]);

  useAnimatedReaction(
    () => progress.get(),
    (share, before) => {
      if (share !== before) scheduleOnRN(show, share);
    },
  );

  return (
    <Strong.Lg tabular color="action/foreground/content/primary">
      {text}
    </Strong.Lg>
  );
}
