import { type RefObject, useEffect } from 'react';
import type { TextInputInstance } from 'react-native';

/** A browser scrolls to what it focuses, and would tear a sheet out of its place that is still on its way up. */
const QUIETLY = { preventScroll: true };

interface Focusable {
  focus(options: typeof QUIETLY): void;
}

/** Puts the member into the field when the step appears, and again when `isReady` turns true. */
export function useQuietFocus(field: RefObject<TextInputInstance | null>, isReady = true) {
  useEffect(() => {
    if (isReady) (field.current as unknown as Focusable | null)?.focus(QUIETLY);
  }, [field, isReady]);
}
