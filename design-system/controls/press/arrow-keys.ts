import { AccessibilityInfo, type HostInstance } from 'react-native';

/** Arrow keys are a matter of the browser; phones move between controls by themselves. */
export function moveFocusByArrows(): object {
  return {};
}

export function moveByKey(_container: unknown, _event: unknown) {}

/** Moves the screen reader into a list that has opened. */
export function focusChosen(container: HostInstance | null) {
  if (container) AccessibilityInfo.sendAccessibilityEvent(container, 'focus');
}
