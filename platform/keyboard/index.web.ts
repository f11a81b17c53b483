import { useSyncExternalStore } from 'react';

/** Less than this is a browser's own bar that came or went, not a keyboard. */
const LEAST_KEYBOARD = 120;

/** Kept between events, because measuring makes the browser lay out the whole page. */
let knownHeight: number | undefined;
const followers = new Set<() => void>();

function measureAgain() {
  knownHeight = undefined;
  for (const redraw of [...followers]) redraw();
}

function follow(redraw: () => void) {
  const viewport = window.visualViewport;
  // Nobody has watched until now, so the last height may be an old one.
  if (followers.size === 0) {
    knownHeight = undefined;
    viewport?.addEventListener('resize', measureAgain);
    viewport?.addEventListener('scroll', measureAgain);
  }
  followers.add(redraw);
  return () => {
    followers.delete(redraw);
    if (followers.size > 0) return;
    viewport?.removeEventListener('resize', measureAgain);
    viewport?.removeEventListener('scroll', measureAgain);
  };
}

function getCoveredHeight() {
  knownHeight ??= measureCoveredHeight();
  return knownHeight;
}

function measureCoveredHeight() {
  const viewport = window.visualViewport;
  // A page that is zoomed in shows less of itself too, without any keyboard.
  if (!viewport || viewport.scale > 1.01) return 0;
  const covered = Math.round(window.innerHeight - viewport.height - viewport.offsetTop);
  return covered < LEAST_KEYBOARD ? 0 : covered;
}

/** How much of the window's foot the keyboard covers, in points. */
export function useKeyboardHeight(): number {
  return useSyncExternalStore(follow, getCoveredHeight, () => 0);
}
