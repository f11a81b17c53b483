import { type RefObject, useLayoutEffect, useRef } from 'react';
import type { TextInputChangeEvent, TextInputInstance } from 'react-native';
import { caretAfterFormatting } from './caret-after-formatting';

/**
 * A phone moves the caret along with the length of the whole text when what was typed is formatted. Behind a comma or a
 * hyphen that has come or gone, the next digit would land on the wrong side of the last one; this puts the caret back.
 */
export function useKeptCaret(input: RefObject<TextInputInstance | null>, shown: string) {
  const typed = useRef<{ text: string; caret: number }>(undefined);

  useLayoutEffect(() => {
    const { text = shown, caret = 0 } = typed.current ?? {};
    typed.current = undefined;
    // At either end it stays by itself. What the phone fills in is told before the caret has gone behind it.
    if (text === shown || caret === 0 || caret === text.length) return;
    const position = caretAfterFormatting(text, caret, shown);
    input.current?.setSelection(position, position);
  });

  return ({ nativeEvent: { text, selection } }: TextInputChangeEvent) => {
    typed.current = selection && { text, caret: selection.start };
  };
}
