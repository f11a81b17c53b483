import { NavigationContext } from '@react-navigation/native';
import { type RefObject, useContext, useEffect, useEffectEvent } from 'react';
import type { TextInputInstance } from 'react-native';

/** A browser scrolls to what it focuses, and would tear a sheet out of its place that is still on its way up. */
const QUIETLY = { preventScroll: true };

interface Focusable {
  focus(options: typeof QUIETLY): void;
}

/**
 * Puts the member into the field when the step appears, and again when `isReady` turns true. Under another screen it
 * doesn't: a phone would bring up the keyboard over that one.
 */
export function useQuietFocus(field: RefObject<TextInputInstance | null>, isReady = true) {
  const navigation = useContext(NavigationContext);
  const focus = useEffectEvent(() => {
    if (navigation?.isFocused() === false) return;
    (field.current as unknown as Focusable | null)?.focus(QUIETLY);
  });
  useEffect(() => {
    if (isReady) focus();
  }, [isReady]);
}
