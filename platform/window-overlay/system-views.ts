import { useSyncExternalStore } from 'react';
import { windowOverlay } from './index';

/** A press that comes later can only mean that the view is gone: it would lie over the button. */
const OPENS_MS = 1000;

let open: { since: number } | undefined;
const followers = new Set<() => void>();

function change(next: typeof open) {
  open = next;
  for (const redraw of [...followers]) redraw();
}

function follow(redraw: () => void) {
  followers.add(redraw);
  return () => void followers.delete(redraw);
}

/**
 * Opens a view of the system's own, such as a photo picker, and waits until it is gone. An iPhone draws it beneath the
 * app's overlays, so sheets are out of its way meanwhile. The second of two quick presses opens nothing and resolves to
 * `undefined`; the system would show a second view, or call it a failure.
 */
export async function showSystemView<Result>(show: () => Promise<Result>): Promise<Result | undefined> {
  if (open && Date.now() - open.since < OPENS_MS) return undefined;
  const own = { since: Date.now() };
  change(own);
  try {
    return await show();
  } finally {
    if (open === own) change(undefined);
  }
}

const isInTheWay = () => windowOverlay !== undefined && open !== undefined;

/** Whether overlays would hide what the system shows. */
export const useIsSystemViewOpen = () => useSyncExternalStore(follow, isInTheWay);
