import { useSyncExternalStore } from 'react';
import { windowOverlay } from './index';

let openCount = 0;
const followers = new Set<() => void>();

function count(change: 1 | -1) {
  openCount += change;
  for (const redraw of [...followers]) redraw();
}

function follow(redraw: () => void) {
  followers.add(redraw);
  return () => void followers.delete(redraw);
}

/**
 * Opens a view of the system's own, such as a photo picker, and waits until it is gone. An iPhone draws it beneath the
 * app's overlays, so sheets are out of its way meanwhile.
 */
export async function showSystemView<Result>(open: () => Promise<Result>): Promise<Result> {
  if (!windowOverlay) return open();
  count(1);
  try {
    return await open();
  } finally {
    count(-1);
  }
}

export const useIsSystemViewOpen = () => useSyncExternalStore(follow, () => openCount > 0);
