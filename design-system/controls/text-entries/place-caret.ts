import type { TextInputInstance } from 'react-native';

/** Puts the caret behind so many characters. */
export const placeCaret = (input: TextInputInstance, position: number) => input.setSelection(position, position);
