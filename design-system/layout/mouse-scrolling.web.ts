import { type RefObject, useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import type { ScrollViewInstance } from 'react-native';
import type { MouseDragOptions } from './mouse-scrolling';
import { swallowNextClick } from './swallow-click.web';

/** A shorter movement is a click with an unsteady hand. */
const DRAG_THRESHOLD = 6;
/** Long enough for the smooth scroll that may follow a release. */
const SETTLE_MS = 600;

const mouseQuery = () => matchMedia('(hover: hover) and (pointer: fine)');

function onPointerKindChange(notify: () => void) {
  const query = mouseQuery();
  query.addEventListener('change', notify);
  return () => query.removeEventListener('change', notify);
}

export const useHasMouse = () => useSyncExternalStore(onPointerKindChange, () => mouseQuery().matches);

/** Lets a mouse drag a horizontal scroll view, which browsers offer to fingers only. */
export function useMouseDrag(
  scroller: RefObject<ScrollViewInstance | null>,
  { enabled = true, onRelease }: MouseDragOptions = {},
) {
  const release = useEffectEvent((distance: number, startOffset: number) => onRelease?.(distance, startOffset));

  useEffect(() => {
    const current = scroller.current as unknown as HTMLElement | null;
    if (!current || !enabled) return;
    const node = current;
    const listeners = new AbortController();
    const { signal } = listeners;
    let drag: { startX: number; startOffset: number; hasMoved: boolean } | undefined;
    let settleTimer: ReturnType<typeof setTimeout> | undefined;
    const restoreSnapping = () => node.style.removeProperty('scroll-snap-type');

    function start({ pointerType, button, clientX }: PointerEvent) {
      if (pointerType !== 'mouse' || button !== 0 || node.scrollWidth <= node.clientWidth) return;
      drag = { startX: clientX, startOffset: node.scrollLeft, hasMoved: false };
    }

    function move({ clientX }: PointerEvent) {
      if (!drag) return;
      const distance = drag.startX - clientX;
      if (!drag.hasMoved && Math.abs(distance) < DRAG_THRESHOLD) return;
      drag.hasMoved = true;
      clearTimeout(settleTimer);
      // Snapping would pull the content back after every step.
      node.style.setProperty('scroll-snap-type', 'none');
      node.scrollLeft = drag.startOffset + distance;
    }

    function end() {
      const ended = drag;
      drag = undefined;
      if (!ended?.hasMoved) return;
      swallowNextClick();
      release(node.scrollLeft - ended.startOffset, ended.startOffset);
      settleTimer = setTimeout(restoreSnapping, SETTLE_MS);
    }

    const preventWhileDragging = (event: Event) => drag && event.preventDefault();
    node.addEventListener('pointerdown', start, { signal });
    node.addEventListener('dragstart', preventWhileDragging, { signal });
    node.addEventListener('selectstart', preventWhileDragging, { signal });
    window.addEventListener('pointermove', move, { signal });
    window.addEventListener('pointerup', end, { signal });
    window.addEventListener('pointercancel', end, { signal });
    return () => {
      listeners.abort();
      clearTimeout(settleTimer);
      restoreSnapping();
    };
  }, [scroller, enabled]);
}
