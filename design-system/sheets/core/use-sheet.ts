import { useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { DURATION, getBezierEasing } from '../../motion/animation-curves';
import { type Detent, detentHeights, nearestDetentIndex } from '../detents';
import type { SheetHandle, SheetProps } from './types';

const ENTERING = { duration: DURATION.enter, easing: getBezierEasing('BezierEaseOut') };
const LEAVING = { duration: DURATION.enter, easing: getBezierEasing('BezierEaseIn') };

/** A spring counts as settled when half a point is left; its own measure would keep the sheet busy long after. */
const INVISIBLE = 2e-6;

/** Where a sheet is heading when it isn't a height: nowhere yet, so that the first height counts as a change, or away. */
const NOWHERE = -1;
const AWAY = -2;

interface Options extends Pick<SheetProps, 'ref' | 'snapPoints' | 'index' | 'onOpened' | 'onClosed' | 'onChange'> {
  /** The finger's spring, in seconds. */
  springResponseTime?: number;
  /** While closed, too, so that it opens again as the member left it. */
  keepsContent?: boolean;
}

/** The sheet's state: where it rests, where it is heading, and what it tells when it gets there. */
export function useSheet({
  ref,
  snapPoints,
  index: startIndex = -1,
  springResponseTime = 0.35,
  keepsContent = false,
  onOpened,
  onClosed,
  onChange,
}: Options) {
  const [index, setIndex] = useState(startIndex);
  const [isPresent, setPresent] = useState(startIndex >= 0);
  const [room, setRoom] = useState<number>();
  const [contentHeight, setContentHeight] = useState<number>();
  const height = useSharedValue(0);
  const heading = useSharedValue(NOWHERE);
  const scrolled = useSharedValue(0);
  const isOpen = useRef(false);
  /** What was asked for last. The end of the way down is told a little late and must not undo a newer wish. */
  const wanted = useRef(startIndex);

  const heights = restingHeights(snapPoints, room, contentHeight);
  const goal = index < 0 ? 0 : heights[Math.min(index, heights.length - 1)];

  const tell = useRef({ onOpened, onClosed, onChange, keepsContent });
  useLayoutEffect(() => {
    tell.current = { onOpened, onClosed, onChange, keepsContent };
  });
  useEffect(() => {
    if (!keepsContent && wanted.current < 0 && !isOpen.current) setPresent(false);
  }, [keepsContent]);

  function headFor(at: number) {
    wanted.current = at;
    setIndex(at);
  }

  function rested(at: number) {
    if (at < 0) {
      if (wanted.current >= 0) return;
      heading.set(NOWHERE);
      if (!tell.current.keepsContent) setPresent(false);
    }
    const hasOpened = at >= 0 && !isOpen.current;
    isOpen.current = at >= 0;
    if (hasOpened) tell.current.onOpened?.();
    tell.current.onChange?.(at);
    if (at < 0) tell.current.onClosed?.();
  }

  /** After a finger let go. The spring starts on the UI thread; the rest of the app hears of it later. */
  function release(at: number, velocity: number) {
    'worklet';
    const target = at < 0 ? 0 : (heights[at] ?? 0);
    heading.set(at < 0 ? AWAY : target);
    // Before the spring, which may be over at once and then tells where it came to rest.
    scheduleOnRN(headFor, at);
    const spring = {
      duration: springResponseTime * 1000,
      dampingRatio: 1,
      velocity: -velocity,
      overshootClamping: at < 0,
      energyThreshold: INVISIBLE,
    };
    height.set(
      withSpring(target, spring, (finished) => {
        'worklet';
        if (finished) scheduleOnRN(rested, at);
      }),
    );
  }

  useEffect(() => {
    const way = index < 0 ? AWAY : goal;
    if (!isPresent || goal === undefined || way === undefined || heading.get() === way) return;
    // A frame later the content is drawn, and its drawing takes nothing from the motion's time.
    const frame = requestAnimationFrame(() => {
      heading.set(way);
      height.set(
        withTiming(goal, index < 0 ? LEAVING : ENTERING, (finished) => {
          'worklet';
          if (finished) scheduleOnRN(rested, index);
        }),
      );
    });
    return () => cancelAnimationFrame(frame);
  }, [isPresent, goal, index]);

  const top = (snapPoints?.length ?? 1) - 1;
  const openAt = (at: number) => {
    setPresent(true);
    headFor(Math.max(0, Math.min(at, top)));
  };
  const close = () => headFor(-1);

  const handle: SheetHandle = {
    present: () => openAt(startIndex),
    open: () => openAt(startIndex),
    expand: () => openAt(top),
    snapToIndex: (at) => (at < 0 ? close() : openAt(at)),
    snapToPosition: (position: Detent) => openAt(snapPoints ? nearestDetentIndex(snapPoints, position, room ?? 0) : 0),
    close,
    dismiss: close,
  };
  useImperativeHandle(ref, () => handle);

  return { index, isPresent, height, heights, scrolled, room, setRoom, setContentHeight, release, handle };
}

function restingHeights(snapPoints?: readonly Detent[], room?: number, contentHeight?: number): readonly number[] {
  if (snapPoints) return room === undefined ? [] : detentHeights(snapPoints, room);
  return contentHeight === undefined ? [] : [contentHeight];
}
