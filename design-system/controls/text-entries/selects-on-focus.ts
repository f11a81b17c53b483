import type { TextInputProps } from 'react-native';

/** For a field whose text is mostly typed anew. Android selects before it takes a key. */
export const SELECTS_ON_FOCUS: TextInputProps = { selectTextOnFocus: true };
