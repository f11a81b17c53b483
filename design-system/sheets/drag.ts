export interface DragBounds {
  highest: number;
  /** How far the content is scrolled. */
  scrolled: number;
  /** The finger moves content that scrolls, not the sheet's head. */
  isOnScroller: boolean;
}

/**
 * The sheet's height after a finger moved by `change` points (downwards positive). Over a scroller finger and list share
 * the way: upwards the sheet rises first and the list scrolls after it, downwards the list returns to its start first.
 */
export function draggedHeight(height: number, change: number, { highest, scrolled, isOnScroller }: DragBounds): number {
  'worklet';
  if (!isOnScroller) return height - change;
  if (change > 0 && scrolled > 0) return height;
  return Math.min(height - change, highest);
}
