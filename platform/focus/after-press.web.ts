let isPressed = false;
/** A finger's tap is told by the same events. On a Mac, the menu that the other button opens takes its `mouseup`. */
document.addEventListener('mousedown', ({ button }) => (isPressed = button === 0), true);
document.addEventListener('mouseup', () => (isPressed = false), true);

/**
 * For what a field does once it has lost the focus, such as showing an error. A press takes the focus before it counts, and
 * a control that moves away from under it is never pressed.
 */
export function afterPress(act: () => void) {
  if (isPressed) document.addEventListener('mouseup', act, { capture: true, once: true });
  else act();
}
