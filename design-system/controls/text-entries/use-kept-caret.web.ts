import { type ChangeEvent, type RefObject, useLayoutEffect, useRef } from 'react';
import { caretAfterFormatting, type EntryType } from './entry-formats';

const formatted = new Set<EntryType>(['card', 'currency', 'phone']);

/** A browser moves the caret to the end when the text is formatted; this puts it back. */
export function useKeptCaret(input: RefObject<HTMLInputElement | null>, type: EntryType, shown: string) {
  const typed = useRef<{ text: string; caret: number }>(undefined);

  useLayoutEffect(() => {
    if (!typed.current || !input.current) return;
    const caret = caretAfterFormatting(typed.current.text, typed.current.caret, shown);
    typed.current = undefined;
    input.current.setSelectionRange(caret, caret);
  });

  if (!formatted.has(type)) return undefined;
  return ({ target }: ChangeEvent<HTMLInputElement>) => {
    typed.current = { text: target.value, caret: target.selectionStart ?? target.value.length };
  };
}
