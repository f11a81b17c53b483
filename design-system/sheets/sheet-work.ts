import { createContext, useContext, useLayoutEffect, useRef } from 'react';

interface SheetWork {
  /** Something in the sheet is working: the sheet stays open, and its other buttons are off. */
  isWorking: boolean;
  changeCount: (change: 1 | -1) => void;
}

export const OUTSIDE_SHEETS: SheetWork = { isWorking: false, changeCount: () => {} };

export const SheetWorkContext = createContext(OUTSIDE_SHEETS);

/**
 * Keeps the sheet around a control open while it submits something. The sheet is often all that tells of a failure:
 * swiped away, it would leave its member believing that all went well. `Button`, `SubmitButton` and `CodeField` do this.
 */
export function useSheetWork(isWorking: boolean) {
  const { changeCount } = useContext(SheetWorkContext);
  // Before the next drawing, or the other buttons would stay off a moment longer.
  useLayoutEffect(() => {
    if (!isWorking) return undefined;
    changeCount(1);
    return () => changeCount(-1);
  }, [isWorking, changeCount]);
}

/** What begins later after a press is a load of its own. */
const FOLLOWS_MS = 1000;

/** When a field was last sent off by the keyboard, which does the work of a button without pressing it. */
let enteredAt = Number.NEGATIVE_INFINITY;

export function noteEnter() {
  enteredAt = Date.now();
}

/** The same for a button, whose press counts: one that only waits for a price to load doesn't hold the member. */
export function useSheetWorkOfPress(isLoading: boolean, onPress?: () => void) {
  const { changeCount } = useContext(SheetWorkContext);
  const pressedAt = useRef(Number.NEGATIVE_INFINITY);
  useLayoutEffect(() => {
    if (!isLoading || Date.now() - Math.max(pressedAt.current, enteredAt) > FOLLOWS_MS) return undefined;
    pressedAt.current = Number.NEGATIVE_INFINITY;
    changeCount(1);
    return () => changeCount(-1);
  }, [isLoading, changeCount]);
  if (!onPress) return undefined;
  return () => {
    pressedAt.current = Date.now();
    onPress();
  };
}
