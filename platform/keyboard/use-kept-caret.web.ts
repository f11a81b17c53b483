import type { ChangeEvent, RefObject } from 'react';
import { caretAfterFormatting } from './caret-after-formatting';

/**
 * A browser moves the caret to the end when a field, or its owner, formats what was typed. The next digit would land
 * there; this puts the caret back.
 */
export function useKeptCaret(input: RefObject<HTMLInputElement | null>, _shown: string) {
  return ({ target: { value: text, selectionStart: caret } }: ChangeEvent<HTMLInputElement>) => {
    // Email fields don't tell where their caret is.
    if (caret === null) return;
    // React writes the text back after the last effect, also where nothing rendered: a deleted comma is just there again.
    queueMicrotask(() => {
      const field = input.current;
      if (!field || field.value === text) return;
      const position = caretAfterFormatting(text, caret, field.value);
      field.setSelectionRange(position, position);
    });
  };
}
