import { AccessibilityInfo, type HostInstance } from 'react-native';

/** Phones move the focus by what is on the screen, and scroll along. */
export const observeFocusNear = (_view: HostInstance, _onNear: () => void) => () => {};

/** Nothing in an empty room can take the focus, so a screen reader would leave the page before it. */
export function observeFocusBeforeRoom(_view: HostInstance, onNear: () => void) {
  const follow = (isReading: boolean) => isReading && onNear();
  const listener = AccessibilityInfo.addEventListener('screenReaderChanged', follow);
  void AccessibilityInfo.isScreenReaderEnabled().then(follow);
  return () => listener.remove();
}
