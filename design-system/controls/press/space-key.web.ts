import type { KeyboardEvent } from 'react';

/** The browser build presses buttons and menu items with the space bar, but no box, switch, tab or option. */
const pressedAlready = new Set(['button', 'menuitem', 'link']);

export function pressOnSpace(role?: string, onPress?: () => void): object {
  if (!role || !onPress || pressedAlready.has(role)) return {};
  return {
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== ' ' || event.target !== event.currentTarget) return;
      event.preventDefault();
      onPress();
    },
  };
}
