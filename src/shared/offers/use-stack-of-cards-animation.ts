import { useReducedMotion } from '@kit/motion/reduced-motion';
import { useEffect, useMemo, useRef, useState } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import { makeMutable, useFrameCallback, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import {
  AXES,
  CAROUSEL_SPACING,
  type CardPose,
  type CardSprings,
  cardSlot,
  DEFAULT_FRAME_MS,
  dragTargets,
  dragTilt,
  RUBBER_BAND_FACTOR,
  SPRINGS,
  type SpringAxis,
  STEPPER_TILT_DEG,
  slotTargets,
  snapAxis,
  snapToSlot,
  stepAxis,
} from './springs';
import { useFrontPlace } from './use-front-place';

export const STEP_LOCK_MS = 250;
/** A release beyond this steps the stack. */
const STEP_DISTANCE = CAROUSEL_SPACING / 3;

const makeAxis = (value: number): SpringAxis => ({
  pos: makeMutable(value),
  vel: makeMutable(0),
  tgt: makeMutable(value),
});

export const makeCardSprings = (pose: CardPose) =>
  Object.fromEntries(AXES.map((axis) => [axis, makeAxis(pose[axis])])) as CardSprings;

export type StackAnimation = ReturnType<typeof useStackOfCardsAnimation>;

const NO_KEYS: readonly string[] = [];

/**
 * The state and motion of a stack of `count` cards. Frames run on the UI thread, and only while something moves.
 * Give the cards' `keys` where the list may change while it is open, so that the one that the member has turned to stays
 * in front.
 */
export function useStackOfCardsAnimation(count: number, keys = NO_KEYS) {
  const [frontIndex, setFrontIndex] = useFrontPlace(count, keys);
  const [isDragged, setIsDragged] = useState(false);
  const isStill = useReducedMotion();

  const front = useSharedValue(0);
  const isDragging = useSharedValue(false);
  const dragOffset = useSharedValue(0);
  const isLocked = useSharedValue(false);
  const [tilt] = useState(() => makeAxis(0));
  const cards = useMemo(
    () => Array.from({ length: count }, (_, index) => makeCardSprings(slotTargets(cardSlot(index, 0)))),
    [count],
  );
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());

  // Each motion has a number, so that the end of one can't stop the frames of the next.
  const [motion, setMotion] = useState(0);
  const [settledMotion, setSettledMotion] = useState(0);
  const wake = () => setMotion((last) => last + 1);

  const frames = useFrameCallback(({ timeSincePreviousFrame }) => {
    'worklet';
    const seconds = (timeSincePreviousFrame ?? DEFAULT_FRAME_MS) / 1000;
    const dragging = isDragging.get();
    let isMoving = stepAxis(tilt, SPRINGS.layout, seconds) || dragging;
    for (const [index, springs] of cards.entries()) {
      const slot = cardSlot(index, front.get());
      if (dragging && slot === 0) continue;
      const targets = dragging ? dragTargets(slot, dragOffset.get()) : slotTargets(slot);
      for (const axis of AXES) {
        springs[axis].tgt.set(targets[axis] ?? springs[axis].tgt.get());
        if (stepAxis(springs[axis], slot === 0 ? SPRINGS.snapBack : SPRINGS.layout, seconds)) isMoving = true;
      }
    }
    if (!isMoving) scheduleOnRN(setSettledMotion, motion);
  }, false);

  useEffect(() => frames.setActive(motion !== settledMotion), [frames, motion, settledMotion]);

  // The list changed, or the member wants no motion.
  const list = `${count} ${keys.join()}`;
  const snappedList = useRef(list);
  useEffect(() => {
    if (snappedList.current === list && !isStill) return;
    snappedList.current = list;
    front.set(frontIndex);
    for (const [index, springs] of cards.entries()) snapToSlot(springs, cardSlot(index, frontIndex));
  }, [list, cards, front, frontIndex, isStill]);

  useEffect(() => {
    const pending = timers.current;
    return () => pending.forEach(clearTimeout);
  }, []);

  function step(direction: 1 | -1) {
    const next = frontIndex + direction;
    if (isLocked.get() || next < 0 || next >= count) return;
    isLocked.set(true);
    snapAxis(tilt, 0);
    if (!isStill) tilt.pos.set(direction * STEPPER_TILT_DEG);
    front.set(next);
    setFrontIndex(next);
    wake();
    const timer = setTimeout(() => {
      timers.current.delete(timer);
      isLocked.set(false);
    }, STEP_LOCK_MS);
    timers.current.add(timer);
  }

  function startDrag() {
    setIsDragged(true);
    wake();
  }

  function endDrag(offset: number) {
    setIsDragged(false);
    wake();
    if (Math.abs(offset) >= STEP_DISTANCE) step(offset < 0 ? 1 : -1);
  }

  const pan = usePanGesture({
    activeOffsetX: [-10, 10],
    failOffsetY: [-14, 14],
    onActivate: () => {
      'worklet';
      if (isLocked.get()) return;
      isDragging.set(true);
      dragOffset.set(0);
      scheduleOnRN(startDrag);
    },
    onUpdate: ({ translationX }) => {
      'worklet';
      const card = cards[front.get()];
      if (isLocked.get() || !isDragging.get() || !card) return;
      const isFree = translationX < 0 ? front.get() < count - 1 : front.get() > 0;
      const offset = isFree ? translationX : translationX * RUBBER_BAND_FACTOR;
      dragOffset.set(offset);
      snapAxis(card.x, offset);
      tilt.tgt.set(dragTilt(offset));
    },
    onDeactivate: () => {
      'worklet';
      if (!isDragging.get()) return;
      isDragging.set(false);
      tilt.tgt.set(0);
      scheduleOnRN(endDrag, dragOffset.get());
    },
  });

  return { frontIndex, goOlder: () => step(1), goNewer: () => step(-1), cards, tilt, pan, isDragged };
}
