import { AccessibilityInfo, TextInput } from 'react-native';
import type { HoldFocus, KeepOut, LendFocus, ObserveFocusLeaving, ReadFrom, ReadStep } from './types';

/** A field of the layer that takes the focus by itself has told so by then. To blur another would close its keyboard. */
const FOCUS_TOLD_MS = 100;

/** In the next task: the phone draws a new view only after this one, and ignores what it is told of the view before. */
export const readFrom: ReadFrom = (start) => {
  setTimeout(() => AccessibilityInfo.sendAccessibilityEvent(start, 'focus'), 0);
};

export const readStep: ReadStep = readFrom;

/**
 * An iPhone's reader is kept inside by the layer's own `accessibilityViewIsModal`, Android's by a modal portal; the phone
 * itself returns to what was read before. A field that the layer covers loses its keyboard, which would take the layer's
 * room.
 */
export const holdFocus: HoldFocus = (layer, first) => {
  readFrom(first);
  const timer = setTimeout(() => {
    const field = TextInput.State.currentlyFocusedInput();
    if (field && !layer.contains(field)) TextInput.State.blurTextInput(field);
  }, FOCUS_TOLD_MS);
  return () => clearTimeout(timer);
};

/** A covered view is hidden from the phones' readers by its own properties, and keys go where the reader is. */
export const keepOut: KeepOut = () => () => {};

export const lendFocus: LendFocus = (view) => holdFocus(view, view);

/** A phone's keyboard closes instead. */
export const observeFocusLeaving: ObserveFocusLeaving = () => () => {};
