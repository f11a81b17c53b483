import type { TextInputProps } from 'react-native';

/** For a field whose text is mostly typed anew. Phones select before they take a key. */
export const SELECTS_ON_FOCUS: TextInputProps = { selectTextOnFocus: true };
