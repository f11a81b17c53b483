import { PointerType, usePanGesture } from 'react-native-gesture-handler';
import { cancelAnimation, type SharedValue, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { heldHeight, releasedDetentIndex } from '../detents';
import { draggedHeight } from '../drag';
import { swallowClick } from './swallow-click';
import type { SheetMotion } from './types';

interface Options extends SheetMotion {
  /** The height of what lies above the scrolling content. */
  headHeight: number;
  isScroller: boolean;
  canDrag: boolean;
  canClose: boolean;
  /** True while the finger moves the sheet, so that the list under it keeps still. */
  isHeld: SharedValue<boolean>;
  release: (index: number, velocity: number) => void;
}

/** The sheet under a finger, wholly on the UI thread. */
export function useSheetDrag({
  height,
  heights,
  scrolled,
  headHeight,
  isScroller,
  canDrag,
  canClose,
  isHeld,
  release,
}: Options) {
  const wanted = useSharedValue(0);
  const isOnHead = useSharedValue(false);
  const isIdle = useSharedValue(false);
  const highest = heights.at(-1) ?? 0;
  const lowest = canClose ? 0 : (heights[0] ?? 0);

  return usePanGesture({
    enabled: canDrag,
    activeOffsetY: [-8, 8],
    failOffsetX: [-12, 12],
    onBegin: (event) => {
      'worklet';
      isOnHead.set(event.y <= headHeight);
      // A mouse selects text in the content and scrolls it with its wheel; it drags the head alone.
      isIdle.set(event.pointerType === PointerType.MOUSE && event.y > headHeight);
    },
    onActivate: () => {
      'worklet';
      // Also where it moves nothing: whoever dragged didn't mean to press what the mouse began on.
      scheduleOnRN(swallowClick);
      if (isIdle.get()) return;
      cancelAnimation(height);
      wanted.set(height.get());
    },
    onUpdate: (event) => {
      'worklet';
      if (isIdle.get()) return;
      const bounds = { highest, scrolled: scrolled.get(), isOnScroller: isScroller && !isOnHead.get() };
      const next = draggedHeight(wanted.get(), event.changeY, bounds);
      isHeld.set(next !== wanted.get() || next < highest);
      wanted.set(next);
      height.set(heldHeight(next, lowest, highest));
    },
    onDeactivate: (event) => {
      'worklet';
      isHeld.set(false);
      if (isIdle.get()) return;
      // A list that is still scrolling takes the flick for itself.
      const isFlick = !isScroller || isOnHead.get() || scrolled.get() <= 0;
      const velocity = isFlick ? event.velocityY : 0;
      release(releasedDetentIndex(heights, height.get(), velocity, canClose), velocity);
    },
  });
}
