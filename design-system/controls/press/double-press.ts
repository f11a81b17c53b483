import { useLayoutEffect, useRef } from 'react';

/** The second press of a double press comes within this time. */
export const DOUBLE_PRESS_MS = 350;

/** Fingers that land further apart are meant for two things, such as two days of the week that stand side by side. */
const SAME_PLACE = 30;

interface Press {
  pageX: number;
  pageY: number;
  /** When the press was made, however busy the app has been since: a browser's name for it, and the phones'. */
  timeStamp?: number;
  timestamp?: number;
  /** Only browsers have it: 0 for keys and screen readers, and a mouse's clicks are counted while they stay in one place. */
  detail?: number;
  pointerType?: string;
}

let last = { x: 0, y: 0, time: 0, control: '' };

/**
 * For the second press of a double press, what the first one has hit. Call it for every press, with what names the
 * control.
 */
export function firstPressOf(press: Press, control: string): 'none' | 'same control' | 'another control' {
  const { pageX: x, pageY: y, timestamp, timeStamp: time = timestamp ?? Date.now(), detail, pointerType } = press;
  const before = last;
  const isQuick =
    // Gesture handlers count from another start than touches.
    Math.abs(time - before.time) < DOUBLE_PRESS_MS && Math.hypot(x - before.x, y - before.y) < SAME_PLACE;
  const isSecond = detail && pointerType === 'mouse' ? detail > 1 : detail !== 0 && isQuick;
  // A third one was meant for it, too.
  last = { x, y, time, control: isSecond ? before.control : control };
  if (!isSecond) return 'none';
  return before.control === control ? 'same control' : 'another control';
}

/**
 * For what lies around an open layer and closes it at a press: not at the second one of a double press, which was meant for
 * what has opened the layer. One that comes up by itself needs more `ms`: a press on its way was meant for what it covers.
 */
export function useClosingPress(isOpen: boolean, close: () => void, ms = DOUBLE_PRESS_MS) {
  const openedAt = useRef(0);
  useLayoutEffect(() => {
    if (isOpen) openedAt.current = Date.now();
  }, [isOpen]);
  return () => {
    if (Date.now() - openedAt.current > ms) close();
  };
}
