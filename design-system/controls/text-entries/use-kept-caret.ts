import type { RefObject } from 'react';
import type { TextInputChangeEvent, TextInputInstance } from 'react-native';

/** Phones keep the caret in its place by themselves when the text is formatted. */
export function useKeptCaret(
  _input: RefObject<TextInputInstance | null>,
  _shown: string,
): ((event: TextInputChangeEvent) => void) | undefined {
  return undefined;
}
