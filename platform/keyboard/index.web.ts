import { useSyncExternalStore } from 'react';

/** Less than this is a browser's own bar that came or went, not a keyboard. */
const LEAST_KEYBOARD = 120;

function follow(redraw: () => void) {
  const viewport = window.visualViewport;
  viewport?.addEventListener('resize', redraw);
  viewport?.addEventListener('scroll', redraw);
  return () => {
    viewport?.removeEventListener('resize', redraw);
    viewport?.removeEventListener('scroll', redraw);
  };
}

function coveredHeight() {
  const viewport = window.visualViewport;
  // A page that is zoomed in shows less of itself too, without any keyboard.
  if (!viewport || viewport.scale > 1.01) return 0;
  const covered = Math.round(window.innerHeight - viewport.height - viewport.offsetTop);
  return covered < LEAST_KEYBOARD ? 0 : covered;
}

/** How much of the window's foot the keyboard covers, in points. */
export function useKeyboardHeight(): number {
  return useSyncExternalStore(follow, coveredHeight, () => 0);
}
