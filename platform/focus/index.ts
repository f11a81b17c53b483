import { AccessibilityInfo } from 'react-native';
import type { HoldFocus, KeepOut, LendFocus, ObserveFocusLeaving } from './types';

/** The layer's own `accessibilityViewIsModal` keeps the reader inside; the phone itself returns to what was read before. */
export const holdFocus: HoldFocus = (_layer, first) => {
  AccessibilityInfo.sendAccessibilityEvent(first, 'focus');
  return () => {};
};

/** A covered view is hidden from the phones' readers by its own properties, and keys go where the reader is. */
export const keepOut: KeepOut = () => () => {};

export const lendFocus: LendFocus = (view) => holdFocus(view, view);

/** A phone's keyboard closes instead. */
export const observeFocusLeaving: ObserveFocusLeaving = () => () => {};
