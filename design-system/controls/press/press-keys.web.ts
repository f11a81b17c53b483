import type { KeyboardEvent } from 'react';

/** The browser build presses these with Enter and the space bar. */
const pressedAlready = new Set(['button', 'menuitem']);

/** A link is pressed with Enter alone. Boxes, switches, tabs and options lack the space bar. */
export function pressOnKeys(role?: string, onPress?: () => void): object {
  if (!role || !onPress || pressedAlready.has(role)) return {};
  const key = role === 'link' ? 'Enter' : ' ';
  return {
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== key || event.target !== event.currentTarget) return;
      event.preventDefault();
      onPress();
    },
  };
}
