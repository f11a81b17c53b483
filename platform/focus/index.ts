import { AccessibilityInfo } from 'react-native';
import type { HoldFocus } from './types';

/** The layer's own `accessibilityViewIsModal` keeps the reader inside; the phone itself returns to what was read before. */
export const holdFocus: HoldFocus = (_layer, first) => {
  AccessibilityInfo.sendAccessibilityEvent(first, 'focus');
  return () => {};
};
