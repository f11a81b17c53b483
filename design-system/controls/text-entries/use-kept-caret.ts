import type { RefObject } from 'react';
import type { TextInputChangeEvent, TextInputInstance } from 'react-native';

/** An iPhone keeps the caret in its place by itself when the text is formatted. */
export function useKeptCaret(
  _input: RefObject<TextInputInstance | null>,
  _shown: string,
): ((event: TextInputChangeEvent) => void) | undefined {
  return undefined;
}
