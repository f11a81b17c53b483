import { useSyncExternalStore } from 'react';
import { Keyboard } from 'react-native';

let height = 0;
const followers = new Set<() => void>();

function follow(redraw: () => void) {
  followers.add(redraw);
  return () => void followers.delete(redraw);
}

function setHeight(next: number) {
  height = next;
  for (const redraw of [...followers]) redraw();
}

// Heard here, since a screen that opens while the keyboard closes would take it to stay open: `Keyboard.metrics()` tells
// of it until it is gone.
Keyboard.addListener('keyboardWillShow', ({ endCoordinates }) => setHeight(endCoordinates.height));
Keyboard.addListener('keyboardWillHide', () => setHeight(0));

/** How much of the window's foot the keyboard covers, in points. */
export const useKeyboardHeight = (): number => useSyncExternalStore(follow, () => height);
