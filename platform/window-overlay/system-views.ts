import { setUnderPage } from '@platform/app-state';
import { useSyncExternalStore } from 'react';
import { windowOverlay } from './index';

/** A press that comes later can only mean that the view is gone: it would lie over the button. */
const OPENS_MS = 1000;

let isOpen = false;
let openedAt = -OPENS_MS;
const followers = new Set<() => void>();

function setOpen(next: boolean, isPage = false) {
  isOpen = next;
  setUnderPage(isPage);
  for (const redraw of [...followers]) redraw();
}

function follow(redraw: () => void) {
  followers.add(redraw);
  return () => void followers.delete(redraw);
}

/**
 * Opens a view of the system's own, such as a photo picker, and waits until it is gone. An iPhone draws it beneath the
 * app's overlays, so sheets are out of its way meanwhile. The second of two quick presses opens nothing and resolves to
 * `undefined`; the system would show a second view, or call it a failure. An Android phone says that a page or a share
 * sheet is gone before it shows. `isPage` stands for one of the system's browser, where the member counts as away.
 */
export async function showSystemView<Result>(
  show: () => Promise<Result>,
  { isPage = false } = {},
): Promise<Result | undefined> {
  const now = performance.now();
  if (now - openedAt < OPENS_MS) return undefined;
  openedAt = now;
  setOpen(true, isPage);
  try {
    return await show();
  } finally {
    if (openedAt === now) setOpen(false);
  }
}

/**
 * A touch that reaches the app means that the view is gone. An iPhone doesn't always say so, such as when a member chose
 * to print what they were about to share, and then didn't.
 */
export function noteTouch() {
  if (isOpen && performance.now() - openedAt >= OPENS_MS) setOpen(false);
}

const isInTheWay = () => windowOverlay !== undefined && isOpen;

/** Whether overlays would hide what the system shows. */
export const useIsSystemViewOpen = () => useSyncExternalStore(follow, isInTheWay);
