import { focusSoon } from '@app/teams/platform/features/sign-in/use-login-input-auto-focus';
import { NavigationContext } from '@react-navigation/native';
import { type RefObject, useContext, useEffect, useEffectEvent } from 'react';
import { Platform, type TextInputInstance } from 'react-native';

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
    if (navigation?.isFocused() === false) return undefined;
    // A phone draws a new screen only after this, and would leave the keyboard closed.
    if (Platform.OS !== 'web') return field.current?.isFocused() ? undefined : focusSoon(field);
    (field.current as unknown as Focusable | null)?.focus(QUIETLY);
    return undefined;
  });
  useEffect(() => (isReady ? focus() : undefined), [isReady]);
}
