import { AccessibilityInfo, TextInput } from 'react-native';
import type { HoldFocus, KeepOut, LendFocus, ObserveFocusLeaving } from './types';

/**
 * The layer's own `accessibilityViewIsModal` keeps the reader inside; the phone itself returns to what was read before. A
 * field that the layer covers loses its keyboard, which would take the layer's room.
 */
export const holdFocus: HoldFocus = (layer, first) => {
  const field = TextInput.State.currentlyFocusedInput();
  if (field && !layer.contains(field)) TextInput.State.blurTextInput(field);
  AccessibilityInfo.sendAccessibilityEvent(first, 'focus');
  return () => {};
};

/** A covered view is hidden from the phones' readers by its own properties, and keys go where the reader is. */
export const keepOut: KeepOut = () => () => {};

export const lendFocus: LendFocus = (view) => holdFocus(view, view);

/** A phone's keyboard closes instead. */
export const observeFocusLeaving: ObserveFocusLeaving = () => () => {};
