import { type ChangeEvent, type RefObject, useLayoutEffect, useRef } from 'react';
import { caretAfterFormatting } from './caret-after-formatting';

/**
 * A browser moves the caret to the end when a field, or its owner, formats what was typed. The next digit would land
 * there; this puts the caret back.
 */
export function useKeptCaret(input: RefObject<HTMLInputElement | null>, shown: string) {
  const typed = useRef<{ text: string; caret: number }>(undefined);

  useLayoutEffect(() => {
    const { text = shown, caret = 0 } = typed.current ?? {};
    typed.current = undefined;
    if (text === shown) return;
    const position = caretAfterFormatting(text, caret, shown);
    input.current?.setSelectionRange(position, position);
  });

  return ({ target }: ChangeEvent<HTMLInputElement>) => {
    // Email fields don't tell where their caret is.
    const caret = target.selectionStart;
    typed.current = caret === null ? undefined : { text: target.value, caret };
  };
}
