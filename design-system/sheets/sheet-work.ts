import { createContext, useContext, useLayoutEffect, useRef } from 'react';

interface SheetWork {
  /** Something in the sheet is working: the sheet stays open, its other buttons are off, and its content takes no presses. */
  isWorking: boolean;
  changeCount: (change: 1 | -1) => void;
}

export const OUTSIDE_SHEETS: SheetWork = { isWorking: false, changeCount: () => {} };

export const SheetWorkContext = createContext(OUTSIDE_SHEETS);

type ChangeCount = SheetWork['changeCount'];

/** Around the main action of a page, whose content takes no presses while that is working. */
export const MainActionContext = createContext<ChangeCount>(() => {});

function countIn(...counts: ChangeCount[]) {
  for (const change of counts) change(1);
  return () => {
    for (const change of counts) change(-1);
  };
}

/**
 * Keeps the sheet around a control open while it submits something. The sheet is often all that tells of a failure:
 * swiped away, it would leave its member believing that all went well. `Button`, `SubmitButton` and `CodeField` do this.
 */
export function useSheetWork(isWorking: boolean) {
  const { changeCount } = useContext(SheetWorkContext);
  const changeMainCount = useContext(MainActionContext);
  // Before the next drawing, or the other buttons would stay off a moment longer.
  useLayoutEffect(() => {
    return isWorking ? countIn(changeCount, changeMainCount) : undefined;
  }, [isWorking, changeCount, changeMainCount]);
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
  const changeMainCount = useContext(MainActionContext);
  const pressedAt = useRef(Number.NEGATIVE_INFINITY);
  useLayoutEffect(() => {
    if (!isLoading || Date.now() - Math.max(pressedAt.current, enteredAt) > FOLLOWS_MS) return undefined;
    pressedAt.current = Number.NEGATIVE_INFINITY;
    return countIn(changeCount, changeMainCount);
  }, [isLoading, changeCount, changeMainCount]);
  if (!onPress) return undefined;
  return () => {
    pressedAt.current = Date.now();
    onPress();
  };
}
